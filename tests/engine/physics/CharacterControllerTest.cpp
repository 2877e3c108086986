/*
 * Leads a CharacterController over floors, stairs, slopes, lifts and heaps of boxes and checks
 * where it ends up. A test builds its scene, places a character with a Motor in some stance, sets
 * the motor's speed and lets frames pass with Steps or Pass. In each frame the motor hands its
 * speed and fall to the controller and keeps the answer whether there is ground below. Many tests
 * repeat this at 30, 60 and 144 frames a second, since the outcome must not depend on the rate,
 * and destroy the character before the next round.
 */
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/physics/ColliderVolume.h"
#include "engine/physics/Playground.h"
#include "engine/picture/Mesh.h"

namespace {

/// Moves a character as the game's motor does: gravity while in the air, no fall on the ground.
class Motor : public Component {
 public:
  Vector3 speed;
  float fall = 0;
  // The lowest value that fall has had; falling is negative, so 0 means that it never fell.
  float hardestFall = 0;
  int framesInAir = 0;
  bool jumps = false;

  void Update() override {
    CharacterController& controller = *object.Find<CharacterController>();
    const float time = Clock::FrameTime();
    // Uses the answer of the previous frame. On the ground nothing presses the character down, so
    // staying in touch with stairs and slopes is left to the controller.
    fall = isGrounded ? 0 : fall - 20 * time;
    hardestFall = std::min(hardestFall, fall);
    // Comes after the line that sets fall to 0 on the ground, which would otherwise swallow the
    // jump. A start at the root of 2 * 20 * 0.5 = 20 rises half a unit against a gravity of 20.
    if (std::exchange(jumps, false)) fall = std::sqrt(20.0f);
    isGrounded = Has(controller.Move((speed + Vector3{0, fall, 0}) * time), Touched::Below);
    framesInAir += !isGrounded;
  }
  bool isGrounded = true;
};
DESCRIBE(Motor, Component) {}

struct Stance {
  float center, height, radius, skin, step;
};
// In each stance the center less half the height, or less the radius if that is more, leaves about
// the skin width, which puts the feet at y = 0: 1.04 - 0.75 = 0.29 beside 0.3, then 0.75 - 0.45 =
// 0.3 and 0.25 - 0.1 = 0.15.
constexpr Stance standing{1.04f, 1.5f, 0.35f, 0.3f, 0.12f};
constexpr Stance crouching{0.75f, 0.26f, 0.45f, 0.3f, 0.12f};
constexpr Stance lying{0.25f, 0.1f, 0.1f, 0.15f, 0.01f};

void Take(CharacterController& c, const Stance& s) {
  c.SetCenter({0, s.center, 0});
  c.SetHeight(s.height);
  c.SetRadius(s.radius);
  c.SetSkinWidth(s.skin);
  c.SetStepOffset(s.step);
}

// The controller is added before the motor, whose Update uses it without asking whether it is
// there.
Motor& Character(Vector3 position, const Stance& stance = standing) {
  SceneObject& o = PlaceObject("character", position);
  AddKinematicBody(o);
  Take(o.Add<CharacterController>(), stance);
  return o.Add<Motor>();
}

constexpr float rates[] = {30, 60, 144};

/// A slope that begins at z = 0 and rises by so many degrees.
void Slope(float degrees) {
  SceneObject& slope = PlaceBox("slope", {}, {10, 1, 40}).object;
  slope.SetEulerAngles({-degrees, 0, 0});
  // Turning the offset along with the box puts the near edge of its upper side on the origin, so
  // the surface has the height z * tan(degrees).
  slope.SetPosition(slope.Rotation() * Vector3{0, -0.5f, 20});
}

}  // namespace

GAME_TEST(Character, StaysGroundedWhileItStandsStill) {
  PlaceBox("floor", {0, -0.5f, 0}, {10, 1, 10});
  for (const float rate : rates)
    for (const Stance& stance : {standing, crouching, lying}) {
      Motor& motor = Character({}, stance);
      Steps(200, 1 / rate);
      EXPECT_EQ(motor.framesInAir, 0) << rate;
      EXPECT_NEAR(motor.object.Position().y, 0, 0.02f) << rate;
      DestroyNow(Ref(motor.object));
    }
}

