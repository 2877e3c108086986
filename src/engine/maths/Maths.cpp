/*
 * Steps, wraps and blends numbers, angles, vectors and rotations, and builds, multiplies and
 * inverts matrices. The functions for plain angles rest on DeltaAngle, and that on Repeat, so
 * wrapping is settled in one place. Angles go in and out in degrees and are turned to radians for
 * the trigonometry. Zero vectors, equal ends and singular matrices are caught before a division.
 * Nothing is remembered between calls except the velocity that callers of SmoothDamp pass in
 * again.
 */
#include "engine/maths/Maths.h"

#include <climits>

#include "engine/maths/Axes.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"

// A falling range works too: from 10 to 0, the value 2.5 gives -7.5 / -10 = 0.75.
float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }
// The result is not wrapped: halfway from 350 to 10 is 350 + 20 / 2 = 360.
float LerpAngle(float a, float b, float t) { return a + DeltaAngle(a, b) * Clamp01(t); }

float MoveToward(float from, float to, float maxStep) {
  return std::abs(to - from) <= maxStep ? to : from + (to > from ? maxStep : -maxStep);
}
Vector2 MoveToward(Vector2 from, Vector2 to, float maxStep) {
  const float distance = Distance(from, to);
  // A negative maxStep moves away from `to`; only then does the second test count, as equal points
  // would divide by 0.
  return distance <= maxStep || distance == 0 ? to : from + (to - from) * (maxStep / distance);
}
Vector3 MoveToward(Vector3 from, Vector3 to, float maxStep) {
  const float distance = Distance(from, to);
  return distance <= maxStep || distance == 0 ? to : from + (to - from) * (maxStep / distance);
}
float MoveTowardAngle(float from, float to, float maxStep) {
  const float way = DeltaAngle(from, to);
  // From 350 to 10 in steps of 15, the first call gives 365; the second finds 5 degrees left and
  // returns 10 itself.
  return std::abs(way) <= maxStep ? to : from + (way > 0 ? maxStep : -maxStep);
}

Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float deltaTime, float maxSpeed) {
  if (deltaTime <= 0) return from;
  // The exact solution of a critically damped spring, with e^-x as a quotient of polynomials.
  smoothTime = std::max(smoothTime, 0.0001f);
  const float omega = 2 / smoothTime;
  const float x = omega * deltaTime;
  // With smoothTime 0.5 and deltaTime 0.25, omega is 4 and x is 1: decay is 1 / 2.715 = 0.368,
  // close to e^-1.
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  // The speed is limited by drawing the target nearer, to at most this distance. With the default
  // of Infinity it stays where it is.
  const float longest = maxSpeed * smoothTime;
  Vector3 way = from - to;
  if (way.Length() > longest) way = way.Normalized() * longest;
  const Vector3 target = from - way;
  // Both the new velocity and the result need this, and it needs the old velocity, so it comes
  // before the update.
  const Vector3 push = (velocity + omega * way) * deltaTime;
  velocity = (velocity - omega * push) * decay;
  const Vector3 result = target + (way + push) * decay;
  // Above 0, the result lies beyond the real target as seen from the start. A start right on the
  // target gives 0, so velocity left over can still carry the value away.
  if (Dot(to - from, result - to) <= 0) return result;
  velocity = {};  // no shooting past the target
  return to;
}
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
  // Runs the vector version along x, so that there is one formula to maintain.
  Vector3 speed{velocity, 0, 0};
  const float result = SmoothDamp(Vector3{from, 0, 0}, Vector3{to, 0, 0}, speed, smoothTime, deltaTime, maxSpeed).x;
  velocity = speed.x;
  return result;
}
float SmoothDampAngle(float from, float to, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
  // Aims at the turn of `to` that is nearest to `from`: for 350 to 10 that is 370, so results can
  // leave 0..360.
  return SmoothDamp(from, from + DeltaAngle(from, to), velocity, smoothTime, deltaTime, maxSpeed);
}

