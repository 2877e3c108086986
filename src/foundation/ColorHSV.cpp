/*
 * Converts a colour by the sixth of the hue circle in which it lies, blending between the corner
 * colours.
 */
#include "foundation/ColorHSV.h"

Color ColorHSV::ToColor() const {
  if (s == 0) return {v, v, v, a};
  const float sector = h / 60;
  const int i = Floored(sector);
  const float f = sector - static_cast<float>(i);
  // Hue 90 with s = v = 1 gives sector 1.5, so i = 1, f = 0.5, p = 0 and q = 0.5: the colour (0.5,
  // 1, 0).
  const float p = v * (1 - s), q = v * (1 - s * f), t = v * (1 - s * (1 - f));
  switch (i) {
    case 0:
      return {v, t, p, a};
    case 1:
      return {q, v, p, a};
    case 2:
      return {p, v, t, a};
    case 3:
      return {p, q, v, a};
    case 4:
      return {t, p, v, a};
    default:
      return {v, p, q, a};
  }
}
