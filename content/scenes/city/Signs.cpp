/*
 * Turns text and emblems into painted rectangles, and builds signs and posters around them. A
 * drawing is split into rows of dots, text is first joined from the letters into such rows, and
 * Strokes then covers the dots with few rectangles centred on the origin. PaintDots moves these to
 * their place on a wall, while WriteOnGround lays them out as markings. Boards are measured from
 * the same rows, so they always fit their text.
 */
#include "content/scenes/city/Signs.h"

#include "engine/text/Split.h"

namespace City {
namespace {

// clang-format off
const std::map<char, Drawing> letters = {
    {'A', "###/#.#/###/#.#/#.#"}, {'B', "##./#.#/##./#.#/##."}, {'C', "###/#../#../#../###"}, {'D', "##./#.#/#.#/#.#/##."},
    {'E', "###/#../##./#../###"}, {'F', "###/#../##./#../#.."}, {'G', "####/#.../#.##/#..#/####"}, {'H', "#.#/#.#/###/#.#/#.#"},
    {'I', "#/#/#/#/#"}, {'K', "#.#/#.#/##./#.#/#.#"}, {'L', "#../#../#../#../###"}, {'M', "#...#/##.##/#.#.#/#...#/#...#"},
    {'N', "#..#/##.#/#.##/#..#/#..#"}, {'O', "###/#.#/#.#/#.#/###"}, {'P', "###/#.#/###/#../#.."}, {'Q', "###./#.#./#.#./#.#./####"}, {'R', "###/#.#/##./#.#/#.#"},
    {'S', "###/#../###/..#/###"}, {'T', "###/.#./.#./.#./.#."}, {'U', "#.#/#.#/#.#/#.#/###"}, {'V', "#.#/#.#/#.#/#.#/.#."},
    {'X', "#.#/#.#/.#./#.#/#.#"}, {'Y', "#.#/#.#/###/.#./.#."}, {'Z', "###/..#/.#./#../###"},
    {'1', "##/.#/.#/.#/.#"}, {'2', "###/..#/###/#../###"}, {'3', "###/..#/.##/..#/###"}, {'4', "#.#/#.#/###/..#/..#"},
    {':', "./#/./#/."}, {'!', "#/#/#/./#"}, {' ', "././././."}};
// clang-format on

using Dots = std::vector<std::string>;

Dots DotsOf(Drawing drawing) { return Split(drawing, '/'); }

// Puts the letters side by side with one empty column between them: "HI" is 3 + 1 + 1 = 5 columns
// wide. A character that is not in the table, such as J, W or 0, makes at() throw
// std::out_of_range.
Dots DotsOfText(std::string_view text) {
  Dots rows(5);
  for (const char letter : text) {
    const Dots dots = DotsOf(letters.at(letter));
    for (std::size_t y = 0; y < rows.size(); ++y) rows[y] += (rows[y].empty() ? "" : ".") + dots[y];
  }
  return rows;
}

/// A few rectangles that cover the dots, around the middle of them all.
std::vector<Rect> Strokes(Dots dots, float dot) {
  // The dots are a copy, because those already covered are erased from it. The rows must be
  // equally long, as the first one gives the width for all.
  const std::size_t width = dots[0].size(), height = dots.size();
  std::vector<Rect> strokes;
  for (std::size_t left = 0; left < width; ++left)
    for (std::size_t top = 0; top < height; ++top) {
      // From the first dot left in a column it goes down as far as it can, and then right for as
      // long as all those rows are filled. A T gives two strokes: the bar of 3 by 1, and the stem
      // of 1 by 4 below it.
      if (dots[top][left] != '#') continue;
      std::size_t bottom = top + 1, right = left + 1;
      while (bottom < height && dots[bottom][left] == '#') ++bottom;
      const std::span rows(dots.data() + top, bottom - top);
      while (right < width && std::ranges::all_of(rows, [&](const auto& row) { return row[right] == '#'; })) ++right;
      // The span looks into the dots themselves, so this erases them there and no dot is covered
      // twice.
      for (std::string& row : rows) row.replace(left, right - left, right - left, '.');
      // Rows count downwards but y goes up, so the lower edge comes from the bottom row. The stem
      // of an L with dots of 1 starts at -1.5, -2.5. Dividing by 2.0f keeps the subtraction out of
      // unsigned numbers, where it would wrap around.
      strokes.push_back(
          {(left - width / 2.0f) * dot, (height / 2.0f - bottom) * dot, (right - left) * dot, (bottom - top) * dot});
    }
  return strokes;
}

void PaintDots(const Lot& wall, Vector2 middle, const Dots& dots, float dot, const Color& color, int coat) {
  // Paint is given the middle of a stroke's lower edge, hence the centre for x but not for y.
  for (const Rect& stroke : Strokes(dots, dot))
    wall.Paint(middle + Vector2{stroke.Center().x, stroke.y}, {stroke.width, stroke.height}, color, coat);
}

// Leaves two dots free on the left and right, and one above and below the five rows. "HI" with
// dots of 0.25 needs 2.25 by 1.75.
Vector2 BoardFor(std::string_view text, float dot) { return Vector2{DotsOfText(text)[0].size() + 4.0f, 7} * dot; }

}  // namespace

void Draw(const Lot& wall, Vector2 middle, Drawing drawing, float dot, const Color& color, int coat) {
  PaintDots(wall, middle, DotsOf(drawing), dot, color, coat);
}

void Write(const Lot& wall, Vector2 middle, std::string_view text, float dot, const Color& color, int coat) {
  PaintDots(wall, middle, DotsOfText(text), dot, color, coat);
}

void WriteOnGround(const Lot& ground, std::string_view text, float dot, const Color& color) {
  for (const Rect& stroke : Strokes(DotsOfText(text), dot))
    ground.Marking({stroke.Center().x, 0, stroke.Center().y}, {stroke.width, stroke.height}, color);
}

void Sign(const Lot& wall, std::string_view text, float dot, const Color& board, const Color& ink) {
  constexpr float depth = 0.26f;
  const auto [width, height] = BoardFor(text, dot);
  wall.Trim({0, 0, depth / -2}, {width, height, depth}, board);
  // Moved to the front of the board, whose back touches the wall.
  Write(wall.At({0, 0, -depth}), {0, height / 2}, text, dot, ink, 0);
}

void StandingSign(const Lot& lot, float legs, std::string_view text, float dot, const Color& board) {
  constexpr float depth = 0.4f;
  const auto [width, height] = BoardFor(text, dot);
  for (const Lot& leg : lot.Row(2, width - 0.6f)) leg.Mass({}, {0.3f, legs, 0.3f}, Palette::DarkStone);
  lot.Mass({0, legs, 0}, {width, height, depth}, board);
  for (const int side : {0, 2})
    Write(Wall(lot, {width, depth}, side), {0, legs + height / 2}, text, dot, Palette::White, 0);
}

void Poster(const Lot& wall, float width) {
  struct Advertisement {
    Drawing emblem;
    const char* word;
    Color paper, ink;
  };
  constexpr Advertisement all[] = {
      {Emblem::Sun, "SURF", Palette::Cyan, Palette::Yellow},    {Emblem::Heart, "LOVE", Palette::Pink, Palette::Red},
      {Emblem::Bolt, "VOLT", Palette::Violet, Palette::Yellow}, {Emblem::Cup, "GOAL", Palette::Green, Palette::Yellow},
      {Emblem::Fish, "FISH", Palette::Blue, Palette::Orange},   {Emblem::Star, "STAR", Palette::Red, Palette::Yellow}};
  const auto& [emblem, word, paper, ink] = wall.Pick(all, 7);
  // The poster is 30 dots wide and 15 high. The widest emblem, the fish, ends at -4.6 and the
  // widest word, GOAL, begins at -3, so they stay apart. A wider emblem or a longer word needs new
  // positions.
  const float dot = width / 30;
  wall.Shape({0, 0, -0.15f}, {width, width / 2, 0.3f}, paper);
  const Lot face = wall.At({0, width / 4, -0.3f});
  Draw(face, {-9.2f * dot, 0}, emblem, 1.15f * dot, ink, 0);
  Write(face, {5 * dot, 0}, word, dot, Palette::White, 0);
  // Lowered by half a strip, since the position is that of its lower edge: the strips fill 6 to
  // 6.6 dots above the middle and below it.
  for (const float side : sides) face.Paint({0, (6.3f * side - 0.3f) * dot}, {28 * dot, 0.6f * dot}, Palette::White);
}

}  // namespace City
