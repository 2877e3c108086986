#pragma once

#include "engine/maths/Vector.h"

/// A rotation. Positive yaw turns right, positive pitch looks down, positive roll banks left.
/// The parts are free to read and write; what sets a pose normalises them.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  static const Quaternion Identity;

  /// From degrees, applied roll (z) first, then pitch (x), then yaw (y).
  static Quaternion Euler(Vector3 degrees);
  static Quaternion Euler(float pitch, float yaw, float roll) { return Euler(Vector3{pitch, yaw, roll}); }
  static Quaternion AngleAxis(float degrees, Vector3 axis);
  /// Forward looks along `forward`; a zero direction gives the identity.
  static Quaternion Look(Vector3 forward, Vector3 up = Vector3::Up);
  /// The shortest turn that brings one direction onto the other.
  static Quaternion FromTo(Vector3 from, Vector3 to);

  /// Degrees in [0, 360): looking up by 30 reads 330.
  Vector3 EulerAngles() const;
  /// Length 1; four zeros give the identity.
  Quaternion Normalized() const;
  Quaternion Inverse() const { return {-x, -y, -z, w}; }

  friend constexpr bool operator==(const Quaternion&, const Quaternion&) = default;
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

inline Quaternion Quaternion::Normalized() const {
  const float length = std::sqrt(x * x + y * y + z * z + w * w);
  if (!(length > 0) || !std::isfinite(length)) return Identity;
  return {x / length, y / length, z / length, w / length};
}

/// `a * b` turns by b first, then by a.
constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Vector3 operator*(const Quaternion& q, Vector3 v) {
  const Vector3 axis{q.x, q.y, q.z};
  const Vector3 t = 2 * Cross(axis, v);
  return v + q.w * t + Cross(axis, t);
}

/// Degrees between two rotations, 0 to 180.
float Angle(const Quaternion& a, const Quaternion& b);
/// Linear and then normalised, the shorter way.
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
/// At even speed along the shorter arc.
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);
Quaternion TurnToward(const Quaternion& from, const Quaternion& to, float maxDegrees);