GAME_TEST(Character, WalksSlidesAndJumps) {
  PlaceBox("floor", {0, -0.5f, 0}, {40, 1, 40});
  SceneObject& wall = PlaceBox("wall", {0, 2, 5}, {40, 4, 0.2f}).object;
  wall.SetEulerAngles({0, 30, 0});
  for (const float rate : rates) {
    Motor& motor = Character({});
    CharacterController& controller = *motor.object.Find<CharacterController>();
    motor.speed = {0, 0, 5};
    // 5 * 0.6 = 3, which is still short of the wall.
    Pass(0.6f, 1 / rate);
    EXPECT_EQ(motor.object.Position().x, 0);
    EXPECT_NEAR(motor.object.Position().z, 3, 0.02f);
    EXPECT_NEAR(controller.Velocity().z, 5, 0.001f);
    Pass(2, 1 / rate);
    // It slides along the wall, as far as the way lies along it.
    const Vector3 along = wall.Right();
    // The wall is turned by 30 degrees, so 5 * sin(30) = 2.5 of the speed is left along it.
    EXPECT_NEAR(std::abs(Dot(controller.Velocity(), along)), 2.5f, 0.2f);
    // From the middle of the wall it is half its thickness, 0.1, plus the radius, 0.35.
    EXPECT_NEAR(Dot(wall.Position() - motor.object.Position(), wall.Forward()), 0.45f, 0.01f);

    motor.speed = {};
    motor.jumps = true;
    float highest = 0;
    // The jump takes 2 * 4.47 / 20 = 0.45 seconds, so it is over within this half second. Single
    // frames are needed to catch the highest point.
    for (int i = 0; i < rate * 0.5f; ++i) {
      Steps(1, 1 / rate);
      highest = std::max(highest, motor.object.Position().y);
    }
    EXPECT_NEAR(highest, 0.5f, 0.1f);
    EXPECT_TRUE(motor.isGrounded);
    EXPECT_NEAR(motor.object.Position().y, 0, 0.02f);
    DestroyNow(Ref(motor.object));
  }
}

GAME_TEST(Character, ClimbsStepsUpToTheOffset) {
  PlaceBox("floor", {0, -0.5f, 0}, {40, 1, 40});
  // Stair i has its top at 0.12 * i, so each rises by exactly the step offset of a standing
  // character. The tenth ends at 1.2, level with the landing behind it.
  for (int i = 1; i <= 10; ++i) PlaceBox("stair", {0, i * 0.06f, 2 + i * 0.4f}, {4, i * 0.12f, 0.4f});
  PlaceBox("landing", {0, 0.6f, 8.2f}, {4, 1.2f, 4});
  PlaceBox("block", {5, 0.1f, 3}, {4, 0.2f, 1});
  for (const float rate : rates) {
    Motor& climber = Character({});
    Motor& other = Character({5, 0, 0});
    climber.speed = other.speed = {0, 0, 5};
    Pass(1.6f, 1 / rate);
    // 5 * 1.6 = 8: climbing must not cost any way forward.
    EXPECT_NEAR(climber.object.Position().z, 8, 0.1f) << rate;
    EXPECT_NEAR(climber.object.Position().y, 1.2f, 0.02f);
    EXPECT_EQ(climber.framesInAir, 0);
    EXPECT_NEAR(other.object.Position().z, 2.5f - 0.35f, 0.15f) << "0.2 is too high a step";
    climber.speed = {0, 0, -5};
    Pass(1.6f, 1 / rate);
    EXPECT_NEAR(climber.object.Position().z, 0, 0.1f);
    EXPECT_NEAR(climber.object.Position().y, 0, 0.02f);
    EXPECT_EQ(climber.framesInAir, 0) << "it follows the stairs down at " << rate;
    DestroyNow(Ref(climber.object));
    DestroyNow(Ref(other.object));
  }
}

