/*
 * Turns a part of a texture into quads for a widget's shape, in one of five ways of filling, and
 * makes a number from what that shape depends on. Sprite looks its part up in the atlas, narrows
 * its rectangle to the draw region and hands both to the base. The base picks the way of filling
 * and ends in plain quads, in a grid of three by three, in tiles or in a fan. Flipping is done in
 * the texture coordinates, so that the place on the widget stays the same.
 */
#include "engine/widgets/Sprite.h"

DESCRIBE(BasicSprite, Widget) {
  FIELD(filling);
  FIELD(fillDirection);
  FIELD(fillAmount);
  FIELD(hasMiddle);
  FIELD(flipsX);
  FIELD(flipsY);
  FIELD(drawRegion);
}

DESCRIBE(Sprite, BasicSprite) {
  FIELD(atlas);
  FIELD(sprite);
}

void BasicSprite::Describe(Fingerprint& print) const {
  Widget::Describe(print);
  // The two enums are a byte wide, so they and the three flags share one number without overlap:
  // Sliced, Up and a middle give 1 + 256 + 65536 = 65793.
  print.Add(static_cast<int>(filling) | static_cast<int>(fillDirection) << 8 | hasMiddle << 16 | flipsX << 17 |
            flipsY << 18);
  print.Add(fillAmount).Add(drawRegion);
}

void BasicSprite::DrawPart(WidgetShape& shape, const Part& part, const Rect& place) const {
  // Uv and DrawSliced divide by the texture's size.
  if (!part.texture || part.texture->width <= 0 || part.texture->height <= 0) return;
  shape.texture = part.texture;
  if (filling == Filling::Sliced || filling == Filling::Advanced) return DrawSliced(shape, part, place);
  const Rect uv = Uv(part, part.pixels);
  if (filling == Filling::Tiled)
    return AddTiles(shape, place, uv, Vector2{part.pixels.width, part.pixels.height} / part.pixelsPerUnit);
  if (filling == Filling::Simple) return shape.AddQuad(place, uv, color);

  const float amount = FillAmount();
  if (amount <= 0) return;
  // Relies on the order of the enum: both round directions stand behind the straight ones.
  if (fillDirection >= FillDirection::Clockwise) return DrawRound(shape, place, uv);
  const auto filled = [&](const Rect& r) -> Rect {
    switch (fillDirection) {
      case FillDirection::Up:
        return {r.x, r.y, r.width, r.height * amount};
      case FillDirection::Left:
        return {r.x + r.width * (1 - amount), r.y, r.width * amount, r.height};
      case FillDirection::Down:
        return {r.x, r.y + r.height * (1 - amount), r.width, r.height * amount};
      default:
        return {r.x, r.y, r.width * amount, r.height};
    }
  };
  // The border stays whole within the shortened rectangle, while the middle is squeezed. Without a
  // border, the same share is cut from place and texture, so that the picture keeps its scale.
  if (part.border != Vector4{}) return DrawSliced(shape, part, filled(place));  // a bar keeps its round ends
  shape.AddQuad(filled(place), filled(uv), color);
}

/// Flipped ones have a negative size.
Rect BasicSprite::Uv(const Part& part, const Rect& pixels) const {
  const float width = part.texture->width, height = part.texture->height;
  Rect uv{pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height};
  // The start moves to the far edge before the width changes its sign: x 0.25 with width 0.5
  // becomes x 0.75 with width -0.5.
  if (flipsX) uv.x += uv.width, uv.width = -uv.width;
  if (flipsY) uv.y += uv.height, uv.height = -uv.height;
  return uv;
}

void BasicSprite::DrawSliced(WidgetShape& shape, const Part& part, const Rect& place) const {
  const Vector4& b = part.border;
  // A flipped picture shows its right border on the left, so the widths change sides, too.
  const Vector4 border{flipsX ? b.z : b.x, flipsY ? b.w : b.y, flipsX ? b.x : b.z, flipsY ? b.y : b.w};
  // Where the widget is smaller than its two borders, they shrink together.
  const auto shrink = [](float low, float high, float length) {
    // Borders of 30 and 10 in a length of 20 get the factor 0.5 and take 15 and 5. A negative
    // length counts as 0.
    return low + high > length && low + high > 0 ? std::max(0.0f, length) / (low + high) : 1;
  };
  const float unit = 1 / part.pixelsPerUnit;
  const float unitX = unit * shrink(border.x * unit, border.z * unit, place.width);
  const float unitY = unit * shrink(border.y * unit, border.w * unit, place.height);
  const std::array x{place.x, place.x + border.x * unitX, place.x + place.width - border.z * unitX,
                     place.x + place.width};
  const std::array y{place.y, place.y + border.y * unitY, place.y + place.height - border.w * unitY,
                     place.y + place.height};

  const Rect uv = Uv(part, part.pixels);
  // The sign follows that of the uv size, so that a step inwards from either edge stays inwards
  // when flipped. The border's full pixels are used even where it has shrunk in place.
  const float pixelX = (flipsX ? -1.0f : 1.0f) / part.texture->width;
  const float pixelY = (flipsY ? -1.0f : 1.0f) / part.texture->height;
  const std::array u{uv.x, uv.x + border.x * pixelX, uv.x + uv.width - border.z * pixelX, uv.x + uv.width};
  const std::array v{uv.y, uv.y + border.y * pixelY, uv.y + uv.height - border.w * pixelY, uv.y + uv.height};
  for (int i = 0; i < 3; ++i)
    for (int j = 0; j < 3; ++j) {
      if (i == 1 && j == 1 && !hasMiddle) continue;
      // A border of width 0, or a middle for which the borders leave no room, has no area to draw.
      if (x[i + 1] <= x[i] || y[j + 1] <= y[j]) continue;
      const Rect piece{x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]},
          pieceUv{u[i], v[j], u[i + 1] - u[i], v[j + 1] - v[j]};
      // Dividing by the signed pixel size gives a positive tile size even when flipped. It uses
      // the unit before shrinking, so that a shrunk border is cut by AddTiles and not squeezed.
      if (filling != Filling::Advanced) shape.AddQuad(piece, pieceUv, color);
      else AddTiles(shape, piece, pieceUv, {pieceUv.width / pixelX * unit, pieceUv.height / pixelY * unit});
    }
}

