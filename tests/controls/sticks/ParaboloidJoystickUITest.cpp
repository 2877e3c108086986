/*
 * Checks the walking stick: how far the thumb follows the finger, when a sprint begins and what
 * ends it, and which finger counts. Push holds a finger in place until the thumb has caught up;
 * tests then read the thumb's place, the stick's position and InSprint. The thumb is only the
 * picture and moves gradually, while position is what the character walks by and falls to zero at
 * once. The type of game decides whether a long push may become a sprint, so the tests of that set
 * it first.
 */
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"
#include "support/GameTest.h"
#include "support/Interface.h"
#include "support/TestMatch.h"

namespace {

/// A stick in the screen's centre, with a ring of 87.
struct Stick : Interface {
  ParaboloidJoystickUI& stick = AddStick();

  ParaboloidJoystickUI& AddStick() {
    SceneObject& object = Add("stick", {}, 500, 700).object;
    // Inactive while the thumb and the collider are assigned, so that the stick wakes with both in
    // place.
    object.SetActive(false);
    ParaboloidJoystickUI& stick = object.Add<ParaboloidJoystickUI>();
    stick.target = SceneObject::Create("thumb", &object);
    stick._touchDetectionCollider = object.Find<BoxCollider>();
    object.SetActive(true);
    Steps(1);
    return stick;
  }
  /// The finger stays there until the thumb has arrived.
  void Push(Vector2 place, int finger = 0) {
    Press({}, finger);
    Move({1, 1}, finger);
    Move(place, finger);
    Steps(120);
  }
  Vector2 Thumb() const { return {stick.target->LocalPosition().x, stick.target->LocalPosition().y}; }
};

void PlayIn(TypeGame type) { SceneObject::Create("match").Add<GameController>().curTypeGame = type; }

GAME_TEST(Joystick, HoldsTheThumbInTheRingAndLetsItGoHome) {
  Stick s;
  PlayIn(TypeGame::deathmath);
  s.Push({0, 300});
  EXPECT_NEAR(s.Thumb().y, 87, 0.1f);
  EXPECT_NEAR(s.stick.distance, 1, 0.01f);
  // Even a long hold beyond the ring starts no sprint in this type of game.
  Steps(300);
  EXPECT_FALSE(s.stick.InSprint());

  s.Lift({0, 300});
  EXPECT_EQ(s.stick.position, Vector2{}) << "the character stops at once";
  Steps(200);
  EXPECT_LT(s.Thumb().Length(), 0.02f);
}

GAME_TEST(Joystick, SprintsFromBeyondTheRingUntilItIsStopped) {
  Stick s;
  PlayIn(TypeGame::Brawlfields);
  std::vector<bool> heard;
  // Records each change that is reported. One sprint has to give true and then false, with no
  // repeats while it lasts.
  s.stick.onChangeSprintStatus.Add(s.stick, [&](bool isSprinting) { heard.push_back(isSprinting); });

  s.Push({0, 340});
  EXPECT_NEAR(s.Thumb().y, 200, 0.1f) << "the parabola's top";
  EXPECT_FALSE(s.stick.InSprint());
  // The 120 steps in Push were not enough for a sprint; it takes a longer hold beyond the ring.
  Steps(120);
  EXPECT_TRUE(s.stick.InSprint());
  s.Lift({0, 340});
  Steps(60);
  EXPECT_TRUE(s.stick.InSprint()) << "also without the finger";
  // The thumb stands at 200 with a ring of 87, and 200 / 87 is about 2.3, so the position is not
  // cut to 1 in a sprint.
  EXPECT_GT(s.stick.position.y, 2);

  s.stick.object.SetActive(false);
  // Called while the object is inactive, so stopping must not depend on the stick's own update.
  s.stick.StopSprint();
  EXPECT_EQ(s.stick.position, Vector2{}) << "also while the stick is hidden";
  s.stick.object.SetActive(true);
  Steps(1);
  EXPECT_EQ(heard, (std::vector{true, false}));

  s.Push({200, -200});
  EXPECT_NEAR(s.Thumb().Length(), 87, 0.1f) << "sideways and down the ring holds";
}

GAME_TEST(Joystick, FollowsTheFingerThatPressedItAndNotAnotherOfThatFrame) {
  Stick s;
  PlayIn(TypeGame::deathmath);
  // Spans y from 360 to 380, just above the stick, whose area ends at 350.
  s.Add("run", {0, 370}, 100, 20);
  const auto feed = [&](int finger, TouchPhase phase, Vector2 place) {
    Input::FeedTouch(finger, phase, s.Pixel(place));
  };
  // Finger 0 begins first but on the other widget. A stick that took the first touch of the frame
  // would follow the wrong finger.
  feed(0, TouchPhase::Began, {0, 370});
  feed(1, TouchPhase::Began, {0, 60});
  Steps(5);
  EXPECT_GT(s.stick.position.y, 0.5f);
  feed(1, TouchPhase::Ended, {0, 60});
  Steps(1);
  EXPECT_EQ(s.stick.position, Vector2{}) << "though the other finger runs on";
}

GAME_TEST(Joystick, TheDeadSprintNoMore) {
  settings::SetOfflineMode(true);
  Stick s;
  s.stick.object.Add<WalkWindow>().joystickWalk = s.stick;
  OpenMatch(TypeGame::TestScene);
  PlayerBehavior& me = JoinMatch();
  s.Push({0, 340});
  Steps(120);
  s.Lift({0, 340});
  ASSERT_TRUE(s.stick.InSprint());
  me.Kill(Mortal::NoKiller, "", Vector3::Zero, false, "", {});
  // No step runs after Kill, so the sprint has to end within that call.
  EXPECT_FALSE(s.stick.InSprint());
  EXPECT_EQ(s.stick.position, Vector2{});
}

GAME_TEST(Joystick, ASecondFingerLeavesNoDrift) {
  Stick s;
  s.Push({50, 0});
  // The second finger presses on the opposite side and leaves again. The first one is still down,
  // so the thumb has to return to 50.
  s.Press({-50, 0}, 1);
  s.Lift({-50, 0}, 1);
  Steps(60);
  EXPECT_TRUE(s.stick.isPressed());
  EXPECT_NEAR(s.Thumb().x, 50, 1);
  s.Lift({50, 0});
  EXPECT_FALSE(s.stick.isPressed());
  EXPECT_EQ(s.stick.position, Vector2{});
}

}  // namespace
