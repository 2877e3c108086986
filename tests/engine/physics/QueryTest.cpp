/*
 * Checks what rays, segments and overlap queries find, and that numbers which are none leave the
 * world unchanged. Most tests place a few colliders and query at once, without running a step, so
 * a change to a collider or its object has to show in the very next query. Results are turned into
 * lists of object names, which makes their order part of what is checked.
 */
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/physics/Playground.h"

// Takes ray hits as well as plain collider references: an element with a collider member is read
// through it, any other is followed directly.
static std::vector<std::string> Names(const auto& found) {
  std::vector<std::string> names;
  for (const auto& f : found)
    if constexpr (requires { f.collider; }) names.push_back(f.collider->object.name);
    else names.push_back(f->object.name);
  return names;
}
using Words = std::vector<std::string>;

GAME_TEST(Ray, PassesWhatItStartsInAndSeesEveryChangeAtOnce) {
  PlaceBox("own body", {}, {2, 2, 2});
  BoxCollider& trigger = PlaceTrigger("trigger", {0, 0, 5}, {1, 1, 1});
  BoxCollider& wall = PlaceBox("wall", {0, 0, 9}, {4, 4, 1});
  const auto sees = [] {
    // The ray starts inside "own body", which it must not report. Its direction is only 0.001 long
    // and still has to reach the wall at z 9, so the length of a direction is no limit.
    const RayHit hit = Physics::CastRay({}, {0, 0, 0.001f});
    return hit ? hit.collider->object.name : "nothing";
  };
  EXPECT_EQ(sees(), "trigger");
  trigger.SetEnabled(false);
  EXPECT_EQ(sees(), "wall");
  trigger.SetEnabled(true);
  EXPECT_EQ(sees(), "trigger");
  trigger.object.SetActive(false);
  EXPECT_EQ(sees(), "wall");
  // Four wide around x 5, the wall spans 3 to 7 and leaves the ray at x 0 free. Twelve wide it
  // spans -1 to 11 and is hit again.
  wall.object.SetPosition({5, 0, 9});
  EXPECT_EQ(sees(), "nothing");
  wall.SetSize({12, 4, 1});
  EXPECT_EQ(sees(), "wall");
  wall.object.SetLayer(4);
  EXPECT_FALSE(Physics::CastRay({}, {0, 0, 1}, Infinity, ~Layers::Mask(4)));
  EXPECT_FALSE(Physics::CastRay({}, {0, 0, 1}, Infinity, Layers::None));
  wall.object.SetLayer(17);
  EXPECT_EQ(sees(), "nothing") << "a layer that queries without a mask leave out";
  wall.object.SetLayer(0);
  Destroy(wall.object);
  EXPECT_EQ(sees(), "nothing") << "destroyed, though its last callbacks are still due";
  EXPECT_TRUE(Physics::OverlapSphere({0, 0, 9}, 1).empty());
}

GAME_TEST(Ray, TellsPlaceNormalAndDistance) {
  SceneObject& car = PlaceObject("car", {0, 0, 10});
  AddKinematicBody(car);
  // Turned by 45 degrees, the door points an edge at the ray's side, √2 before its centre. At x
  // 0.5 the face lies 0.5 further back, so the hit comes at 10 - 1.414 + 0.5 = 9.086.
  PlaceBox("door", {0, 0, 10}, {2, 2, 2}, &car).object.SetLocalEulerAngles({0, 45, 0});
  const RayHit hit = Physics::CastRay({0.5f, 0, 0}, {0, 0, 7}, 3.4028235e38f);
  EXPECT_EQ(hit.collider->object.name, "door");
  // The collider is the door's, but the object is the one that carries the body.
  EXPECT_EQ(hit.object->name, "car");
  EXPECT_NEAR(hit.distance, 10 - std::sqrt(2.0f) + 0.5f, 1e-4f);
  EXPECT_EQ(hit.point, (Vector3{0.5f, 0, hit.distance}));
  EXPECT_EQ(hit.normal, Vector3(0.70710678f, 0, -0.70710678f));

  const RayHit miss = Physics::CastRay({9, 0, 0}, {0, 0, 1});
  EXPECT_FALSE(miss);
  EXPECT_EQ(miss.distance, 0);
  EXPECT_FALSE(Physics::CastRay({}, {}));
  // At x 0 the edge lies at 10 - 1.414 = 8.586, so a segment to 8 ends short of it and one to 9
  // reaches it.
  EXPECT_FALSE(Physics::CastSegment({0, 0, 0}, {0, 0, 8}));
  EXPECT_TRUE(Physics::CastSegment({0, 0, 0}, {0, 0, 9}));
}

