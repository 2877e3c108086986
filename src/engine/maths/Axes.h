#pragma once

#include "engine/maths/Quaternion.h"

/// Where a rotation turns the three axes: the columns of its matrix.
struct Axes {
  explicit constexpr Axes(const Quaternion& q) {
    const float xx = 2 * q.x * q.x, yy = 2 * q.y * q.y, zz = 2 * q.z * q.z;
    const float xy = 2 * q.x * q.y, xz = 2 * q.x * q.z, yz = 2 * q.y * q.z;
    const float wx = 2 * q.w * q.x, wy = 2 * q.w * q.y, wz = 2 * q.w * q.z;
    x = {1 - yy - zz, xy + wz, xz - wy};
    y = {xy - wz, 1 - xx - zz, yz + wx};
    z = {xz + wy, yz - wx, 1 - xx - yy};
  }

  Vector3 x, y, z;
};
