#pragma once

#include <algorithm>
#include <numbers>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector.h"

inline constexpr float Pi = std::numbers::pi_v<float>;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();
inline constexpr float Radians(float degrees) { return degrees * (Pi / 180); }
inline constexpr float Degrees(float radians) { return radians * (180 / Pi); }

/// 0 to 1; what is no number counts as 0.
constexpr float Clamp01(float value) { return value > 0 ? std::min(value, 1.0f) : 0; }

/// Between two values; the factor is cut to 0..1.
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
/// The share of the way from a to b at which `value` lies, cut to 0..1; 0 where a equals b.
float InverseLerp(float a, float b, float value);
/// Between two angles in degrees, the shorter way round.
float LerpAngle(float a, float b, float t);

/// Steps that arrive exactly.
float MoveToward(float from, float to, float maxStep);
Vector2 MoveToward(Vector2 from, Vector2 to, float maxStep);
Vector3 MoveToward(Vector3 from, Vector3 to, float maxStep);
float MoveTowardAngle(float from, float to, float maxStep);

/// Critically damped approach; the caller keeps the velocity between the calls.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime, float maxSpeed = Infinity);
Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed = Infinity);
float SmoothDampAngle(float from, float to, float& velocity, float smoothTime, float deltaTime,
                      float maxSpeed = Infinity);

/// The remainder in [0, length), also for negative values.
float Repeat(float value, float length);
/// From angle a to angle b the shorter way: (-180, 180].
float DeltaAngle(float a, float b);
/// Degrees between two directions, 0 to 180; 0 for a zero vector.
float Angle(Vector2 a, Vector2 b);
float Angle(Vector3 a, Vector3 b);
Vector3 Slerp(Vector3 a, Vector3 b, float t);
/// The part of a vector along a direction, and the part within the plane across it.
Vector3 Project(Vector3 vector, Vector3 onto);
Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal);

/// To whole numbers. Out of range gives the nearest bound, "no number" gives 0.
int Truncated(double value);
int Floored(double value);
int RoundedUp(double value);
/// The nearest; halves go to the even neighbour.
int Rounded(double value);
