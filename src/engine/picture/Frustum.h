#pragma once

#include <array>

#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"

/// The part of the world that a camera, or the sun for its shadows, looks at.
class Frustum {
 public:
  explicit Frustum(const Matrix& worldToClip) {
    const auto& m = worldToClip.m;
    for (int axis = 0; axis < 3; ++axis)
      for (const int side : {0, 1}) {
        const float sign = side ? -1.0f : 1.0f;
        _planes[2 * axis + side] = {m[3] + sign * m[axis], m[7] + sign * m[4 + axis], m[11] + sign * m[8 + axis],
                                    m[15] + sign * m[12 + axis]};
      }
  }

  bool Touches(const Bounds& b) const {
    for (const Vector4& p : _planes) {
      const float reach = std::abs(p.x) * b.extents.x + std::abs(p.y) * b.extents.y + std::abs(p.z) * b.extents.z;
      if (p.x * b.center.x + p.y * b.center.y + p.z * b.center.z + p.w + reach < 0) return false;
    }
    return true;
  }

 private:
  std::array<Vector4, 6> _planes;  // pointing inwards
};
