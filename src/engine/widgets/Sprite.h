#pragma once

#include <string>

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

enum class Filling : uint8_t {
  Simple,   // stretched
  Sliced,   // the border keeps its width, the rest is stretched
  Tiled,    // repeated
  Partly,   // as far as the fill amount says
  Advanced  // the border keeps its width; it and the middle are repeated
};
enum class FillDirection : uint8_t { Right, Up, Left, Down, Clockwise, CounterClockwise };  // round: from the top

/// Base of the widgets that show a picture: sprites out of an atlas, and images of a texture of their own.
class BasicSprite : public Widget {
 public:
  Filling filling = Filling::Simple;
  FillDirection fillDirection = FillDirection::Right;
  float fillAmount = 1;   // authored; code calls SetFillAmount
  bool hasMiddle = true;  // of a sliced one
  bool flipsX = false;
  bool flipsY = false;
  /// What is drawn of the rectangle: left, bottom, right, top as shares of it.
  Vector4 drawRegion{0, 0, 1, 1};

  float FillAmount() const { return Clamp01(fillAmount); }
  /// Kept within 0 and 1; what is no number counts as 0.
  void SetFillAmount(float amount) { fillAmount = Clamp01(amount); }

  /// Sets width and height to those of the picture.
  virtual void TakeOwnSize() = 0;

 protected:
  /// A part of a texture, and its border left, bottom, right and top, all in pixels.
  struct Part {
    Texture* texture;
    Rect pixels;
    Vector4 border;
    float pixelsPerUnit = 1;
  };

  void Describe(Fingerprint& print) const override;
  /// Draws the part into a rectangle of the widget.
  void DrawPart(WidgetShape& shape, const Part& part, const Rect& place) const;

 private:
  void DrawSliced(WidgetShape& shape, const Part& part, const Rect& place) const;
  void AddTiles(WidgetShape& shape, const Rect& place, const Rect& uv, Vector2 tile) const;
  void DrawRound(WidgetShape& shape, const Rect& place, const Rect& uv) const;
  Rect Uv(const Part& part, const Rect& pixels) const;
};

/// Shows a picture out of an atlas.
class Sprite : public BasicSprite {
 public:
  Ref<Atlas> atlas;
  std::string sprite;  // an unknown name shows nothing

  void TakeOwnSize() override;

 protected:
  void Describe(Fingerprint& print) const override;
  void Draw(WidgetShape& shape) override;
};
