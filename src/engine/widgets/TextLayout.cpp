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
  if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
  return digits.size() == 6 ? Color::Hex(value) : Color::Hex(value >> 8, (value & 255) / 255.0f);
}

}  // namespace

std::vector<Letter> ReadLetters(std::string_view text, const Color& color, bool hasMarkup) {
  std::vector<Letter> letters;
  letters.reserve(text.size());
  std::vector<Color> colors;  // opened and not ended yet
  while (!text.empty()) {
    const std::size_t end = hasMarkup && text[0] == '[' ? text.find(']') : std::string_view::npos;
    if (end != std::string_view::npos) {
      const std::string_view mark = text.substr(1, end - 1);
      const std::optional<Color> opened = ReadColor(mark);
      if (opened) colors.push_back(opened->WithAlpha(opened->a * color.a));
      else if (mark == "-" && !colors.empty()) colors.pop_back();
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

TextLayout::TextLayout(std::span<const Letter> letters, const TextStyle& style, float widthLimit) : style(style) {
  for (bool isLast = false; !isLast;) {
    const auto end = std::ranges::find(letters, U'\n', &Letter::character);
    isLast = end == letters.end();
    std::span<const Letter> paragraph(letters.begin(), end);
    do {
      const std::size_t count = Fitting(paragraph, widthLimit);
      Add(paragraph.first(count));
      paragraph = paragraph.subspan(count);
    } while (!paragraph.empty());
    if (!isLast) letters = {end + 1, letters.end()};
  }
}

std::size_t TextLayout::Fitting(std::span<const Letter> letters, float widthLimit) const {
  float width = 0;
  std::size_t afterSpace = 0;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    width += style.Advance(letters[i].character);
    if (letters[i].character == ' ') afterSpace = i + 1;
    else if (width > widthLimit && i > 0) return afterSpace > 0 ? afterSpace : i;
  }
  return letters.size();
}

void TextLayout::Add(std::span<const Letter> letters) {
  float width = 0, inked = 0;
  for (const Letter& letter : letters) {
    width += style.Advance(letter.character);
    if (letter.character != ' ') inked = width;
  }
  lines.push_back({{letters.begin(), letters.end()}, inked});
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
    if (line.width <= widthLimit && !(isTooHigh && &line == &lines.back())) continue;
    constexpr char32_t dots = U'…';
    const Color color = line.letters.empty() ? Color() : line.letters.back().color;
    while (!line.letters.empty() && line.width + style.Advance(dots) > widthLimit) {
      line.width -= style.Advance(line.letters.back().character);
      line.letters.pop_back();
    }
    line.letters.push_back({dots, color});
    line.width += style.Advance(dots);
  }
}
