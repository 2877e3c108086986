#pragma once

#include <LinearMath/btQuaternion.h>
#include <LinearMath/btVector3.h>

#include "engine/maths/Quaternion.h"

/// Between our numbers and those of the library below.
inline btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btQuaternion ToBullet(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

/// Only such numbers may enter: squares and cubes of them stay finite too.
inline bool IsUsable(float f) { return std::abs(f) < 1e9f; }
inline bool IsUsable(Vector3 v) { return IsUsable(v.x) && IsUsable(v.y) && IsUsable(v.z); }
