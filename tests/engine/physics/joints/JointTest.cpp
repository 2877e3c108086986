/*
 * Checks a joint between two bodies: each test builds a Crane, lets the physics run and then looks
 * at where the beam hangs.
 */
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"
#include "support/GameTest.h"

namespace {

/// A heavy block on the ground, and a beam that sticks out forward from its upper edge. The beam's body is the older.
struct Crane {
  Crane(float lowest, float highest) {
    SceneObject& ground = SceneObject::Create("ground");
    ground.SetPosition({0, -1, 0});
    ground.Add<BoxCollider>().SetSize({100, 2, 100});

    beam.SetLocalPosition({0, 1, 1});
    BoxCollider& box = beam.Add<BoxCollider>();
    box.SetSize({0.2f, 0.2f, 1});
    box.SetCenter({0, 0, 0.5f});
    beam.Add<RigidBody>().angularDrag = 3;
    block.SetPosition({0, 1, 0});
    block.Add<BoxCollider>().SetSize({2, 2, 2});
    block.Add<RigidBody>().mass = 20;

    block.SetActive(false);
    // The joint gets its body and limits while the beam is off along with its parent, the block,
    // and starts with them when the block is switched on.
    Joint& joint = beam.Add<Joint>();
    joint.connectedBody = block.Find<RigidBody>();
    joint.lowestAngles.x = lowest;
    joint.highestAngles.x = highest;
    block.SetActive(true);
  }

  SceneObject& block = SceneObject::Create("block");
  SceneObject& beam = SceneObject::Create("beam", &block);
};

}  // namespace

GAME_TEST(Joint, LetsABodyTurnAsFarAsItsLimit) {
  const Crane crane(-10, 40);
  Steps(180);
  EXPECT_NEAR(crane.beam.LocalEulerAngles().x, 40, 2);
  EXPECT_LT(Distance(crane.beam.LocalPosition(), {0, 1, 1}), 0.02f);
}

GAME_TEST(Joint, KeepsItsRestThroughSwitchingAndMoving) {
  const Crane crane(-10, 40);
  Steps(60);
  crane.block.SetActive(false);
  crane.block.SetPose({10, 3, 0}, Quaternion::Euler(0, 90, 0));
  crane.block.SetActive(true);
  Steps(240);
  EXPECT_NEAR(crane.beam.LocalEulerAngles().x, 40, 2);
  // The block falls from 3 to its rest at 1, and the quarter turn brings the beam's place {0, 1,
  // 1} to {1, 1, 0}, so the beam hangs at {10 + 1, 1 + 1, 0}.
  EXPECT_LT(Distance(crane.beam.Position(), {11, 2, 0}), 0.2f);
}

GAME_TEST(Joint, EndsWithTheBodyThatItHangsOn) {
  const Crane crane(0, 0);
  Steps(30);
  Destroy(crane.block.Find<RigidBody>());
  crane.beam.Find<RigidBody>()->Push({0, 0, 2}, PushKind::Impulse);
  Steps(120);
  // The beam started at height 2. Below 1.2 it has fallen, which the limits of 0 would prevent if
  // the joint still held.
  EXPECT_LT(crane.beam.Position().y, 1.2f);
}