GAME_TEST(Character, FollowsSlopesAndLeavesLedges) {
  PlaceBox("floor", {0, -0.5f, -10}, {10, 1, 20});
  Slope(30);
  PlaceBox("platform", {20, 1, 0}, {4, 2, 4});
  PlaceBox("ground", {20, -0.5f, 0}, {20, 1, 20});
  for (const float rate : rates) {
    Motor& runner = Character({0, 0, -2});
    runner.speed = {0, 0, 5};
    Pass(3, 1 / rate);
    // -2 + 5 * 3 = 13, so the speed counts on the level and is not shortened by the slope.
    EXPECT_NEAR(runner.object.Position().z, 13, 0.3f);
    EXPECT_NEAR(runner.object.Position().y, runner.object.Position().z * std::tan(Radians(30)), 0.1f);
    runner.speed = {0, 0, -5};
    Pass(3, 1 / rate);
    EXPECT_EQ(runner.framesInAir, 0) << rate;
    EXPECT_NEAR(runner.object.Position().y, 0, 0.02f);
    runner.speed = {};
    runner.object.SetPosition({0, 5 * std::tan(Radians(30)), 5});
    Pass(1, 1 / rate);
    EXPECT_NEAR(runner.object.Position().z, 5, 0.01f) << "it stands on a slope without sliding";
    DestroyNow(Ref(runner.object));

    Motor& faller = Character({20, 2, 0});
    faller.speed = {0, 0, 5};
    while (faller.object.Position().z <= 2) Steps(1, 1 / rate);
    // The loop ends with the middle past the edge at z = 2. One frame later the character must be
    // in the air, neither held by its rounded rim nor pulled to the ground 2 below.
    Steps(1, 1 / rate);
    EXPECT_FALSE(faller.isGrounded) << rate;
    Pass(1, 1 / rate);
    EXPECT_TRUE(faller.isGrounded);
    EXPECT_NEAR(faller.object.Position().y, 0, 0.02f);
    DestroyNow(Ref(faller.object));
  }
}

GAME_TEST(Character, WalksOffTheUpperEndOfASlope) {
  Slope(35);
  // The level length of the slope, 40 * cos(35) = 32.8. From 2 before the end, 5 * 0.8 = 4 leads 2
  // beyond it.
  const float end = 40 * std::cos(Radians(35));
  for (const float rate : rates) {
    Motor& motor = Character({0, (end - 2) * std::tan(Radians(35)), end - 2});
    motor.speed = {0, 0, 5};
    Pass(0.8f, 1 / rate);
    EXPECT_NEAR(motor.object.Position().z, end + 2, 0.1f) << rate;
    EXPECT_FALSE(motor.isGrounded);
    DestroyNow(Ref(motor.object));
  }
}

GAME_TEST(Character, DoesNotClimbSteepSlopes) {
  PlaceBox("floor", {0, -0.5f, -10}, {10, 1, 20});
  Slope(55);
  for (const float rate : rates) {
    Motor& motor = Character({0, 0, -2});
    motor.speed = {0, 0, 5};
    Pass(2, 1 / rate);
    EXPECT_LT(motor.object.Position().y, 0.15f);
    EXPECT_TRUE(motor.isGrounded);
    motor.speed = {};
    // At z = 5 the surface is 5 * tan(55) = 7.1 high, so it drops onto the slope from a little
    // above.
    motor.object.SetPosition({0, 8, 5});
    Pass(3, 1 / rate);
    EXPECT_LT(motor.object.Position().y, 0.1f) << "it slides down";
    DestroyNow(Ref(motor.object));
  }
}

GAME_TEST(Character, KeepsItsFeetOnTheFloorInEveryStance) {
  PlaceBox("floor", {0, -0.5f, 0}, {10, 1, 10});
  // The near side of the wall is at x = 0.4. Standing at x = 0 fits with a radius of 0.35, but
  // crouching needs 0.45 and is pushed aside by 0.05, hence the tolerance of 0.06 below.
  PlaceBox("wall", {0.5f, 2, 0}, {0.2f, 4, 10});
  for (const float rate : rates)
    for (const float x : {-2.0f, 0.0f}) {
      Motor& motor = Character({x, 0, 0});
      for (const Stance& stance : {standing, crouching, lying, standing}) {
        Take(*motor.object.Find<CharacterController>(), stance);
        for (int i = 0; i < 10; ++i) {
          Steps(1, 1 / rate);
          ASSERT_NEAR(motor.object.Position().y, 0, 0.02f) << rate;
        }
      }
      EXPECT_EQ(motor.framesInAir, 0);
      EXPECT_NEAR(motor.object.Position().x, x, 0.06f);
      DestroyNow(Ref(motor.object));
    }
}

