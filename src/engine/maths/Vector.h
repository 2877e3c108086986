/*
 * Plain value types for two, three and four floats, with the arithmetic that the rest of the maths
 * builds on. Operators return new values and the compound ones change their left side. Lengths,
 * distances and directions all come down to the sum of squares. Equality of the two shorter types
 * allows for rounding, that of the longest does not.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

/// x right, y up, z forward: the world is left-handed. One unit is a metre.
struct Vector2 {
  float x = 0, y = 0;

  float Length() const { return std::sqrt(x * x + y * y); }
  // Enough for comparing lengths, without the cost of a root.
  float SquaredLength() const { return x * x + y * y; }
  /// Length 1, or zero where there is no direction.
  Vector2 Normalized() const;

  constexpr Vector2 operator-() const { return {-x, -y}; }
  constexpr Vector2& operator+=(Vector2 o) { return x += o.x, y += o.y, *this; }
  constexpr Vector2& operator-=(Vector2 o) { return x -= o.x, y -= o.y, *this; }
  constexpr Vector2& operator*=(float f) { return x *= f, y *= f, *this; }
};

constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vector2 operator*(Vector2 a, float f) { return {a.x * f, a.y * f}; }
constexpr Vector2 operator*(float f, Vector2 a) { return a * f; }
constexpr Vector2 operator/(Vector2 a, float f) { return {a.x / f, a.y / f}; }

struct Vector3 {
  float x = 0, y = 0, z = 0;

  static const Vector3 Zero, One, Right, Up, Forward;

  float Length() const { return std::sqrt(SquaredLength()); }
  constexpr float SquaredLength() const { return x * x + y * y + z * z; }
  /// Length 1, or zero where there is no direction.
  Vector3 Normalized() const;
  bool IsFinite() const { return std::isfinite(x) && std::isfinite(y) && std::isfinite(z); }

  constexpr Vector3 operator-() const { return {-x, -y, -z}; }
  constexpr Vector3& operator+=(Vector3 o) { return x += o.x, y += o.y, z += o.z, *this; }
  constexpr Vector3& operator-=(Vector3 o) { return x -= o.x, y -= o.y, z -= o.z, *this; }
  constexpr Vector3& operator*=(float f) { return x *= f, y *= f, z *= f, *this; }
};

// Defined out here because Vector3 is incomplete inside its own body; inline lets many sources
// include the definitions.
inline constexpr Vector3 Vector3::Zero{0, 0, 0}, Vector3::One{1, 1, 1}, Vector3::Right{1, 0, 0}, Vector3::Up{0, 1, 0},
    Vector3::Forward{0, 0, 1};

constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vector3 operator*(Vector3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
constexpr Vector3 operator*(float f, Vector3 a) { return a * f; }
// f is not checked, so callers rule out 0 first, as Normalized does.
constexpr Vector3 operator/(Vector3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// Right x Up gives Forward; swapping the two flips the sign, so the order matters to callers such
// as Quaternion::Look. Parallel vectors give zero.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
/// Part by part.
constexpr Vector3 Scaled(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
// Each part is chosen by itself, so the result can be neither input: (1, 5, 0) and (3, 2, 0) give
// (1, 2, 0).
constexpr Vector3 Lower(Vector3 a, Vector3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
constexpr Vector3 Upper(Vector3 a, Vector3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }

inline Vector2 Vector2::Normalized() const { return SquaredLength() > 1e-24f ? *this / Length() : Vector2{}; }
// The bound is a length of 1e-12, squared. NaN fails the comparison too and gives zero.
inline Vector3 Vector3::Normalized() const { return SquaredLength() > 1e-24f ? *this / Length() : Vector3{}; }

/// Equal means nearer than a hundred-thousandth: positions that went through a matrix still match.
constexpr bool operator==(Vector2 a, Vector2 b) {
  // Compares squares to avoid a root. Such equality does not carry over: a can match b and b match
  // c while a and c differ, so it is no basis for sorting or hashing.
  return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y) < 1e-10f;
}
constexpr bool operator==(Vector3 a, Vector3 b) { return (a - b).SquaredLength() < 1e-10f; }

enum class Axis : uint8_t { X, Y, Z };

struct Vector4 {
  float x = 0, y = 0, z = 0, w = 0;
  // Exact, part by part, with no allowance for rounding.
  friend constexpr bool operator==(const Vector4&, const Vector4&) = default;
};
