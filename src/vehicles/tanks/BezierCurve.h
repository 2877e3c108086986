#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// A point of a curve. Its two handles lie opposite to each other.
class BezierPoint : public Component {
 public:
  Vector3 handle;  // towards the point before it, in the curve's own space
};

/// A smooth curve through at least two points below its object.
class BezierCurve : public Component {
 public:
  std::vector<Ref<BezierPoint>> points;

  /// In the world; 0 is its beginning, 1 its end.
  Vector3 PointAt(float share) const;
};