namespace {

/// Moves its object at an even speed, in the frames or in the physics steps.
class SteadyMover : public Component {
 public:
  Vector3 speed;
  // Chooses which of the two methods moves the object; the other does nothing.
  bool isInSteps = false;
  void LateUpdate() override {
    if (!isInSteps) object.Move(speed * Clock::FrameTime());
  }
  void PhysicsStep() override {
    if (isInSteps) object.Move(speed * Clock::FrameTime());
  }
};
DESCRIBE(SteadyMover, Component) {}

}  // namespace

GAME_TEST(Character, RidesOnWhatMovesBelowIt) {
  for (const float rate : rates)
    for (const bool isInSteps : {false, true}) {
      SteadyMover& lift = PlaceBox("lift", {0, -0.1f, 0}, {3, 0.2f, 3}).object.Add<SteadyMover>();
      lift.isInSteps = isInSteps;
      Motor& rider = Character({0.5f, 0, 0.5f});
      Steps(2, 1 / rate);
      for (const Vector3 speed : {Vector3{0, 5, 0}, Vector3{0, -5, 0}, Vector3{5, 0, 3}}) {
        lift.speed = speed;
        for (int i = 0; i < rate; ++i) {
          Steps(1, 1 / rate);
          // One that moves late in the frame is followed in the next.
          const Vector3 late = isInSteps ? Vector3::Zero : speed / rate;
          // Without the addition, a lift with speed 5 would be 5 / 30 = 0.17 ahead at the lowest
          // rate, far beyond the tolerance.
          const Vector3 place = rider.object.Position() - lift.object.Position() + late;
          ASSERT_NEAR(Distance(place, {0.5f, 0.1f, 0.5f}), 0, 0.02f) << rate << " frame " << i;
        }
      }
      EXPECT_EQ(rider.framesInAir, 0);
      // Even when the lift sinks the rider is carried and does not fall, and Velocity leaves out
      // the movement that comes from the ground.
      EXPECT_EQ(rider.hardestFall, 0);
      EXPECT_EQ(rider.object.Find<CharacterController>()->Velocity(), Vector3::Zero);
      DestroyNow(Ref(rider.object));
      DestroyNow(Ref(lift.object));
    }
}

GAME_TEST(Character, AcceptsWrittenPositionsAndComesOutUpwards) {
  PlaceBox("floor", {0, -0.1f, 0}, {20, 0.2f, 20});
  Motor& motor = Character({});
  Steps(5);
  motor.object.SetPosition({3, 4, 3});
  // Read before any frame has passed: the controller must take over a written position and not put
  // its own back.
  EXPECT_EQ(motor.object.Position(), Vector3(3, 4, 3));
  Steps(60);
  EXPECT_NEAR(Distance(motor.object.Position(), {3, 0, 3}), 0, 0.02f);
  // The floor is only 0.2 thick, so at the greater depths the feet are below it altogether. Even
  // at 0.8 the middle of the body, at 1.04 - 0.8 = 0.24, is above it, and up is the way out.
  for (const float depth : {0.1f, 0.4f, 0.8f}) {
    motor.object.SetPosition({0, -depth, 0});
    Steps(3);
    EXPECT_NEAR(Distance(motor.object.Position(), {0, 0, 0}), 0, 0.02f) << depth;
  }

  // It stands up below a table.
  CharacterController& controller = *motor.object.Find<CharacterController>();
  Take(controller, lying);
  // The underside is at 0.75. Lying reaches only to 0.35, but standing needs 1.79, so the
  // character has to come out from under the table without sinking into the floor.
  const BoxCollider& table = PlaceBox("table", {0, 0.8f, 0}, {1.5f, 0.1f, 1.5f});
  Steps(5);
  Take(controller, standing);
  Steps(60);
  EXPECT_TRUE(motor.isGrounded);
  EXPECT_GT(motor.object.Position().y, -0.02f);
  EXPECT_FALSE(controller.WorldBounds().Intersects(table.WorldBounds()));
}

