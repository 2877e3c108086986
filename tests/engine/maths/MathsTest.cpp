/*
 * Pins down the conventions and edge cases of the maths types: which way rotations turn, what
 * happens to degenerate input and how numbers are rounded. Rotations are mostly judged by what
 * they do to a vector, since different angles can mean the same rotation. Movement and random
 * numbers are run over many rounds, with their limits checked in each.
 */
#include <gtest/gtest.h>

#include "engine/maths/Maths.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Random.h"

namespace {

TEST(Rotations, TurnAsTheWorldExpects) {
  EXPECT_EQ(Quaternion::Euler(0, 90, 0) * Vector3::Forward, Vector3::Right);
  EXPECT_LT((Quaternion::Euler(30, 0, 0) * Vector3::Forward).y, 0) << "positive pitch looks down";
  EXPECT_LT((Quaternion::Euler(0, 0, 30) * Vector3::Up).x, 0) << "positive roll banks left";
  // The pitch comes first and lowers forward by sin 30 = 0.5; the yaw then turns the remaining cos
  // 30 to the right. In the other order the pitch would leave the vector level.
  EXPECT_EQ(Quaternion::Euler(30, 90, 0) * Vector3::Forward, (Vector3{std::cos(Radians(30)), -0.5f, 0}));
}

TEST(Rotations, ReadBackFromZeroToFullTurn) {
  EXPECT_NEAR(Quaternion::Euler(-30, 0, 0).EulerAngles().x, 330, 1e-3);
  // Adding 360 to so small a negative angle rounds to exactly 360 in float, which lies outside the
  // range.
  const float almostFull = Quaternion::Euler(-1e-7f, 0, 0).EulerAngles().x;
  EXPECT_TRUE(almostFull >= 0 && almostFull < 360);
  // At a pitch of 90 degrees yaw and roll turn about the same axis, so the angles are not unique.
  // That is why the rotations are compared and not the numbers.
  for (const Vector3 angles : {Vector3{20, 200, 310}, Vector3{300, 10, 45}, Vector3{90, 70, 0}}) {
    const Quaternion q = Quaternion::Euler(angles);
    EXPECT_LT(Angle(q, Quaternion::Euler(q.EulerAngles())), 0.2f);
  }
}

TEST(Rotations, LookAndTurn) {
  const Quaternion look = Quaternion::Look({1, 2, -3});
  EXPECT_EQ(look * Vector3::Forward, (Vector3{1, 2, -3}.Normalized()));
  // Looking along a slope does not tilt the view sideways.
  EXPECT_NEAR((look * Vector3::Right).y, 0, 1e-6);
  EXPECT_EQ(Quaternion::Look({}), Quaternion::Identity);
  // Opposite vectors have a cross product of zero, so the axis of the turn has to come from
  // elsewhere.
  EXPECT_EQ(Quaternion::FromTo(Vector3::Up, -Vector3::Up) * Vector3::Up, -Vector3::Up);
  EXPECT_NEAR(Angle(TurnToward({}, Quaternion::Euler(0, 90, 0), 30), {}), 30, 0.01);
  // Takes the short way, from 350 to 370, and does not wrap the result. A plain mean would give
  // 180.
  EXPECT_NEAR(LerpAngle(350, 10, 0.5f), 360, 1e-3);
}

TEST(Vectors, SlerpKeepsToTheArc) {
  // The directions are opposite and the lengths are 1 and 2. Halfway, the length is 1.5 and the
  // direction is square to both; a straight blend would run through zero.
  const Vector3 half = Slerp(Vector3::Forward, -2 * Vector3::Forward, 0.5f);
  EXPECT_NEAR(half.Length(), 1.5f, 1e-4f);
  EXPECT_NEAR(half.z, 0, 1e-4f);
  EXPECT_EQ(Slerp(Vector3::Forward, Vector3::Right, 1 / 3.0f), Quaternion::Euler(0, 30, 0) * Vector3::Forward);
}

TEST(Matrices, InverseUndoes) {
  const Matrix pose = Matrix::Pose({1, 2, 3}, Quaternion::Euler(10, 20, 30), {2, 3, 0.5f});
  EXPECT_EQ(pose.Inverse().TransformPoint(pose.TransformPoint({4, 5, 6})), (Vector3{4, 5, 6}));
  // A scale of zero has no inverse, but the result must still be free of infinities and NaN.
  EXPECT_TRUE(Matrix::Pose({}, {}, {0, 1, 1}).Inverse().TransformPoint({1, 1, 1}).IsFinite());
}

TEST(Numbers, RoundToWholeOnes) {
  // Halves go to the even neighbour, so 2.5 falls and 3.5 rises.
  EXPECT_EQ(Rounded(2.5), 2);
  EXPECT_EQ(Rounded(3.5), 4);
  // A plain cast of a number that does not fit, or of NaN, is undefined in C++.
  EXPECT_EQ(Truncated(1e20), INT32_MAX);
  EXPECT_EQ(Truncated(std::nan("")), 0);
  // 0.1f is slightly more than 0.1, and the tiny excess must not push the result to 101.
  EXPECT_EQ(RoundedUp(1000 * 0.1f), 100);
}

TEST(Movement, ArrivesExactlyAndNeverPasses) {
  float velocity = 0, value = 0;
  // 300 frames are 5 s, more than 16 times the smoothing time, which is enough to arrive.
  for (int i = 0; i < 300; ++i) {
    value = SmoothDamp(value, 10.0f, velocity, 0.3f, 1 / 60.0f);
    ASSERT_LE(value, 10);
  }
  EXPECT_NEAR(value, 10, 1e-3);
  EXPECT_EQ(MoveToward(0.0f, 10.0f, -1.0f), -1) << "a negative step leads away, in every number of dimensions";
  EXPECT_EQ(MoveToward(Vector3::Zero, {10, 0, 0}, -1), (Vector3{-1, 0, 0}));
  EXPECT_EQ(MoveToward(Vector3{0, 0, 0}, {3, 0, 0}, 5), (Vector3{3, 0, 0}));
}

TEST(RandomNumbers, RepeatWithTheSeedAndStayInRange) {
  Random a(7), b(7);
  bool sawLowest = false, sawHighest = false;
  for (int i = 0; i < 1000; ++i) {
    // The upper end is left out for whole numbers, so the values run from -2 to 2.
    const int value = a.Range(-2, 3);
    ASSERT_EQ(value, b.Range(-2, 3));
    ASSERT_TRUE(value >= -2 && value < 3);
    sawLowest |= value == -2;
    sawHighest |= value == 2;
  }
  EXPECT_TRUE(sawLowest && sawHighest);
  EXPECT_THROW(a.Pick(std::vector<int>{}), std::out_of_range);
  for (int i = 0; i < 1'000'000; ++i) {
    const float value = a.Range(0.1f, 0.7f);
    // Unlike for whole numbers, the upper end is allowed here.
    ASSERT_TRUE(value >= 0.1f && value <= 0.7f);
  }
}

}  // namespace
