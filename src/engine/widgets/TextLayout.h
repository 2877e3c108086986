#pragma once

#include <algorithm>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

class Font;

/// One character of a text, with the colour that markup gives it.
struct Letter {
  char32_t character;
  Color color;
};

/// Takes out the markup: "[RRGGBB]" and "[RRGGBBAA]" begin a colour and "[-]" ends it. Other brackets are text.
std::vector<Letter> ReadLetters(std::string_view text, const Color& color, bool hasMarkup);

struct TextStyle {
  const Font* font = nullptr;
  float size = 0;
  float letterSpacing = 0;
  float lineSpacing = 0;

  float Advance(char32_t character) const;
  float LineHeight() const;
};

/// Letters in lines, one below the other.
class TextLayout {
 public:
  struct Line {
    std::span<Letter> letters;  // of the layout
    float width = 0;            // without spaces at the end
    bool breaksWord = false;    // at its end
  };

  explicit TextLayout(std::vector<Letter> letters);
  TextLayout(TextLayout&&) = default;

  std::vector<Line> lines;
  TextStyle style;

  /// At spaces, and inside of a word that is longer than a line.
  void BreakLines(const TextStyle& ofLetters, float widthLimit);

  Vector2 Size() const;
  bool BreaksWord() const { return std::ranges::any_of(lines, &Line::breaksWord); }
  /// Leaves out what lies beyond, and puts dots in its place. The last thing to do with a layout.
  void Cut(std::size_t mostLines, float widthLimit);

 private:
  /// What of a paragraph fits into one.
  Line FirstLine(std::span<Letter> letters, float widthLimit) const;

  std::vector<Letter> _letters;
};