GAME_TEST(Character, IsNeverLiftedByAnotherPerson) {
  PlaceBox("floor", {0, -0.1f, 0}, {20, 0.2f, 20});
  Motor& motor = Character({});
  motor.object.Find<CharacterController>()->isPerson = true;
  SceneObject& other = PlaceObject("other", {});
  AddKinematicBody(other);
  other.Add<CharacterController>().isPerson = true;
  other.Find<CharacterController>()->SetEnabled(false);  // his own game moves him
  PlaceBox("legs", {0, 0.4f, 0}, {0.4f, 0.8f, 0.2f}, &other);
  PlaceBox("chest", {0, 1.1f, 0}, {0.6f, 0.6f, 0.3f}, &other);
  // The first three places overlap the other person. The last two are above his chest, which ends
  // at 1.4, and there it must slip off to the floor and not stand on him.
  for (const Vector3 place : {Vector3{0, 0, 0}, {0, 0, 0.1f}, {0.2f, 0, 0}, {0, 1.6f, 0}, {0.4f, 2, 0.1f}}) {
    SCOPED_TRACE(Join("from a height of ", place.y));
    motor.object.SetPosition(place);
    for (int i = 0; i < 60; ++i) {
      Steps(1);
      ASSERT_LT(motor.object.Position().y, place.y + 0.05f);
    }
    EXPECT_NEAR(motor.object.Position().y, 0, 0.02f);
  }

  motor.object.SetPosition({0, 0, -2});  // but he is in the way
  motor.speed = {0, 0, 4};
  Steps(60);
  // The chest begins at z = -0.15, and less the radius of 0.35 that makes -0.5, so it has to stop
  // before -0.4.
  EXPECT_LT(motor.object.Position().z, -0.4f);
}

GAME_TEST(Character, DoesNothingWhileDisabled) {
  Motor& motor = Character({0, 3, 0});
  CharacterController& controller = *motor.object.Find<CharacterController>();
  ContactWitness& witness = PlaceTrigger("zone", {0, 3, 0}, {3, 3, 3}).object.Add<ContactWitness>();
  controller.SetEnabled(false);
  motor.speed = {1, 0, 0};
  Steps(10);
  EXPECT_EQ(motor.object.Position(), Vector3(0, 3, 0));
  EXPECT_TRUE(witness.heard.empty());
  // The ray passes at y = 4, where the middle of the body would be at 3 + 1.04.
  EXPECT_FALSE(Physics::CastRay({0, 4, -5}, {0, 0, 1}, 9, Layers::Mask(5)));
}

GAME_TEST(Character, IsNotMovedTwiceByTheGroundThatItHangsBelow) {
  SceneObject& ferry = PlaceBox("ferry", {0, -0.5f, 0}, {6, 1, 6}).object;
  Motor& motor = Character({1, 0, 1});
  motor.object.SetParent(&ferry);
  Steps(2);
  for (int i = 0; i < 60; ++i) {
    ferry.Move({0.1f, 0, 0});
    Steps(1);
  }
  // 1 + 60 * 0.1 = 7. The character moves along as a child of the ferry and also stands on it;
  // counted twice, it would arrive at 13.
  EXPECT_NEAR(motor.object.Position().x, 7, 0.01f);
}

static Vector3 RandomPlace(Random& random, float low, float high) {
  return {random.Range(-6.0f, 6.0f), random.Range(low, high), random.Range(-6.0f, 6.0f)};
}

static Vector3 RandomSpeed(Random& random) {
  return Quaternion::Euler(0, random.Range(0.0f, 360.0f), 0) * Vector3{0, 0, random.Range(0.0f, 6.0f)};
}

