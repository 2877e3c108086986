#pragma once

#include <string>

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

enum class Filling : uint8_t {
  Simple,  // stretched
  Sliced,  // corners keep their size, sides and middle are stretched
  Tiled,   // repeated
  Partly   // as far as the fill amount says
};
enum class FillDirection : uint8_t { Right, Up, Left, Down, Clockwise, CounterClockwise };

/// Base of the widgets that show a picture: sprites out of an atlas, and images of a texture of their own.
class BasicSprite : public Widget {
 public:
  Filling filling = Filling::Simple;
  FillDirection fillDirection = FillDirection::Right;
  bool hasMiddle = true;  // of a sliced one
  bool flipsX = false;
  bool flipsY = false;
  /// The part of the rectangle that is drawn: left, bottom, right, top as shares of it.
  Vector4 drawRegion{0, 0, 1, 1};

  float FillAmount() const { return fillAmount; }
  /// Kept within 0 and 1; what is no number counts as 0.
  void SetFillAmount(float amount);

  /// Sets width and height to those of the picture.
  virtual void TakeOwnSize() = 0;

  float fillAmount = 1;  // authored; code calls SetFillAmount

 protected:
  void Describe(Fingerprint& print) const override;
  /// Left, bottom, right, top of what is drawn, in own units.
  virtual Vector4 DrawnSides() const;
  /// Adds the quads of a part of the texture, with a border in its pixels (left, bottom, right, top).
  void DrawPart(WidgetShape& shape, const Rect& pixels, const Vector4& border) const;
};

/// Shows a picture out of an atlas.
class Sprite : public BasicSprite {
 public:
  Ref<Atlas> atlas;
  std::string sprite;  // an unknown name shows nothing

  void TakeOwnSize() override;

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) const override;
};