GAME_TEST(Ray, ThroughEverythingTellsTheNearestFirst) {
  PlaceBox("far", {0, 0, 9}, {1, 1, 1});
  PlaceBox("near", {0, 0, 3}, {1, 1, 1});
  CapsuleCollider& capsule = PlaceObject("capsule", {0, 0, 6}).Add<CapsuleCollider>();
  capsule.SetDirection(Axis::X);
  EXPECT_EQ(Names(Physics::CastRayThrough({}, {0, 0, 1})), (Words{"near", "capsule", "far"}));
  // The reach counts to the surface, not the centre: the capsule begins at 5.5, while the far box
  // begins at 8.5.
  EXPECT_EQ(Names(Physics::CastRayThrough({}, {0, 0, 1}, 6)), (Words{"near", "capsule"}));
  // The boxes end at x 0.5, but the capsule lies along x and reaches beyond 0.9.
  EXPECT_EQ(Names(Physics::CastRayThrough({0.9f, 0, 0}, {0, 0, 1})), Words{"capsule"});
}

GAME_TEST(Ray, FindsRoundShapesFromAllSides) {
  CapsuleCollider& capsule = PlaceObject("capsule", {1, 2, 3}).Add<CapsuleCollider>();
  capsule.SetHeight(3);
  capsule.object.SetEulerAngles({30, 60, 10});
  const Vector3 axis = capsule.object.Up();
  for (int i = 0; i < 500; ++i) {
    const Vector3 from = Quaternion::Euler(i * 37.0f, i * 91.0f, 0) * Vector3{0, 0, 6};
    // Only 0.4 from the centre and so inside the radius of 0.5, while the start is 6 away and
    // outside. Each segment therefore has to cross the surface.
    const Vector3 target = capsule.object.Position() + Quaternion::Euler(i * 11.0f, i * 7.0f, 0) * Vector3{0, 0, 0.4f};
    const RayHit hit = Physics::CastSegment(capsule.object.Position() + from, target);
    ASSERT_TRUE(hit) << i;
    const Vector3 apart = hit.point - capsule.object.Position();
    // Height 3 less two caps of 0.5 leaves a core line of 2, hence the clamp to 1 either way. A
    // point on the surface is 0.5 from the nearest point of that line.
    const Vector3 core = axis * std::clamp(Dot(apart, axis), -1.0f, 1.0f);
    ASSERT_NEAR((apart - core).Length(), 0.5f, 1e-3f) << i;
    ASSERT_GT(Dot(hit.normal, (apart - core).Normalized()), 0.999f) << i;
  }
}

GAME_TEST(Overlap, FindsCollidersInOrderOfCreation) {
  BoxCollider& first = PlaceBox("first", {0, 0, 2}, {1, 1, 1});
  SphereCollider& ball = PlaceObject("ball", {2, 0, 0}).Add<SphereCollider>();
  CapsuleCollider& capsule = PlaceObject("capsule", {0, 3, 0}).Add<CapsuleCollider>();
  PlaceBox("corner", {2, 2, 2}, {1, 1, 1});
  // Switching off and on must not move it to the end of the results.
  first.SetEnabled(false);
  first.SetEnabled(true);
  EXPECT_EQ(Names(Physics::OverlapSphere({}, 2.1f)), (Words{"first", "ball", "capsule"}));
  EXPECT_EQ(Names(Physics::OverlapBox({}, {2.1f, 2.1f, 2.1f})), (Words{"first", "ball", "capsule", "corner"}));
  // The numbers are half sizes. Turned by 45 degrees, the box's face is 2.1 from the middle, but
  // the corner box begins at 1.5 * √2 = 2.12 in that direction and is just missed.
  EXPECT_EQ(Names(Physics::OverlapBox({}, {2.1f, 2.1f, 2.1f}, Quaternion::Euler(0, 45, 0))),
            (Words{"first", "ball", "capsule"}));
  ball.SetRadius(0.1f);
  capsule.SetHeight(0);
  EXPECT_EQ(Names(Physics::OverlapSphere({}, 1.8f)), Words{"first"});
}

GAME_TEST(Numbers, ThatAreNoneStayOutOfTheWorld) {
  const float none = std::nanf("");
  BoxCollider& box = PlaceBox("box", {0, 0, 3}, {1, 1, 1});
  RigidBody& body = PlaceBox("body", {9, 0, 0}, {1, 1, 1}).object.Add<RigidBody>();
  // Without gravity, any movement of the body could only come from the bad numbers below.
  body.usesGravity = false;
  Steps(2);
  box.object.SetPosition({none, 0, 0});
  body.Push({none, 0, 0}, PushKind::Impulse);
  body.SetVelocity({0, Infinity, 0});
  body.object.SetPosition({0, none, 0});
  Physics::SetGravity({0, none, 0});
  Steps(2);
  EXPECT_TRUE(Physics::CastRay({}, {0, 0, 1})) << "it stays where it was";
  EXPECT_FALSE(Physics::CastRay({none, 0, 0}, {0, 0, 1}));
  EXPECT_FALSE(Physics::CastRay({}, {0, none, 1}));
  EXPECT_TRUE(Physics::OverlapSphere({}, none).empty());
  EXPECT_EQ(body.object.Position(), Vector3(9, 0, 0));
  EXPECT_EQ(Physics::Gravity(), Vector3(0, -9.81f, 0));
  CharacterController& walker = PlaceObject("walker", {0, 0, -5}).Add<CharacterController>();
  walker.Move({0, 0, none});
  EXPECT_EQ(walker.object.Position(), Vector3(0, 0, -5));
}
