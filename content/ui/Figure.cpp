/*
 * Builds flat figures as functions that answer the distance from a point to the figure's edge,
 * negative inside it. Each builder packs its arguments by value into a lambda, and nothing is
 * measured until `distance` is called with a point. Moves, turns and scalings change the point
 * before they ask the figure within, while unions, cuts and growth change the number that comes
 * back. A combined figure holds copies of its parts, so they may be gone by the time it is asked.
 */
#include "content/ui/Figure.h"

#include "engine/maths/Maths.h"

namespace {

// The clamp keeps the nearest spot between the ends: from {0, 0} to {10, 0}, p = {13, 4} gives
// 1.3, cut to 1, so distance 5. Equal ends would divide by zero and use a instead.
float ToSegment(Vector2 p, Vector2 a, Vector2 b) {
  const Vector2 way = b - a;
  const float length = way.SquaredLength();
  return Distance(p, a + way * (length > 0 ? Clamp01(Dot(p - a, way) / length) : 0));
}

Vector2 Rotated(Vector2 p, float degrees) {
  const float s = std::sin(Radians(degrees)), c = std::cos(Radians(degrees));
  return {p.x * c - p.y * s, p.x * s + p.y * c};
}

}  // namespace

namespace Figures {

Figure Disc(Vector2 center, float radius) {
  return {[=](Vector2 p) { return Distance(p, center) - radius; }};
}

Figure Box(Vector2 center, Vector2 size, float rounding) {
  return {[=](Vector2 p) {
    const Vector2 beyond{std::abs(p.x - center.x) - size.x / 2 + rounding,
                         std::abs(p.y - center.y) - size.y / 2 + rounding};
    // The box is measured with its half size reduced by the rounding, which comes off again below,
    // so the outer size stays as given.
    const Vector2 outside{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
    return outside.Length() + std::min(std::max(beyond.x, beyond.y), 0.0f) - rounding;
  }};
}

Figure Polygon(std::vector<Vector2> corners, float rounding) {
  return {[=](Vector2 p) {
    float nearest = Infinity;
    bool isInside = false;
    for (std::size_t i = 0; i < corners.size(); ++i) {
      const Vector2 a = corners[i], b = corners[(i + 1) % corners.size()];
      nearest = std::min(nearest, ToSegment(p, a, b));
      // An odd number of sides crossed to the right of p means inside. Level sides fail the first
      // test, so the division never meets zero.
      if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) isInside = !isInside;
    }
    return (isInside ? -nearest : nearest) - rounding;
  }};
}

Figure Stroke(std::vector<Vector2> points, float width) {
  return {[=](Vector2 p) {
    float nearest = Infinity;
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
      nearest = std::min(nearest, ToSegment(p, points[i], points[i + 1]));
    return nearest - width / 2;
  }};
}

Figure Arc(Vector2 center, float radius, float from, float to, float width) {
  return {[=](Vector2 p) {
    const Vector2 way = p - center;
    // Counted from `from`, so an arc may pass 0 degrees: from 350 to 370, a point at 5 degrees has
    // turn 15 and lies on it.
    const float turn = Repeat(Degrees(std::atan2(way.y, way.x)) - from, 360);
    if (turn <= to - from) return std::abs(way.Length() - radius) - width / 2;
    const Vector2 begin = center + Rotated({radius, 0}, from), end = center + Rotated({radius, 0}, to);
    return std::min(Distance(p, begin), Distance(p, end)) - width / 2;
  }};
}

Figure Moved(const Figure& figure, Vector2 by) {
  return {[=](Vector2 p) { return figure.distance(p - by); }};
}

Figure Turned(const Figure& figure, float degrees, Vector2 around) {
  return {[=](Vector2 p) { return figure.distance(around + Rotated(p - around, -degrees)); }};
}

Figure Scaled(const Figure& figure, float factor, Vector2 around) {
  // Multiplying by the factor turns the distance back into outer units, so edges and later growth
  // keep their true width.
  return {[=](Vector2 p) { return figure.distance(around + (p - around) / factor) * factor; }};
}

Figure Mirrored(const Figure& figure, float middle) {
  return {[=](Vector2 p) { return std::min(figure.distance(p), figure.distance({2 * middle - p.x, p.y})); }};
}

Figure Grown(const Figure& figure, float by) {
  return {[=](Vector2 p) { return figure.distance(p) - by; }};
}

Figure operator|(const Figure& a, const Figure& b) {
  return {[=](Vector2 p) { return std::min(a.distance(p), b.distance(p)); }};
}
Figure operator-(const Figure& a, const Figure& b) {
  return {[=](Vector2 p) { return std::max(a.distance(p), -b.distance(p)); }};
}
Figure operator&(const Figure& a, const Figure& b) {
  return {[=](Vector2 p) { return std::max(a.distance(p), b.distance(p)); }};
}

}  // namespace Figures
