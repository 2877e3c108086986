/*
 * Holds the shapes that several icon files share, each built from the basic figures and returned
 * by value. Gear, Star, Heart, Person and Bullet take a place, and all of these but Bullet a size
 * as well, while Arrow, Chevron, Cross and Bubble are fixed to the middle of the square and are
 * turned or cut by the caller. The fixed ones point right, where they point at all.
 */
#include "content/ui/icons/Motifs.h"

#include "engine/maths/Maths.h"

namespace Figures {

Figure Gear(Vector2 center, float radius) {
  Figure gear = Disc(center, radius * 0.76f);
  // Each bar runs through the centre and makes two teeth, so four bars, 45 degrees apart, give
  // eight. The hole is cut after the loop because the bars cross it.
  for (int i = 0; i < 4; ++i) gear = gear | Turned(Box(center, {radius * 0.42f, radius * 2}, 1.5f), i * 45.0f, center);
  return gear - Disc(center, radius * 0.32f);
}

Figure Star(Vector2 center, float radius, int points, float depth) {
  std::vector<Vector2> corners;
  for (int i = 0; i < points * 2; ++i) {
    // Starts straight up and steps by half a point, with even corners outside and odd ones inside:
    // for five points that is 90, 126, 162 degrees and so on.
    const float angle = Pi / 2 + i * Pi / points, length = i % 2 ? radius * depth : radius;
    corners.push_back(center + Vector2{std::cos(angle), std::sin(angle)} * length);
  }
  return Polygon(corners, 1.5f);
}

Figure Heart(Vector2 c, float size) {
  const float r = size * 0.29f;
  // Mirrored gets c.x because the heart may stand elsewhere than at x = 24.
  return Mirrored(Disc(c + Vector2{-size * 0.23f, size * 0.14f}, r), c.x) |
         Polygon({c + Vector2{-size * 0.45f, size * 0.02f}, c + Vector2{0, size * 0.2f},
                  c + Vector2{size * 0.45f, size * 0.02f}, c + Vector2{0, -size * 0.43f}});
}

Figure Arrow() { return Stroke({{8, 24}, {38, 24}}, 6) | Stroke({{26, 37}, {39, 24}, {26, 11}}, 6); }

Figure Chevron() { return Stroke({{17, 10}, {31, 24}, {17, 38}}, 7); }

Figure Cross(float degrees) { return Turned(Box({24, 24}, {34, 7}, 2) | Box({24, 24}, {7, 34}, 2), degrees); }

Figure Person(Vector2 at, float size) {
  // The second box has the same top as the body but ends higher, which gives round shoulders and a
  // flat base. At size 40 the body is 22.4 high and loses the lowest 6.4.
  return Disc(at + Vector2{0, size * 0.22f}, size * 0.2f) |
         (Box(at + Vector2{0, -size * 0.3f}, {size * 0.72f, size * 0.56f}, size * 0.24f) &
          Box(at + Vector2{0, -size * 0.22f}, {size, size * 0.4f}));
}

Figure Bubble() { return Box({24, 27}, {38, 26}, 8) | Polygon({{12, 18}, {12, 6}, {24, 17}}, 1); }

Figure Bullet(Vector2 at) {
  // Reaches from 14 below `at` to 15 above it; the disc rounds the sides where the tip begins.
  return Box(at + Vector2{0, -6}, {9, 16}, 1) |
         (Disc(at + Vector2{0, 3}, 4.5f) |
          Polygon({at + Vector2{-4.5f, 3}, at + Vector2{0, 15}, at + Vector2{4.5f, 3}}));
}

Figure Without(const Figure& figure) {
  const Figure slash = Stroke({{9, 39}, {39, 9}}, 4);
  // The grown slash is cut out first, so a gap of 3 units on both sides keeps the slash apart from
  // the figure.
  return (figure - Grown(slash, 3)) | slash;
}

}  // namespace Figures