float Repeat(float value, float length) {
  // floor goes down for negative values as well: -30 / 360 becomes -1, and -30 + 360 = 330. A
  // length of 0 makes this NaN, which fails the test below and gives 0.
  const float rest = value - std::floor(value / length) * length;
  return rest >= 0 && rest < length ? rest : 0;  // a tiny negative value would round up to the full length
}
float DeltaAngle(float a, float b) {
  const float delta = Repeat(b - a, 360);
  // From 350 to 10, -340 wraps to 20; from 10 to 350, 340 becomes -20.
  return delta > 180 ? delta - 360 : delta;
}

float Angle(Vector3 a, Vector3 b) {
  const float lengths = std::sqrt(a.SquaredLength() * b.SquaredLength());
  // Rounding can push the cosine a little past 1, where acos would give NaN.
  return lengths < 1e-15f ? 0 : Degrees(std::acos(std::clamp(Dot(a, b) / lengths, -1.0f, 1.0f)));
}
float Angle(Vector2 a, Vector2 b) { return Angle(Vector3{a.x, a.y, 0}, Vector3{b.x, b.y, 0}); }

Vector3 Slerp(Vector3 a, Vector3 b, float t) {
  const float angle = Radians(Angle(a, b));
  // Zero vectors end up here as well, since their angle reads 0.
  if (angle < 1e-4f) return Lerp(a, b, t);
  const bool isOpposite = Pi - angle < 1e-3f;  // any way round will do
  // An opposite b has no usable part across a, so an axis that is not nearly parallel to a takes
  // its place.
  const Vector3 across = !isOpposite ? b : std::abs(a.Normalized().y) < 0.9f ? Vector3::Up : Vector3::Right;
  const Vector3 side = ProjectOnPlane(across, a.Normalized()).Normalized();
  const float part = angle * Clamp01(t);
  // The direction runs along the arc from a towards `side`, a unit vector at right angles to it;
  // the length is blended separately.
  return (a.Normalized() * std::cos(part) + side * std::sin(part)) * Lerp(a.Length(), b.Length(), t);
}

Vector3 Project(Vector3 vector, Vector3 onto) {
  const float square = onto.SquaredLength();
  return square > 0 ? onto * (Dot(vector, onto) / square) : Vector3{};
}
// A zero normal takes nothing away: the vector comes back unchanged.
Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal) { return vector - Project(vector, normal); }

int Truncated(double value) {
  // clamp would let NaN through, and casting NaN to int is undefined, as it is for values out of
  // range.
  if (std::isnan(value)) return 0;
  return static_cast<int>(std::clamp(value, static_cast<double>(INT_MIN), static_cast<double>(INT_MAX)));
}
int Floored(double value) { return Truncated(std::floor(value)); }
int RoundedUp(double value) { return Truncated(std::ceil(value)); }
int Rounded(double value) { return Truncated(std::nearbyint(value)); }

// --- Rotations ---

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
  // Quaternions hold half the angle: 180 degrees about Up gives y = 1 and w = 0.
  const Vector3 unit = axis.Normalized() * std::sin(Radians(degrees) / 2);
  return Quaternion{unit.x, unit.y, unit.z, std::cos(Radians(degrees) / 2)}.Normalized();
}

Quaternion Quaternion::Euler(Vector3 degrees) {
  return AngleAxis(degrees.y, Vector3::Up) * AngleAxis(degrees.x, Vector3::Right) *
         AngleAxis(degrees.z, Vector3::Forward);
}

Vector3 Quaternion::EulerAngles() const {
  const Vector3 forward = *this * Vector3::Forward;
  const Vector3 up = *this * Vector3::Up;
  const Vector3 right = *this * Vector3::Right;
  const float pitch = -std::asin(std::clamp(forward.y, -1.0f, 1.0f));
  // Straight up or down, yaw and roll turn about the same axis: it all counts as yaw.
  const bool isSteep = std::abs(forward.y) > 0.99999f;
  const float yaw = isSteep ? std::atan2(-right.z, right.x) : std::atan2(forward.x, forward.z);
  // These are the sine and cosine of the roll, both times the cosine of the pitch. That factor
  // cancels out, but near the vertical it vanishes and leaves only noise.
  const float roll = isSteep ? 0 : std::atan2(right.y, up.y);
  return {Repeat(Degrees(pitch), 360), Repeat(Degrees(yaw), 360), Repeat(Degrees(roll), 360)};
}

