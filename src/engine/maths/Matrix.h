#pragma once

#include <array>

#include "engine/maths/Quaternion.h"

/// 4 x 4, column by column as the graphics library takes it: `m[12..14]` is the position.
struct Matrix {
  std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Matrix Pose(Vector3 position, const Quaternion& rotation, Vector3 scale = Vector3::One);

  float& operator[](int i) { return m[i]; }
  float operator[](int i) const { return m[i]; }

  Vector3 TransformPoint(Vector3 point) const { return TransformDirection(point) + Position(); }
  Vector3 TransformDirection(Vector3 d) const {
    return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
            m[2] * d.x + m[6] * d.y + m[10] * d.z};
  }
  /// The full product, w included: for projections.
  Vector4 Transform(const Vector4& v) const;
  Vector3 Position() const { return {m[12], m[13], m[14]}; }
  /// Whether it turns clockwise into counter-clockwise.
  bool IsMirrored() const { return Dot(Cross({m[0], m[1], m[2]}, {m[4], m[5], m[6]}), {m[8], m[9], m[10]}) < 0; }
  /// Of any invertible matrix; a singular one (a scale of 0) gives finite numbers.
  Matrix Inverse() const;

  friend bool operator==(const Matrix&, const Matrix&) = default;
};

Matrix operator*(const Matrix& a, const Matrix& b);
