/*
 * Turns a text into coloured letters and sets them in lines. ReadLetters takes the markup out
 * first; the layout then owns the letters, and its lines are views into them, not copies.
 * BreakLines goes through the text paragraph by paragraph and may run again with another style or
 * width. Cut writes dots over letters, so it has to come after the last BreakLines.
 */
#include "engine/widgets/TextLayout.h"

#include <charconv>

#include "engine/picture/Font.h"
#include "engine/text/Text.h"

namespace {

/// The colour of "RRGGBB" or "RRGGBBAA".
std::optional<Color> ReadColor(std::string_view digits) {
  if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
  uint32_t value = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
  // Parsing stops at the first character that is no hex digit, so the whole mark has to be used
  // up: "12345G" is no colour.
  if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
  // Of eight digits the last two are the alpha: "FF000080" is red with 128 / 255, about 0.5.
  return digits.size() == 6 ? Color::Hex(value) : Color::Hex(value >> 8, (value & 255) / 255.0f);
}

}  // namespace

std::vector<Letter> ReadLetters(std::string_view text, const Color& color, bool hasMarkup) {
  std::vector<Letter> letters;
  letters.reserve(text.size() + 1);
  std::vector<Color> colors;  // opened and not ended yet
  while (!text.empty()) {
    const std::size_t end = hasMarkup && text[0] == '[' ? text.find(']') : std::string_view::npos;
    if (end != std::string_view::npos) {
      const std::string_view mark = text.substr(1, end - 1);
      const std::optional<Color> opened = ReadColor(mark);
      // The text's own alpha fades marked letters, too: 0.5 in the mark and 0.5 in the text give
      // 0.25.
      if (opened) colors.push_back(opened->WithAlpha(opened->a * color.a));
      else if (mark == "-" && !colors.empty()) colors.pop_back();
      // A "[-]" with no open colour is taken out as well. Any other bracket falls through and
      // becomes a letter.
      if (opened || mark == "-") {
        text.remove_prefix(end + 1);
        continue;
      }
    }
    letters.push_back({TakeCharacter(text), colors.empty() ? color : colors.back()});
  }
  return letters;
}

float TextStyle::Advance(char32_t character) const { return font->GlyphOf(character).advance * size + letterSpacing; }
float TextStyle::LineHeight() const { return font->lineHeight * size + lineSpacing; }

TextLayout::TextLayout(std::vector<Letter> letters) : _letters(std::move(letters)) {
  _letters.push_back({U'\n', {}});  // so that each line has an end, where its dots find room
}

void TextLayout::BreakLines(const TextStyle& ofLetters, float widthLimit) {
  style = ofLetters;
  lines.clear();
  for (auto begin = _letters.begin(); begin != _letters.end();) {
    // The constructor's closing line break is always found, so that stepping past it stays within
    // the letters.
    const auto end = std::ranges::find(begin, _letters.end(), U'\n', &Letter::character);
    std::span<Letter> paragraph(begin, end);
    // Runs at least once, so that an empty paragraph still makes a line.
    do {
      lines.push_back(FirstLine(paragraph, widthLimit));
      paragraph = paragraph.subspan(lines.back().letters.size());
    } while (!paragraph.empty());
    begin = end + 1;
  }
}

TextLayout::Line TextLayout::FirstLine(std::span<Letter> letters, float widthLimit) const {
  float width = 0, inked = 0;
  Line untilSpace;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    width += style.Advance(letters[i].character);
    if (letters[i].character == ' ') {
      // Spaces never exceed the limit themselves. With a limit of 5 and letters 1 wide, "abc defg"
      // breaks at the e and returns "abc " with the width 3.
      untilSpace = {letters.first(i + 1), inked};
      continue;
    }
    // The first letter is taken however wide it is; otherwise BreakLines would not come to an end.
    if (width > widthLimit && i > 0)
      return untilSpace.letters.empty() ? Line{letters.first(i), inked, true} : untilSpace;
    inked = width;
  }
  return {letters, inked};
}

Vector2 TextLayout::Size() const {
  float width = 0;
  for (const Line& line : lines) width = std::max(width, line.width);
  return {width, lines.size() * style.LineHeight()};
}

void TextLayout::Cut(std::size_t mostLines, float widthLimit) {
  const bool isTooHigh = lines.size() > mostLines;
  if (isTooHigh) lines.resize(mostLines);
  for (Line& line : lines) {
    // When lines were dropped, the last one left gets dots even if it fits.
    if (line.width <= widthLimit && !(isTooHigh && &line == &lines.back())) continue;
    constexpr char32_t dots = U'…';
    const Color color = line.letters.empty() ? Color() : line.letters.back().color;
    while (!line.letters.empty() && line.width + style.Advance(dots) > widthLimit) {
      line.width -= style.Advance(line.letters.back().character);
      line.letters = line.letters.first(line.letters.size() - 1);
    }
    // The dots take the place of a letter just removed, or of the one behind the line, which may
    // be the line break.
    line.letters = {line.letters.data(), line.letters.size() + 1};
    line.letters.back() = {dots, color};
    line.width += style.Advance(dots);
  }
}
