#pragma once

#include "engine/maths/Color.h"

/// A colour by hue (degrees), saturation and value.
struct ColorHSV {
  float h = 0, s = 0, v = 0, a = 1;

  Color ToColor() const;
  /// Draws nothing, despite its name.
  static Color GetRandomColor(float h, float s, float v) { return ColorHSV{h, s, v}.ToColor(); }
};
