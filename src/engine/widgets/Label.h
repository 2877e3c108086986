#pragma once

#include <string>

#include "engine/widgets/Widget.h"

class Font;

enum class Alignment : uint8_t { Left, Center, Right };
enum class VerticalAlignment : uint8_t { Top, Middle, Bottom };
enum class Overflow : uint8_t {
  Shrink,     // the letters become smaller until the text fits
  Cut,        // what does not fit is left out
  Grow,       // the widget takes the size of its text
  GrowHeight  // it keeps its width, breaks lines and takes their height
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
  Color effectColor{0, 0, 0, 1};
  bool hasGradient = false;  // the colour runs from gradientTop to gradientBottom
  Color gradientTop;
  Color gradientBottom{0.7f, 0.7f, 0.7f, 1};
  float lineSpacing = 0;
  float letterSpacing = 0;

  /// Of the text as it is drawn, right at once after any change.
  Vector2 PrintedSize() const;

  static std::string WithoutMarkup(std::string_view text);

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
};
