#pragma once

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
  const Font* font;
  float size;
  float letterSpacing = 0;
  float lineSpacing = 0;

  float Advance(char32_t character) const;
  float LineHeight() const;
};

/// Letters in lines, one below the other.
class TextLayout {
 public:
  struct Line {
    std::vector<Letter> letters;
    float width = 0;  // without spaces at the end
  };

  /// Breaks lines at spaces, and inside of a word that is longer than a line.
  TextLayout(std::span<const Letter> letters, const TextStyle& style, float widthLimit);

  std::vector<Line> lines;
  TextStyle style;

  Vector2 Size() const;
  /// Leaves out what lies beyond, and puts dots in its place.
  void Cut(std::size_t mostLines, float widthLimit);

 private:
  std::size_t Fitting(std::span<const Letter> letters, float widthLimit) const;
  void Add(std::span<const Letter> letters);
};
