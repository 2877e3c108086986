#pragma once

#include <string_view>

#include "content/scenes/city/Lot.h"

/// Letters and emblems of square dots, painted on walls. They are part of the city's meshes and are not translated, so
/// the words are those that a traveller reads anywhere.
namespace City {

/// Rows of dots from the top down, with a slash between them.
using Drawing = std::string_view;

namespace Emblem {
inline constexpr Drawing Anchor = "..###../...#.../.#####./...#.../#..#..#/#######",
                         Bolt = "..###/.###./#####/..##./.##../.#...", Cross = ".#./###/.#.",
                         Crown = "#.#.#/#.#.#/#####/#####", Cup = "#######/#.###.#/#######/..###../...#.../.#####.",
                         Fish = "..###..#/.#######/########/.#######/..###..#",
                         Heart = ".##.##./#######/#######/.#####./..###../...#...",
                         Luck = "..#../#####/.#.#./#####/#.#.#", Star = "...#.../..###../#######/.#####./.##.##.",
                         Sun = "#..#..#/..###../.#####./#######/.#####./..###../#..#..#";
}

/// `middle` is on the wall, and `dot` the side of one.
void Draw(const Lot& wall, Vector2 middle, Drawing drawing, float dot, const Color& color, int coat = 1);
/// Capitals and digits, five dots high.
void Write(const Lot& wall, Vector2 middle, std::string_view text, float dot, const Color& color, int coat = 1);
/// As it is read from the front.
void WriteOnGround(const Lot& ground, std::string_view text, float dot, const Color& color = Palette::White);

/// A board before the wall, as large as its text needs, with its lower edge here.
void Sign(const Lot& wall, std::string_view text, float dot, const Color& board, const Color& ink = Palette::White);
/// On two legs of that height, to be read from both sides.
void StandingSign(const Lot& lot, float legs, std::string_view text, float dot, const Color& board);
/// An advertisement, twice as wide as high, with its lower edge here.
void Poster(const Lot& wall, float width);

}  // namespace City
