/*
 * Evaluates a chain of cubic Bezier pieces, one between each two neighbouring points, by repeated
 * linear interpolation.
 */
#include "vehicles/tanks/BezierCurve.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(BezierPoint, Component) { FIELD(handle); }

DESCRIBE(BezierCurve, Component) { FIELD(points); }

Vector3 BezierCurve::PointAt(float share) const {
  const int pieces = static_cast<int>(points.size()) - 1;
  // With 3 points, a share of 0.75 gives piece 1 and t 0.5. The clamp keeps a share of 1 in the
  // last piece.
  const int piece = std::clamp(static_cast<int>(share * static_cast<float>(pieces)), 0, pieces - 1);
  const float t = share * static_cast<float>(pieces) - static_cast<float>(piece);
  const BezierPoint &from = *points[piece], &to = *points[piece + 1];
  // Handles point backwards, hence the minus on leaving and the plus on arriving.
  const Vector3 a = from.object.LocalPosition(), d = to.object.LocalPosition(), b = a - from.handle, c = d + to.handle;
  const auto between = [t](Vector3 start, Vector3 end) { return Lerp(start, end, t); };
  const Vector3 ab = between(a, b), bc = between(b, c), cd = between(c, d);
  return object.PointToWorld(between(between(ab, bc), between(bc, cd)));
}
