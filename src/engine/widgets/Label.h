#pragma once

#include <string>

#include "engine/picture/Font.h"
#include "engine/widgets/Widget.h"

class TextLayout;

enum class Alignment : uint8_t { Left, Center, Right };
enum class VerticalAlignment : uint8_t { Top, Middle, Bottom };
enum class Overflow : uint8_t {
  Shrink,     // the letters become smaller until the text fits
  Cut,        // what does not fit is left out
  Grow,       // the widget takes the size of its text
  GrowHeight  // it keeps its width and takes the height of its lines
};
enum class TextEffect : uint8_t { None, Shadow, Outline };

/// Shows a text. "[RRGGBB]" and "[RRGGBBAA]" begin a colour and "[-]" ends it, unless `hasMarkup` is off: as it must be
/// for what other players wrote.
class Label : public Widget {
 public:
  std::string text;
  Ref<Font> font;  // none takes the common one
  float fontSize = 24;
  Alignment alignment = Alignment::Center;
  VerticalAlignment verticalAlignment = VerticalAlignment::Middle;
  Overflow overflow = Overflow::Shrink;
  int maxLines = 0;  // 1 for a single line, 0 for any number
  bool hasMarkup = true;
  TextEffect effect = TextEffect::None;
  Color effectColor{0, 0, 0, 0.6f};
  bool hasGradient = false;  // colours every letter from top to bottom, on top of its own colour
  Color gradientTop;
  Color gradientBottom{0.7f, 0.7f, 0.7f, 1};
  float letterSpacing = 0;
  float lineSpacing = 0;

  /// Of the text as it is drawn, right at once after any change.
  Vector2 PrintedSize() const;
  /// As much of the end of a text as one line of the label holds.
  std::string FittingEnd(std::string_view text) const;

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
  Vector2 Size() const override;

 private:
  Ref<Font> ShownFont() const { return font ? font : Font::Main(); }
  /// As far as the widget and the overflow let it; of nothing without a font.
  std::optional<TextLayout> Layout() const;
  void DrawLetters(WidgetShape& shape, const TextLayout& layout, Vector2 shift, const Color* color, Vector2 uv2) const;

  mutable uint64_t _measured = 0;  // the fingerprint that the size belongs to
  mutable Vector2 _printedSize;
};
