/*
 * Checks how bodies take pushes, fall, rest, collide and survive changes, by running scenes for a
 * counted number of fixed physics steps. A step lasts 0.02 s, so 50 of them make one second, and
 * most expected positions and speeds follow from that. Pushes are read back at once, while
 * contacts are gathered by a witness during the steps. Two larger tests use seeded random numbers:
 * one compares two whole runs, the other changes objects in mixed order.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/physics/Playground.h"
#include "engine/text/Text.h"

using Words = std::vector<std::string>;

static RigidBody& Floating(SceneObject& object) {
  RigidBody& body = object.Add<RigidBody>();
  body.usesGravity = false;
  return body;
}

// Makes each frame exactly one physics step long, so that a count of frames is a count of physics
// steps.
static void PhysicsSteps(int count) { Steps(count, Clock::PhysicsStep); }

GAME_TEST(RigidBody, IsPushedInsideTheCallByTheMassOfThatMoment) {
  RigidBody& body = Floating(PlaceBox("box", {}, {1, 1, 1}).object);
  body.mass = 2;
  body.Push({6, 0, 0}, PushKind::Impulse);
  EXPECT_EQ(body.Velocity(), Vector3(3, 0, 0));
  body.mass = 60;
  EXPECT_EQ(body.Velocity(), Vector3(3, 0, 0));
  // With no kind given it is a force: 6000 / 60 kg * 0.02 s = 2. The acceleration below leaves out
  // the mass: 50 * 0.02 = 1.
  body.Push({0, 6000, 0});
  EXPECT_EQ(body.Velocity(), Vector3(3, 2, 0)) << "a force acts for one step";
  body.Push({0, 0, 50}, PushKind::Acceleration);
  EXPECT_EQ(body.Velocity(), Vector3(3, 2, 1));
  body.object.SetEulerAngles({0, 90, 0});
  // Local z points along world x after the turn by 90 degrees, so 60 / 60 kg raises x from 3 to 4.
  body.PushLocal({0, 0, 60}, PushKind::Impulse);
  EXPECT_EQ(body.Velocity(), Vector3(4, 2, 1)) << "a written rotation keeps the velocity";

  body.SetVelocity({});
  body.PushAt({0, 0, 6}, {0.5f, 0, 0}, PushKind::Impulse);
  EXPECT_LT(body.AngularVelocity().y, -0.01f) << "a push forward on the right side turns left";
  body.isRotationFrozen = true;
  EXPECT_EQ(body.AngularVelocity(), Vector3::Zero);
}

GAME_TEST(RigidBody, StartsAtRestWhenItBecomesDynamic) {
  RigidBody& body = Floating(PlaceBox("box", {}, {1, 1, 1}).object);
  body.SetVelocity({0, 0, 5});
  body.SetKinematic(true);
  // Neither this speed nor the one from before may come back when the body turns dynamic.
  body.SetVelocity({0, 0, 9});
  body.SetKinematic(false);
  EXPECT_EQ(body.Velocity(), Vector3::Zero);
  body.SetVelocity({0, 0, 5});
  // The body is dynamic already, so this call must change nothing; 50 steps at speed 5 then make z
  // 5.
  body.SetKinematic(false);
  PhysicsSteps(50);
  EXPECT_NEAR(body.object.Position().z, 5, 0.01f) << "told again, it flies on";
}

GAME_TEST(RigidBody, FallsWithoutCollidersAndRestsOnWhatIsThere) {
  RigidBody& bare = PlaceObject("bare", {9, 0, 0}).Add<RigidBody>();
  RigidBody& box = PlaceBox("box", {0, 2, 0}, {1, 1, 1}).object.Add<RigidBody>();
  BoxCollider& floor = PlaceBox("floor", {0, -0.5f, 0}, {10, 1, 10});
  ContactWitness& witness = box.object.Add<ContactWitness>();
  PhysicsSteps(50);
  // One second of free fall is 9.81 / 2 = 4.9. The tolerance leaves room for the error of moving
  // in whole steps.
  EXPECT_NEAR(bare.object.Position().y, -4.9f, 0.15f);
  PhysicsSteps(150);
  EXPECT_NEAR(box.object.Position().y, 0.5f, 0.02f);
  EXPECT_EQ(witness.heard, Words{"hit floor"});
  ASSERT_FALSE(witness.collisions[0].contacts.empty());
  // The normal points away from the floor, towards the one that hears of the hit.
  EXPECT_GT(witness.collisions[0].contacts[0].normal.y, 0.99f);
  EXPECT_GT(witness.collisions[0].impulse.y, 1);
  EXPECT_TRUE(box.IsAsleep());

  floor.SetEnabled(false);
  PhysicsSteps(25);
  EXPECT_LT(box.object.Position().y, 0) << "what lay on it wakes up";
  // Switching a collider off ends the contact without an exit message.
  EXPECT_EQ(witness.Count("left floor"), 0);
}

GAME_TEST(RigidBody, RestsOnWhatMovedBeforeItCame) {
  SceneObject& floor = PlaceBox("floor", {0, -0.5f, 0}, {2, 1, 2}).object;
  // Three moves take the floor from y -0.5 to 2.5 and x to 30. Its top is then at 3, where a box
  // with half height 0.5 rests at 3.5.
  for (int i = 0; i < 3; ++i) {
    floor.Move({10, 1, 0});
    PhysicsSteps(2);
  }
  SceneObject& box = PlaceBox("box", {30, 4, 0}, {1, 1, 1}).object;
  box.Add<RigidBody>();
  PhysicsSteps(100);
  EXPECT_NEAR(box.Position().y, 3.5f, 0.02f);
}

GAME_TEST(RigidBody, DoesNotPassAThinWall) {
  for (const float wall : {0.2f, 0.05f}) {
    // At 150 the arrow covers 3 m a step. Two steps bring its tip to -0.9, and a third would carry
    // all of its 0.8 m beyond the wall, so comparing only end positions would miss the hit.
    SceneObject& arrow = PlaceBox("arrow", {0, 0, -7.3f}, {0.05f, 0.05f, 0.8f}).object;
    Floating(arrow).SetVelocity({0, 0, 150});
    ContactWitness& witness = arrow.Add<ContactWitness>();
    // Centred at half its thickness, so that the front face is at z 0 for both walls.
    SceneObject& target = PlaceBox("wall", {0, 0, wall / 2}, {4, 4, wall}).object;
    for (int i = 0; i < 50 && witness.heard.empty(); ++i) PhysicsSteps(1);
    EXPECT_EQ(witness.heard, Words{"hit wall"});
    // Stopped at the face, the arrow has its centre at -0.4; the bound allows it to sink in by
    // 0.1.
    EXPECT_LT(arrow.Position().z, -0.3f);
    ASSERT_FALSE(witness.collisions.empty());
    EXPECT_LT(witness.collisions[0].contacts[0].normal.z, -0.9f);
    PhysicsSteps(20);
    EXPECT_EQ(witness.Count("hit wall"), 1);
    EXPECT_LT(arrow.Position().z, 0);
    // Both go at once, so that the next thickness starts in an empty world.
    DestroyNow(Ref(arrow));
    DestroyNow(Ref(target));
  }
}

GAME_TEST(RigidBody, DoesNotPassAThinWallAtASlantEither) {
  PlaceBox("wall", {0, 0, 0.1f}, {60, 8, 0.2f});
  for (const float size : {0.1f, 0.5f, 1.5f})
    for (const float angle : {25, 45, 70})
      for (int i = 0; i < 40; ++i) {  // where a step ends is chance
        // At i 0 the ball touches the wall's face; each further try starts 5 mm back, up to 0.195,
        // which shifts where the steps end.
        SceneObject& ball = PlaceObject("ball", {-20, 0, -size / 2 - 0.005f * i});
        ball.Add<SphereCollider>().SetRadius(size / 2);
        // The angle is measured from the wall's surface. At 25 degrees the ball moves 120 * sin
        // 25° * 0.02 = 1.01 towards the wall in a step, five times its thickness.
        Floating(ball).SetVelocity(Quaternion::Euler(0, 90 - angle, 0) * Vector3{0, 0, 120});
        PhysicsSteps(5);
        EXPECT_LT(ball.Position().z, 0) << size << " m wide, at " << angle << " degrees";
        DestroyNow(Ref(ball));
      }
}

GAME_TEST(RigidBody, ThatSlidesFastOverTheGroundIsNotStopped) {
  // Twenty tiles end to end make the sledge cross a seam every 5 m, and none of these may catch
  // it. At 40 for two seconds it gets to 80, well before the last tile ends at 97.5.
  for (int i = 0; i < 20; ++i) PlaceBox("ground", {0, -0.5f, i * 5.0f}, {5, 1, 5});
  BoxCollider& sledge = PlaceBox("sledge", {0, 0.25f, 0}, {1, 0.5f, 2});
  sledge.friction = -0.6f;  // together with the ground's: none
  RigidBody& body = sledge.object.Add<RigidBody>();
  body.SetVelocity({0, 0, 40});
  PhysicsSteps(100);
  EXPECT_NEAR(sledge.object.Position().z, 80, 2);
}

namespace {

/// A charge that explodes at the first touch.
class Rocket : public Component {
 public:
  // Static, because the test reads them after the rocket itself is gone.
  static thread_local int touches, explosions;
  void OnCollisionEnter(const Collision&) override {
    ++touches;
    // Body and collider change inside the callback, while the touch with the other box may still
    // be due. That touch has to arrive all the same.
    object.Find<RigidBody>()->SetKinematic(true);
    object.Find<Collider>()->SetTrigger(true);
    // Sets the flag and returns its old value in one go: the second touch is counted above but
    // does not explode again.
    if (std::exchange(hasExploded, true)) return;
    ++explosions;
    Destroy(object, 0.01f);  // the blast lasts
  }
  bool hasExploded = false;
};
thread_local int Rocket::touches = 0;
thread_local int Rocket::explosions = 0;
DESCRIBE(Rocket, Component) {}

}  // namespace

GAME_TEST(Rocket, ThatTouchesTwoCollidersHearsOfBothAndExplodesOnce) {
  // The two boxes meet at x 0, right in the rocket's path, so its ball touches both at once.
  PlaceBox("left", {-1, 0, 1}, {2, 2, 1});
  PlaceBox("right", {1, 0, 1}, {2, 2, 1});
  SceneObject& rocket = PlaceObject("rocket", {});
  rocket.Add<SphereCollider>().SetRadius(0.2f);
  Floating(rocket).SetVelocity({0, 0, 15});
  rocket.Add<Rocket>();
  const Ref<SceneObject> ref = rocket;
  PhysicsSteps(10);
  EXPECT_EQ(Rocket::touches, 2);
  EXPECT_EQ(Rocket::explosions, 1);
  EXPECT_FALSE(ref);
}

GAME_TEST(RigidBody, IsPushedByKinematicOnesButNotByWhatItCarries) {
  SceneObject& vehicle = PlaceBox("vehicle", {}, {2, 1, 4}).object;
  RigidBody& body = Floating(vehicle);
  // The passenger has a body of its own and its torso reaches into the vehicle, which must not be
  // pushed away by it.
  SceneObject& passenger = PlaceObject("passenger", {0, 0.5f, 0}, &vehicle);
  AddKinematicBody(passenger);
  PlaceBox("torso", {0, 0.5f, 0}, {1, 1, 1}, &passenger);
  PhysicsSteps(20);
  EXPECT_EQ(vehicle.Position(), Vector3::Zero);

  SceneObject& pedestrian = PlaceObject("pedestrian", {0, 0, 4});
  AddKinematicBody(pedestrian);
  ContactWitness& witness = PlaceBox("chest", {0, 0, 4}, {1, 1, 1}, &pedestrian).object.Add<ContactWitness>();
  body.SetVelocity({0, 0, 5});
  PhysicsSteps(50);
  EXPECT_EQ(witness.Count("hit vehicle"), 1);
  EXPECT_EQ(witness.Count("hit torso"), 0);
  // The chest begins at z 3.5 and the vehicle reaches 2 ahead of its centre, so it has to stop
  // near 1.5.
  EXPECT_LT(vehicle.Position().z, 1.6f);
  for (int i = 0; i < 60; ++i) {
    // The last position is 4 - 59 * 0.04 = 1.64. The chest's near face is then at 1.14, which puts
    // the vehicle's centre at about -0.86.
    pedestrian.SetPosition({0, 0, 4 - i * 0.04f});
    PhysicsSteps(1);
  }
  EXPECT_LT(vehicle.Position().z, -0.8f) << "walked against, it moves";
}

/// Moves towards the target on its way, by another player's game.
static void DriveInto(RigidBody& target, float speed) {
  // Half as far below zero as the target is above it: a target at y 1 gets a car whose top is at y
  // 0, below the target's centre. The car's front starts at z -4.
  SceneObject& car = PlaceBox("car", {0, -target.object.Position().y / 2, -6}, {2, 1, 4}).object;
  AddKinematicBody(car).glide = Vector3{0, 0, speed};
  for (int i = 0; i < 15; ++i) {
    // The position is written by hand at the same pace that glide states, 0.3 a step for a speed
    // of 15.
    car.SetPosition(car.Position() + Vector3{0, 0, speed * Clock::PhysicsStep});
    PhysicsSteps(1);
  }
  DestroyNow(car);
}

GAME_TEST(RigidBody, IsPushedByTheFastestOfThoseThatTouchIt) {
  RigidBody& body = Floating(PlaceBox("hit", {}, {2, 1, 4}).object);
  body.mass = 1000;
  // Overlaps the body by 0.005 at the side, so this slow one touches it from the start. Its 0.05
  // must not win over the car's 15.
  AddKinematicBody(PlaceBox("crawls beside it", {1.995f, 0, 0}, {2, 1, 4}).object).glide = Vector3{0, 0, 0.05f};
  DriveInto(body, 15);
  EXPECT_NEAR(body.Velocity().z, 15, 0.5f);
}

GAME_TEST(RigidBody, OfABallFliesUpFromWhatHitsItBelowAndThatOfAHelicopterDoesNot) {
  // The masses lie on either side of a bound: the same hit from below sends 50 up, but not 60.
  for (const auto& [mass, flies] : {std::pair(50.0f, true), {60.0f, false}}) {
    SceneObject& round = PlaceObject("round", {0, 1, 0});
    round.Add<SphereCollider>().SetRadius(2.5f);
    RigidBody& body = Floating(round);
    body.mass = mass;
    DriveInto(body, 15);
    EXPECT_EQ(body.Velocity().y > 3, flies) << mass;
    DestroyNow(round);
  }
}

GAME_TEST(Springboard, PushesAndThenClampsTheVelocity) {
  RigidBody& car = Floating(PlaceBox("car", {}, {2, 1, 4}).object);
  car.mass = 1500;
  car.SetVelocity({0, 0, 30});
  car.Push({0, 12, 9}, PushKind::Acceleration);
  // Adds 30000 / 1500 = 20 to the 12 * 0.02 = 0.24 from before. So y stays under the clamp at 25,
  // while z, now 30.18, is cut.
  car.Push({0, 30000, 0}, PushKind::Impulse);
  const Vector3 v = car.Velocity();
  EXPECT_GT(v.y, 20);
  car.SetVelocity({std::min(v.x, 25.0f), std::min(v.y, 25.0f), std::min(v.z, 25.0f)});
  EXPECT_EQ(car.Velocity(), Vector3(0, v.y, 25));
}

/// What a heap of boxes, balls and zones tells in 500 steps, and what is found around its middle.
static std::vector<std::string> RunHeap() {
  std::vector<std::string> told;
  // Each run gets its own client and the same seed, so the second starts from the same state as
  // the first.
  Client client;
  client.Run([&] {
    Random random(7);
    PlaceBox("floor", {0, -0.5f, 0}, {20, 1, 20});
    std::vector<ContactWitness*> witnesses;
    for (int i = 0; i < 25; ++i) {
      // Braces fix the order of the three random draws from left to right, which the arguments of
      // a plain call would not.
      const Vector3 place{random.Range(-2.0f, 2.0f), random.Range(1.0f, 12.0f), random.Range(-2.0f, 2.0f)};
      SceneObject& o = PlaceObject("thing " + std::to_string(i), place);
      if (i % 2) o.Add<SphereCollider>();
      else o.Add<BoxCollider>();
      // Every fifth thing becomes a zone without a body and stays where it is; the other twenty
      // fall through and around these.
      if (i % 5 == 0) o.Find<Collider>()->SetTrigger(true);
      else o.Add<RigidBody>();
      witnesses.push_back(&o.Add<ContactWitness>());
    }
    PhysicsSteps(500);
    for (const ContactWitness* w : witnesses) told.insert(told.end(), w->heard.begin(), w->heard.end());
    for (const Ref<Collider>& c : Physics::OverlapSphere({0, 1, 0}, 3)) {
      const Vector3 p = c->object.Position();
      told.push_back(c->object.name + " " + ToText(p.x) + " " + ToText(p.y) + " " + ToText(p.z));
    }
  });
  return told;
}

TEST(Physics, RepeatsExactly) {
  const auto first = RunHeap();
  // Keeps two nearly empty lists from passing as an exact repeat.
  EXPECT_GT(first.size(), 100u);
  EXPECT_EQ(first, RunHeap());
}

/// Whatever happens to objects in whatever order, the world keeps up. The sanitizers watch.
GAME_TEST(Physics, SurvivesChangesInAnyOrder) {
  Random random(2);
  PlaceBox("floor", {0, -0.5f, 0}, {20, 1, 20});
  std::vector<Ref<SceneObject>> objects;
  for (int i = 0; i < 3000; ++i) {
    // Emptied references must go before the picks below, which follow them unchecked. If none is
    // left, a new object is added right away, so there is something to pick.
    std::erase(objects, nullptr);
    if (objects.size() < 30) {
      SceneObject* parent = objects.empty() || random.Value() < 0.5f ? nullptr : random.Pick(objects).Get();
      SceneObject& o = PlaceObject("thing", {random.Range(-3.0f, 3.0f), random.Range(0.0f, 5.0f), 0}, parent);
      if (random.Value() < 0.7f) o.Add<BoxCollider>();
      if (random.Value() < 0.4f) o.Add<SphereCollider>();
      if (random.Value() < 0.5f) o.Add<RigidBody>();
      objects.push_back(o);
    }
    SceneObject& o = *random.Pick(objects);
    const Ref<Collider> collider = o.Find<Collider>();
    const Ref<RigidBody> body = o.Find<RigidBody>();
    SceneObject& other = *random.Pick(objects);
    // Above 10 the default runs a step, so several changes usually pile up before the world moves
    // on.
    switch (random.Range(0, 12)) {
      case 0:
        o.SetActive(!o.IsActiveSelf());
        break;
      case 1:
        DestroyNow(Ref(o));
        break;
      case 2:
        // An object must not become its own parent or hang below one of its own descendants, which
        // would close a ring.
        if (&o != &other && !other.IsBelow(o)) o.SetParent(&other);
        break;
      case 3:
        o.SetParent(nullptr);
        break;
      case 4:
        if (collider) collider->SetEnabled(!collider->IsEnabled());
        break;
      case 5:
        if (collider) collider->SetTrigger(!collider->IsTrigger());
        break;
      case 6:
        if (body) body->SetKinematic(!body->IsKinematic());
        break;
      case 7:
        if (body) body->SetEnabled(!body->IsEnabled());
        break;
      case 8:
        if (body) body->Push({0, 3, 0}, PushKind::Impulse);
        break;
      case 9:
        o.SetLocalScale(Vector3::One * random.Range(0.5f, 1.5f));
        break;
      case 10:
        Physics::Ignore(collider, other.Find<Collider>(), random.Value() < 0.5f);
        break;
      default:
        Steps(1, 0.03f);
    }
  }
}