/// Heaps of boxes at all angles make every kind of corner, wedge and overhang.
GAME_TEST(Character, NeitherSinksNorHangsInCorners) {
  constexpr Stance flat{0.5f, 0.05f, 0.4f, 0.1f, 0.3f}, thin{1, 1.8f, 0.1f, 0.1f, 0.3f}, titan{2.5f, 5, 1, 0.1f, 0.5f};
  int round = 0;
  for (const Stance& stance : {standing, crouching, lying, flat, thin, titan}) {
    // The round is the seed, so a failure comes back with the same heap and the same ways.
    Random random(++round);
    SceneObject& heap = PlaceObject("heap", {});
    PlaceBox("floor", {0, -0.5f, 0}, {200, 1, 200}, &heap);
    std::vector<BoxCollider*> boxes;
    for (int i = 0; i < 50; ++i) {
      const Vector3 size{random.Range(0.2f, 3.0f), random.Range(0.1f, 2.0f), random.Range(0.2f, 3.0f)};
      boxes.push_back(&PlaceBox("box", RandomPlace(random, 0, 3), size, &heap));
      // Every second box is tilted, the others stay level.
      if (i % 2) boxes.back()->object.SetEulerAngles({random.Range(-50.0f, 50.0f), random.Range(0.0f, 360.0f), 0});
    }
    Motor& motor = Character(RandomPlace(random, 5, 6), stance);
    // Rounds 1 to 6 take 60, 144, 30 and the same again, so each rate serves two stances.
    const float rate = rates[round % 3];
    for (int frame = 0; frame < 400; ++frame) {
      // The way changes every 40 frames. The last change before frame 300 is at 280, so from 320
      // on the character has 80 frames to come to rest.
      if (frame % 40 == 0) motor.speed = frame < 300 ? RandomSpeed(random) : Vector3::Zero;
      Steps(1, 1 / rate);
      const Vector3 position = motor.object.Position();
      ASSERT_GT(position.y, -0.02f);
      const float half = std::max(stance.height / 2, stance.radius);
      const Vector3 middle = position + Vector3{0, stance.center, 0};
      // The body is a line from middle - end to middle + end with the radius around it. Standing
      // gives 0.75 - 0.35 = 0.4; crouching, where the radius exceeds half the height, gives 0 and
      // so a ball.
      const Vector3 end{0, half - stance.radius, 0};
      for (const BoxCollider* box : boxes) {
        const ColliderVolume volume =
            ColliderVolume::Box(box->object.Position(), box->object.Rotation(), box->Size() / 2);
        // The line must stay a radius away from each box, with 0.01 allowed for touching.
        ASSERT_GT(Measure(middle - end, middle + end, volume).distance, stance.radius - 0.01f) << round << " " << frame;
      }
    }
    const int framesInAir = motor.framesInAir;
    Steps(20, 1 / rate);
    // Whoever hangs or trembles in a corner would lose the ground again in these 20 frames.
    EXPECT_EQ(motor.framesInAir, framesInAir) << "at rest in round " << round;
    DestroyNow(Ref(motor.object));
    DestroyNow(Ref(heap));
  }
}

GAME_TEST(Character, RunsOverHillsOfAMeshWithoutLeavingTheGround) {
  constexpr int side = 40;
  Mesh& hills = Resources::Create<Mesh>();
  Random random(4);
  for (int x = 0; x < side; ++x)
    for (int z = 0; z < side; ++z)
      hills.vertices.push_back({x - 20.0f, 0.5f * std::sin(x * 0.7f) + random.Range(0.0f, 0.2f), z - 20.0f});
  // Vertex i lies at x = i / 40 and z = i % 40, so i + 1 is its neighbour along z and i + side
  // along x. The last row and column begin no square: 39 would be joined to 40, at the opposite
  // edge. Both triangles of a square run the same way round and so face the same side.
  for (int i = 0; i < side * (side - 1); ++i)
    if (i % side != side - 1)
      for (int corner : {i, i + 1, i + side, i + 1, i + side + 1, i + side}) hills.triangles.push_back(corner);
  PlaceObject("hills", {}).Add<MeshCollider>().SetMesh(hills);
  for (const float rate : rates) {
    // The ray from above finds the surface, so that the character starts on it and the first frame
    // does not count as in the air.
    Motor& motor = Character(Physics::CastRay({0.3f, 9, 0.3f}, {0, -1, 0}).point);
    for (int i = 0; i < 10; ++i) {
      motor.speed = RandomSpeed(random);
      Pass(0.5f, 1 / rate);
    }
    EXPECT_EQ(motor.framesInAir, 0) << rate;
    DestroyNow(Ref(motor.object));
  }
}
