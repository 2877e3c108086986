/*
 * Puts one round dab of the brush on a texture. For each pixel within the radius, Changed works
 * out the full effect of the mode, and Paint mixes the old colour back in towards the rim.
 */
#include "devtools/drawing/TextureBrush.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/picture/Texture.h"

namespace {

/// Of the pixel and its eight neighbours.
Color Mean(const Texture& texture, int x, int y) {
  Color mean{0, 0, 0, 0};
  // Division gives the column and remainder the row: i = 5 reads x + 0, y + 1.
  for (int i = 0; i < 9; ++i) {
    const Color part = texture.Pixel(x + i / 3 - 1, y + i % 3 - 1);
    mean = {mean.r + part.r / 9, mean.g + part.g / 9, mean.b + part.b / 9, mean.a + part.a / 9};
  }
  return mean;
}

}  // namespace

void TextureBrush::Paint(Texture& texture, int x, int y) const {
  const int soft = Rounded(static_cast<float>(radius) * smoothness);
  for (int dx = radius; dx >= -radius; --dx)
    for (int dy = -radius; dy <= radius; ++dy) {
      const float distance = std::hypot(static_cast<float>(dx), static_cast<float>(dy));
      if (distance >= static_cast<float>(radius)) continue;
      // With radius 10 and soft 2, distance 7 gives -1 and the full effect, while distance 9 gives
      // 1 and keeps 1 / 2 of the old colour. With soft 0 this is below zero for each pixel that
      // gets here, so nothing is divided by zero.
      const float intoEdge = distance - static_cast<float>(radius - soft);
      const float kept = intoEdge < 0 ? 0 : intoEdge / static_cast<float>(soft);
      const int column = std::clamp(x + dx, 0, texture.width - 1), row = std::clamp(y + dy, 0, texture.height - 1);
      texture.SetPixel(column, row, Lerp(Changed(texture, x + dx, y + dy), texture.Pixel(column, row), kept));
    }
}

Color TextureBrush::Changed(const Texture& texture, int x, int y) const {
  const Color now = texture.Pixel(x, y);
  if (mode == Mode::Paint) return Lerp(color, now, transparency);
  if (mode == Mode::Blur) return Lerp(Mean(texture, x, y), now, transparency);
  constexpr float most = 0.05f, dark = 0.3f;
  const float change = Lerp(-most, most, transparency);
  // Alpha moves along only where all three channels are below 0.3.
  const bool isDark = now.r < dark && now.g < dark && now.b < dark;
  return {now.r + change, now.g + change, now.b + change, isDark ? now.a + change : now.a};
}