Quaternion Quaternion::Look(Vector3 forward, Vector3 up) {
  const Vector3 z = forward.Normalized();
  if (z.SquaredLength() == 0) return Identity;
  Vector3 x = Cross(up, z).Normalized();
  // `up` is zero or parallel to the direction, so it cannot settle the roll.
  if (x.SquaredLength() == 0) return FromTo(Vector3::Forward, z);
  const Vector3 y = Cross(z, x);
  // The matrix with these three columns as a quaternion, by its largest part.
  const float trace = x.x + y.y + z.z;
  // In each case s is four times the part that gets s / 4; for the identity, trace is 3, s is 4
  // and w is 1. Choosing a large part keeps the divisions from magnifying rounding errors.
  if (trace > 0) {
    const float s = std::sqrt(trace + 1) * 2;
    return Quaternion{(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4}.Normalized();
  }
  if (x.x > y.y && x.x > z.z) {
    const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
    return Quaternion{s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s}.Normalized();
  }
  if (y.y > z.z) {
    const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
    return Quaternion{(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s}.Normalized();
  }
  const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
  return Quaternion{(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s}.Normalized();
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
  const Vector3 a = from.Normalized(), b = to.Normalized();
  const float dot = Dot(a, b);
  // For opposite directions both the cross product and 1 + dot vanish, so half a turn about some
  // axis across `a` is used.
  if (dot < -0.99999f) {
    const Vector3 axis = Cross(std::abs(a.x) < 0.9f ? Vector3::Right : Vector3::Up, a);
    return AngleAxis(180, axis);
  }
  const Vector3 axis = Cross(a, b);
  // Normalising halves the angle: at 90 degrees the axis has length 1 and w is 1, which become
  // 0.707 each, the sine and cosine of 45.
  return Quaternion{axis.x, axis.y, axis.z, 1 + dot}.Normalized();
}

namespace {
float Dot(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
Quaternion Mix(const Quaternion& a, float shareA, const Quaternion& b, float shareB) {
  return Quaternion{a.x * shareA + b.x * shareB, a.y * shareA + b.y * shareB, a.z * shareA + b.z * shareB,
                    a.w * shareA + b.w * shareB}
      .Normalized();
}
}  // namespace

float Angle(const Quaternion& a, const Quaternion& b) {
  const float dot = std::min(std::abs(Dot(a, b)), 1.0f);
  // acos is very sensitive near 1. Turns below about 0.16 degrees therefore read 0, and TurnToward
  // jumps to its goal from there.
  return dot > 0.999999f ? 0 : Degrees(std::acos(dot) * 2);
}

Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t) {
  const float share = Clamp01(t);
  // q and -q are the same rotation. A negative dot means the signs disagree, and without the flip
  // the blend would take the longer way.
  return Mix(a, 1 - share, b, Dot(a, b) < 0 ? -share : share);
}

Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t) {
  const float dot = Dot(a, b);
  const float angle = std::acos(std::min(std::abs(dot), 1.0f));
  // Dividing by a sine near 0 would be inexact, and on so short an arc the linear blend hardly
  // differs.
  if (angle < 1e-3f) return Lerp(a, b, t);
  const float share = Clamp01(t), sine = std::sin(angle);
  return Mix(a, std::sin((1 - share) * angle) / sine, b, std::copysign(std::sin(share * angle) / sine, dot));
}

Quaternion TurnToward(const Quaternion& from, const Quaternion& to, float maxDegrees) {
  const float angle = Angle(from, to);
  return angle <= maxDegrees || angle == 0 ? to : Slerp(from, to, maxDegrees / angle);
}

// --- Matrices ---

Matrix Matrix::Pose(Vector3 position, const Quaternion& q, Vector3 scale) {
  // Scaling the turned columns means that a point is scaled first, then rotated, then moved.
  const Axes turned(q);
  const Vector3 x = turned.x * scale.x, y = turned.y * scale.y, z = turned.z * scale.z;
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Vector4 Matrix::Transform(const Vector4& v) const {
  const auto row = [&](int i) { return m[i] * v.x + m[i + 4] * v.y + m[i + 8] * v.z + m[i + 12] * v.w; };
  return {row(0), row(1), row(2), row(3)};
}

// The product applies b first, then a, as with quaternions.
Matrix operator*(const Matrix& a, const Matrix& b) {
  Matrix product;
  for (int column = 0; column < 16; column += 4)
    for (int row = 0; row < 4; ++row)
      product[column + row] =
          a[row] * b[column] + a[4 + row] * b[column + 1] + a[8 + row] * b[column + 2] + a[12 + row] * b[column + 3];
  return product;
}

// a0 to a5 are the 2 x 2 determinants within the first two columns, b0 to b5 those within the last
// two; the determinant and all sixteen entries are built from them.
Matrix Matrix::Inverse() const {
  // By cofactors of 2 x 2 blocks.
  const float a0 = m[0] * m[5] - m[1] * m[4], a1 = m[0] * m[6] - m[2] * m[4], a2 = m[0] * m[7] - m[3] * m[4];
  const float a3 = m[1] * m[6] - m[2] * m[5], a4 = m[1] * m[7] - m[3] * m[5], a5 = m[2] * m[7] - m[3] * m[6];
  const float b0 = m[8] * m[13] - m[9] * m[12], b1 = m[8] * m[14] - m[10] * m[12], b2 = m[8] * m[15] - m[11] * m[12];
  const float b3 = m[9] * m[14] - m[10] * m[13], b4 = m[9] * m[15] - m[11] * m[13], b5 = m[10] * m[15] - m[11] * m[14];
  const float determinant = a0 * b5 - a1 * b4 + a2 * b3 + a3 * b2 - a4 * b1 + a5 * b0;
  // A determinant whose reciprocal would overflow counts as 0 too; finite cofactors then give a
  // matrix of zeros.
  const float f = determinant != 0 && std::isfinite(1 / determinant) ? 1 / determinant : 0;
  return {{(m[5] * b5 - m[6] * b4 + m[7] * b3) * f, (-m[1] * b5 + m[2] * b4 - m[3] * b3) * f,
           (m[13] * a5 - m[14] * a4 + m[15] * a3) * f, (-m[9] * a5 + m[10] * a4 - m[11] * a3) * f,
           (-m[4] * b5 + m[6] * b2 - m[7] * b1) * f, (m[0] * b5 - m[2] * b2 + m[3] * b1) * f,
           (-m[12] * a5 + m[14] * a2 - m[15] * a1) * f, (m[8] * a5 - m[10] * a2 + m[11] * a1) * f,
           (m[4] * b4 - m[5] * b2 + m[7] * b0) * f, (-m[0] * b4 + m[1] * b2 - m[3] * b0) * f,
           (m[12] * a4 - m[13] * a2 + m[15] * a0) * f, (-m[8] * a4 + m[9] * a2 - m[11] * a0) * f,
           (-m[4] * b3 + m[5] * b1 - m[6] * b0) * f, (m[0] * b3 - m[1] * b1 + m[2] * b0) * f,
           (-m[12] * a3 + m[13] * a1 - m[14] * a0) * f, (m[8] * a3 - m[9] * a1 + m[10] * a0) * f}};
}

// --- Shapes ---

Bounds Bounds::Transformed(const Matrix& m) const {
  // Absolute values add up the furthest reach of the three half sizes along one axis: a cube with
  // extents of 1, turned 45 degrees about Up, reaches 0.707 + 0.707 = 1.414 along x and z.
  const auto reach = [&](int row) {
    return std::abs(m[row]) * extents.x + std::abs(m[row + 4]) * extents.y + std::abs(m[row + 8]) * extents.z;
  };
  return {m.TransformPoint(center), {reach(0), reach(1), reach(2)}};
}
