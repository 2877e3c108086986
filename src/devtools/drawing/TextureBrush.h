#pragma once

#include "engine/maths/Color.h"

class Texture;

/// A round brush with a soft edge.
struct TextureBrush {
  enum class Mode : uint8_t { Paint, Brighten, Blur };

  Mode mode = Mode::Paint;
  Color color;
  int radius = 2;           // in pixels
  float smoothness = 0.1f;  // the share of the radius that is soft
  /// What is left of the texture, from 0 to 1. A brush that brightens does so from a half on, and else darkens.
  float transparency = 0;

  /// What it covers beyond the border falls on the pixels there.
  void Paint(Texture& texture, int x, int y) const;

 private:
  /// Of that pixel, in the middle of the brush.
  Color Changed(const Texture& texture, int x, int y) const;
};
