/*
 * Compares an object's world matrix, bit for bit, with the product of the poses above it worked
 * out afresh, and checks which writes count as a change for a follower.
 */
#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "support/GameTest.h"

namespace {

/// From the topmost object down, one product after the other.
Matrix ProductOfPoses(const SceneObject& o) {
  const Matrix own = Matrix::Pose(o.LocalPosition(), o.LocalRotation(), o.LocalScale());
  // Grouped from the root as ((root * a) * b), because another grouping can round differently in
  // the last bit.
  return o.Parent() ? ProductOfPoses(*o.Parent()) * own : own;
}

/// To the last bit: the clients of a match must compute the same.
GAME_TEST(Pose, IsTheExactProductOfAllAboveWhateverMovedBetweenTwoReads) {
  Random dice;
  const auto vector = [&](float reach) {
    return Vector3{dice.Range(-reach, reach), dice.Range(-reach, reach), dice.Range(-reach, reach)};
  };
  // Each further object hangs below a random earlier one, which gives uneven depths and no cycles.
  std::vector<Ref<SceneObject>> tree{SceneObject::Create("root")};
  while (tree.size() < 50) tree.push_back(SceneObject::Create("below", dice.Pick(tree).Get()));
  // Reads fall at random among the writes, so several changes on different levels can pile up
  // before one.
  for (int i = 0; i < 5000; ++i) {
    SceneObject& moved = *dice.Pick(tree);
    switch (dice.Range(0, 5)) {
      case 0:
        moved.SetLocalPosition(vector(10));
        break;
      case 1:
        moved.SetLocalRotation(dice.Value() < 0.5f ? Quaternion() : Quaternion::Euler(vector(180)));
        break;
      case 2:
        // Each axis stays between about 0.7 and 1.3, so no scale comes near zero.
        moved.SetLocalScale(dice.Value() < 0.5f ? Vector3::One : Vector3::One + vector(0.3f));
        break;
      default:
        ASSERT_EQ(moved.ToWorld(), ProductOfPoses(moved)) << "after " << i << " steps";
    }
  }
}

GAME_TEST(Pose, WrittenAsItStandsIsNoChangeButTheShortestWayIsOne) {
  SceneObject& o = SceneObject::Create("o", &SceneObject::Create("above"));
  o.SetLocalRotation(Quaternion::Euler(10, 20, 30));
  o.Follow(Follower::Physics);
  // Throws away what the setup itself reported.
  SceneObject::TakeChanged(Follower::Physics);

  o.SetPose(o.Position(), o.Rotation());
  o.SetLocalScale(o.LocalScale());
  EXPECT_TRUE(SceneObject::TakeChanged(Follower::Physics).empty());

  // There is no tolerance: even a ten-millionth counts as a change.
  o.Move({1e-7f, 0, 0});
  EXPECT_EQ(SceneObject::TakeChanged(Follower::Physics).size(), 1u);
  EXPECT_EQ(o.ToWorld(), ProductOfPoses(o));
}

}  // namespace
