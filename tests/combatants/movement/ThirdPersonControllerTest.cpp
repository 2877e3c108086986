/*
 * Drives the motor with stick pushes of known length and checks where the character ends up, how
 * fast he goes, when he jumps and what a fall costs him. Speeds are mostly read off the distance
 * covered in one second. A jump is asked for by setting lastJumpButtonTime to the present, after
 * which the next pushes carry it out. A change of stance gets time to settle before anything is
 * measured.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "support/Walker.h"

namespace {

struct Course {
  Vector3 walked, jumped;  // where each half ended
  float highest = 0;
};

// Walks one fixed course at the given rate and then jumps on the move. The course has turns, a
// stop and half-pushed sticks, so that errors in gathering speed and braking would add up.
Course Run(int framesPerSecond) {
  Walker walker;
  Course course;
  const auto push = [&](Vector2 stick, int quarters) {
    // Counts whole frames: three quarters of a second are 108 frames at a rate of 144, but 22 at
    // 30, which is half a frame short. The comparison of places has to allow for that.
    for (int i = 0; i < quarters * framesPerSecond / 4; ++i) {
      walker.Push(stick, 1.0f / framesPerSecond, framesPerSecond);
      // Looked at once a frame, so at a low rate the true top of the jump can fall between two
      // looks. The test therefore grants the height a little more at other rates.
      course.highest = std::max(course.highest, walker.Place().y);
    }
  };
  push({0, 1}, 4);
  push({1, 0}, 2);
  push({-0.7f, -0.7f}, 3);
  push({}, 1);
  push({0.2f, 0.4f}, 3);
  course.walked = walker.Place();
  walker.motor.lastJumpButtonTime = Clock::GameTime();
  push({0.4f, 0.9f}, 4);
  course.jumped = walker.Place();
  return course;
}

}  // namespace

GAME_TEST(ThirdPersonController, GoesAndJumpsAsFarAtEveryFrameRate) {
  const Course usual = Run(60);
  EXPECT_GT(Distance(usual.walked, {}), 2);
  EXPECT_NEAR(usual.highest, 0.51f, 0.01f);
  for (const int rate : {20, 30, 144}) {
    Course course;
    // Each rate runs in a Client of its own, apart from the world in which the usual course was
    // walked.
    Client game;
    game.Run([&] { course = Run(rate); });
    EXPECT_LT(Distance(course.walked, usual.walked), 0.05f) << rate;
    EXPECT_LT(Distance(course.jumped, usual.jumped), 0.1f) << rate;  // he lands within a frame
    EXPECT_NEAR(course.highest, usual.highest, 0.015f) << rate;
  }
}

GAME_TEST(ThirdPersonController, StopsAtOnceAndStaysThere) {
  Walker walker;
  walker.Push({0, 1}, 1);
  const Vector3 place = walker.Place();
  // A full second at the walking speed of 5 would give 5 metres; about half a metre goes into
  // getting up to speed.
  EXPECT_NEAR(place.z, 4.5f, 0.3f);
  walker.Push({}, 1);
  EXPECT_LT(Distance(walker.Place(), place), 0.001f);
}

GAME_TEST(ThirdPersonController, WhoLiesCrawlsOntoAPavementButNotThroughAWall) {
  Walker walker;
  // The box begins at the given distance and rests on the ground, because its middle is moved by
  // half its depth and half its height.
  const auto add = [](float distance, float height) {
    SceneObject& box = SceneObject::Create("box");
    box.SetPosition({0, height / 2, distance + 1});
    box.Add<BoxCollider>().SetSize({4, height, 2});
  };
  add(1.5f, 0.1f);
  // Stands partly on the pavement, which reaches from 1.5 to 3.5 metres, so he has to be up there
  // before he meets the wall at 3.2.
  add(3.2f, 1);
  walker.motor.ChangeState(PlayerState::Liedown);
  walker.Push({}, 2);
  walker.Push({0, 1}, 5);
  EXPECT_NEAR(walker.Place().y, 0.1f, 0.03f);
  EXPECT_LT(walker.Place().z, 3.1f);
}

GAME_TEST(ThirdPersonController, NobodyRunsWhileHeCrouches) {
  Walker walker;
  walker.motor.isRunning = true;
  walker.Push({0, 1}, 1);
  const float ran = walker.Place().z;
  walker.Push({}, 0.2f);
  // isRunning stays set, so only the crouch can hold him back. The pause after it keeps the change
  // of stance out of the measured second.
  walker.motor.ChangeState(PlayerState::Crouch);
  walker.Push({}, 1);
  walker.Push({0, 1}, 1);
  EXPECT_GT(ran, 6);
  EXPECT_LT(walker.Place().z - ran, 2.1f);
}

GAME_TEST(ThirdPersonController, FallsHurtByTheirHeight) {
  Walker walker;
  walker.player.SetIsImmortal(false);
  SceneObject& sea = SceneObject::Create("sheet");
  sea.tag = "Water";
  // The sheet reaches from 0.3 below to 0.1 above the ground, and from 45 to 55 along x, so only
  // the fall at 50 ends in it.
  sea.SetPosition({50, -0.1f, 0});
  sea.SetLayer(GameLayers::Water);
  sea.Add<BoxCollider>().SetSize({10, 0.4f, 10});

  const struct {
    float x, height;
    int damage;
  } falls[] = {{0, 6.9f, 0}, {0, 10.3f, 10}, {0, 12.2f, 18}, {50, 12.4f, 4}};
  for (const auto& fall : falls) {
    // The damage is counted from full health, so what the last fall took has to be given back
    // first.
    walker.player.FullHealthAndArmor();
    walker.PutAt({fall.x, fall.height, 0});
    walker.Push({}, 2);
    EXPECT_EQ(walker.player.maxHealth() - walker.player.health(), fall.damage) << fall.height;
  }
}

GAME_TEST(ThirdPersonController, IsSlowedInWhateverStanceItTakes) {
  Walker walker;
  ThirdPersonController& motor = walker.motor;
  EXPECT_FLOAT_EQ(motor.WalkSpeed(), 5);
  motor.SlowSpeed(0.5f, 0.6f);
  // 0.6 is the share taken off: 5 becomes 2. If a second hit were added to the first, 0.8 would be
  // left.
  EXPECT_FLOAT_EQ(motor.WalkSpeed(), 2);
  motor.SlowSpeed(0.5f, 0.6f);
  EXPECT_FLOAT_EQ(motor.WalkSpeed(), 2) << "shots do not add up";
  motor.ChangeState(PlayerState::Liedown);
  walker.Push({}, 1);
  EXPECT_FLOAT_EQ(motor.WalkSpeed(), 0.5f);
}

GAME_TEST(ThirdPersonController, JumpsOnlyWhereItCan) {
  Walker walker;
  const auto jumps = [&] {
    walker.motor.lastJumpButtonTime = Clock::GameTime();
    walker.Push({}, 0.1f);
    // Clears the flag while reading it. Otherwise the jump reported by one call would still be
    // reported by the next, which asks while he is in the air.
    return std::exchange(walker.motor.jumping, false);
  };
  walker.player.canMove = false;
  EXPECT_FALSE(jumps());
  walker.player.canMove = true;
  walker.motor.needStopPlayer = true;
  EXPECT_FALSE(jumps());
  walker.motor.needStopPlayer = false;
  EXPECT_TRUE(jumps());
  EXPECT_FALSE(jumps()) << "in the air";
  walker.Push({}, 1);
  EXPECT_TRUE(jumps());
}

GAME_TEST(ThirdPersonController, KnocksItsHeadWithoutHangingThere) {
  Walker walker;
  SceneObject& ceiling = SceneObject::Create("ceiling");
  ceiling.SetPosition({0, 2.4f, 0});
  ceiling.Add<BoxCollider>();
  walker.motor.lastJumpButtonTime = Clock::GameTime();
  walker.Push({}, 0.25f);
  // A free jump rises about half a metre and would be near its top after this quarter of a second.
  // Here he has to be down again already, so the ceiling must end the rise and not merely stop him
  // below it.
  EXPECT_LT(walker.Place().y, 0.05f);
}
