/*
 * Draws a widget from a texture of its own. Draw first narrows drawRegion if the aspect is to be
 * kept, then DrawnSides turns that region into edges, and DrawPart fills them with the part of the
 * texture that uv selects.
 */
#include "engine/widgets/Image.h"

DESCRIBE(Image, BasicSprite) {
  FIELD(texture);
  FIELD(uv);
  FIELD(border);
  FIELD(keepsAspect);
}

namespace {
// 5 becomes 6, and 6 stays.
float Even(int length) { return static_cast<float>(length + length % 2); }
}  // namespace

void Image::Describe(Fingerprint& print) const {
  BasicSprite::Describe(print);
  print.Add(texture.Identity()).Add(uv).Add(border).Add(static_cast<int>(keepsAspect));
  // The size counts as well, because the drawn edges depend on it.
  if (texture) print.Add(texture->width).Add(texture->height);
}

void Image::Draw(WidgetShape& shape) {
  if (!texture) return;
  if (keepsAspect && texture->width > 0 && texture->height > 0 && width > 0 && height > 0) {
    // A picture twice as wide as high in a square widget has own 2 and around 1: y becomes 0.25,
    // and the region runs from 0.25 to 0.75 of the height.
    const float own = Even(texture->width) / Even(texture->height);
    const float around = static_cast<float>(width) / static_cast<float>(height);
    const float x = own < around ? (1 - own / around) / 2 : 0, y = own < around ? 0 : (1 - around / own) / 2;
    drawRegion = {x, y, 1 - x, 1 - y};
  }
  const Vector4 sides = DrawnSides();
  const Rect pixels{uv.x * texture->width, uv.y * texture->height, uv.width * texture->width,
                    uv.height * texture->height};
  DrawPart(shape, {texture.Get(), pixels, border}, {sides.x, sides.y, sides.z - sides.x, sides.w - sides.y});
}

Vector4 Image::DrawnSides() const {
  const Rect rect = LocalRect();
  float left = rect.x, bottom = rect.y, right = rect.x + rect.width, top = rect.y + rect.height;

  // Textures have even sizes: the column or row that an odd one lacks stays free.
  const bool isWhole = filling == Filling::Simple || filling == Filling::Partly;
  if (texture && isWhole && texture->width > 0 && texture->height > 0) {
    // 0 for an even size. The free strip changes sides when the picture is flipped.
    const float column = texture->width % 2 * rect.width / texture->width;
    const float row = texture->height % 2 * rect.height / texture->height;
    (flipsX ? left : right) += flipsX ? column : -column;
    (flipsY ? bottom : top) += flipsY ? row : -row;
  }
  // Keeps room for the borders: even if the region shrinks to nothing, the edges stay borderX and
  // borderY apart.
  const float borderX = keepsAspect ? 0 : border.x + border.z, borderY = keepsAspect ? 0 : border.y + border.w;
  const auto between = [](float a, float b, float share) { return a + (b - a) * share; };
  return {between(left, right - borderX, drawRegion.x), between(bottom, top - borderY, drawRegion.y),
          between(left + borderX, right, drawRegion.z), between(bottom + borderY, top, drawRegion.w)};
}

void Image::TakeOwnSize() {
  const bool isWhole = filling == Filling::Simple || filling == Filling::Partly || border == Vector4{};
  // Tiled images keep their size, and so do other fillings that are not whole once they have a
  // border.
  if (!texture || filling == Filling::Tiled || !isWhole) return;
  width = static_cast<int>(Even(texture->width));
  height = static_cast<int>(Even(texture->height));
}
