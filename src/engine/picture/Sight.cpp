/*
 * Decides what a camera can skip because walls cover it. The constructor picks the walls that look
 * largest and follows a look through each grid cell they touch, noting in _free how far away the
 * nearest one is. IsHidden then compares a box with the cells around it. AreaOf serves both sides,
 * so walls and boxes are laid on the same grid.
 */
#include "engine/picture/Sight.h"

#include "engine/picture/Camera.h"
#include "engine/picture/renderers/StaticGeometry.h"

Sight::Sight(const Camera& camera)
    : _worldToClip(camera.ProjectionMatrix() * camera.ViewMatrix()), _view(_worldToClip) {
  // Leaves _free empty, by which IsHidden knows that nothing is covered.
  if (camera.isOrthographic) return;
  constexpr std::size_t most = 100;
  const Vector3 eye = camera.object.Position();
  std::vector<Bounds> walls = StaticGeometry::Walls(_view, camera.layers);
  const auto nearest = walls.begin() + std::min(walls.size(), most);
  // A wall 10 away with extents of length 5 gets 100 / 25 = 4 and comes before one 20 away with
  // length 2, which gets 400 / 4 = 100.
  std::ranges::partial_sort(walls, nearest, {}, [&](const Bounds& wall) {
    return (wall.center - eye).SquaredLength() / wall.extents.SquaredLength();  // from the one that looks largest
  });
  // Infinity stands for a cell without a wall, and no box is behind that.
  _free.assign(columns * rows, Infinity);
  std::for_each(walls.begin(), nearest, [&](const Bounds& wall) { LookAt(wall, camera); });
}

Sight::Area Sight::AreaOf(const Bounds& bounds) const {
  constexpr float closest = 0.1f;
  const Matrix& m = _worldToClip;
  Vector2 lower{Infinity, Infinity}, upper = lower * -1;
  float distance = Infinity;
  for (int corner = 0; corner < 8; ++corner) {
    const auto side = [&](int axis, float extent) { return corner >> axis & 1 ? extent : -extent; };
    const Vector3 e = bounds.extents;
    const Vector3 point = bounds.center + Vector3{side(0, e.x), side(1, e.y), side(2, e.z)};
    const float w = m[3] * point.x + m[7] * point.y + m[11] * point.z + m[15];
    // Dividing by a w near or below zero would throw the corner to a wrong place. The default area
    // covers the whole grid from distance 0, so such a box is not taken for hidden.
    if (w < closest) return {};
    const Vector3 seen = m.TransformPoint(point) / w;
    lower = {std::min(lower.x, seen.x), std::min(lower.y, seen.y)};
    upper = {std::max(upper.x, seen.x), std::max(upper.y, seen.y)};
    distance = std::min(distance, w);
  }
  // From -1 to 1 across the view: 0 falls in column 80 of 160, and 1 would give 160, so it is
  // clamped to 159.
  const auto cell = [](float place, int count) { return std::clamp(Floored((place + 1) / 2 * count), 0, count - 1); };
  return {cell(lower.x, columns), cell(upper.x, columns), cell(lower.y, rows), cell(upper.y, rows), distance};
}

/// Follows the look through the middle of each cell, to where it has come in on all three axes of the box.
void Sight::LookAt(const Bounds& wall, const Camera& camera) {
  const Vector2 half = camera.HalfSizeAt(1);
  const Vector3 right = camera.object.Rotation() * Vector3{half.x, 0, 0};
  const Vector3 up = camera.object.Rotation() * Vector3{0, half.y, 0};
  const Vector3 lower = wall.Min() - camera.object.Position(), upper = wall.Max() - camera.object.Position();
  const Area area = AreaOf(wall);
  for (int row = area.lowest; row <= area.highest; ++row)
    for (int column = area.left; column <= area.right; ++column) {
      const Vector3 way =
          camera.object.Forward() + right * ((column + 0.5f) * 2 / columns - 1) + up * ((row + 0.5f) * 2 / rows - 1);
      // Where the look crosses the two planes of each axis. If it is inside from -5 to 15 on x,
      // -20 to 20 on y and 10 to 12 on z, it meets the wall at 10.
      const Vector3 a{lower.x / way.x, lower.y / way.y, lower.z / way.z};
      const Vector3 b{upper.x / way.x, upper.y / way.y, upper.z / way.z};
      const Vector3 in = Lower(a, b), out = Upper(a, b);
      const float begin = std::max({in.x, in.y, in.z}), end = std::min({out.x, out.y, out.z});
      float& free = _free[row * columns + column];
      // A wall that begins before the near distance, as when the eye is inside it, covers nothing.
      if (begin <= end && begin > camera.nearDistance) free = std::min(free, begin);
    }
}

bool Sight::IsHidden(const Bounds& bounds) const {
  if (_free.empty()) return false;
  const Area area = AreaOf(bounds);
  const float begin = area.distance * 0.999f - 0.05f;  // what lies on a wall is not behind it
  // One cell more on each side, since walls were tried only through the middle of a cell and may
  // leave its edge open. A single open cell is enough to be seen.
  for (int row = std::max(area.lowest - 1, 0); row <= std::min(area.highest + 1, rows - 1); ++row)
    for (int column = std::max(area.left - 1, 0); column <= std::min(area.right + 1, columns - 1); ++column)
      if (_free[row * columns + column] >= begin) return false;
  return true;
}