void BasicSprite::AddTiles(WidgetShape& shape, const Rect& place, const Rect& uv, Vector2 tile) const {
  const auto [width, height] = tile;
  constexpr float mostTiles = 10'000;  // a speck on a large widget is rather left out than drawn for ever
  // A tile without size would never move the loops on.
  if (width <= 0 || height <= 0 || place.width / width * (place.height / height) > mostTiles) return;
  for (float y = 0; y < place.height; y += height)
    for (float x = 0; x < place.width; x += width) {
      // The last tile of a row or column is cut, and its uv by the same share: a width of 250 with
      // tiles of 100 gives 100, 100 and 50, the last with half of the picture.
      const float w = std::min(width, place.width - x), h = std::min(height, place.height - y);
      shape.AddQuad({place.x + x, place.y + y, w, h}, {uv.x, uv.y, uv.width * w / width, uv.height * h / height},
                    color);
    }
}

/// A fan around the centre, from the top as far as the fill amount goes.
void BasicSprite::DrawRound(WidgetShape& shape, const Rect& place, const Rect& uv) const {
  const auto corner = [&](Vector2 share) -> WidgetShape::Corner {  // shares of the rectangle, -1 to 1 from the centre
    const Vector2 s{(share.x + 1) / 2, (share.y + 1) / 2};
    return {{place.x + place.width * s.x, place.y + place.height * s.y},
            {uv.x + uv.width * s.x, uv.y + uv.height * s.y},
            color};
  };
  const auto onBorder = [&](float turn) {
    const float angle = turn * 2 * Pi;
    const Vector2 way{fillDirection == FillDirection::Clockwise ? std::sin(angle) : -std::sin(angle), std::cos(angle)};
    // Dividing by the larger part pushes the direction out from the circle to the edge of the
    // square: an eighth of a turn, about (0.71, 0.71), becomes the corner (1, 1).
    return corner(way / std::max(std::abs(way.x), std::abs(way.y)));
  };
  // The corners of the rectangle lie at the odd eighths. Pieces have to end there, or their
  // straight outer edge would cut a corner off.
  constexpr std::array turns{0.0f, 0.125f, 0.375f, 0.625f, 0.875f, 1.0f};
  const float amount = FillAmount();
  // An amount of 0.5 gives three pieces: to 0.125, to 0.375 and, shortened, to 0.5.
  for (std::size_t i = 0; i + 1 < turns.size() && turns[i] < amount; ++i) {
    const WidgetShape::Corner end = onBorder(std::min(turns[i + 1], amount));
    // A shape takes four corners for each quad, so the triangle repeats its last one.
    shape.corners.insert(shape.corners.end(), {corner({}), onBorder(turns[i]), end, end});
  }
}

// --- Sprite ---

void Sprite::Describe(Fingerprint& print) const {
  BasicSprite::Describe(print);
  print.Add(atlas.Identity()).Add(std::string_view(sprite));
}

void Sprite::Draw(WidgetShape& shape) {
  const AtlasPart* part = atlas ? atlas->Find(sprite) : nullptr;
  if (!part) return;
  const Rect rect = LocalRect();
  // With a width of 200, a region from 0.25 to 0.75 starts 50 from the left and is 100 wide.
  const Rect place{rect.x + rect.width * drawRegion.x, rect.y + rect.height * drawRegion.y,
                   rect.width * (drawRegion.z - drawRegion.x), rect.height * (drawRegion.w - drawRegion.y)};
  DrawPart(shape, {atlas->texture.Get(), part->place, part->border, atlas->pixelsPerUnit}, place);
}

void Sprite::TakeOwnSize() {
  const AtlasPart* part = atlas ? atlas->Find(sprite) : nullptr;
  if (!part) return;
  width = Rounded(part->place.width / atlas->pixelsPerUnit);
  height = Rounded(part->place.height / atlas->pixelsPerUnit);
}
