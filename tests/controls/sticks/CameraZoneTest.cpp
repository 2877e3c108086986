/*
 * Checks how CameraZone turns touches and mouse movement into mouseDelta, the amount by which the
 * camera turns in a frame. The tests feed fingers through Interface or Input, let a step pass and
 * read mouseDelta or pointerDown. The walking stick matters too: while it points against the last
 * drag, the turn glides on for a few frames, so several tests write its position by hand.
 */
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"
#include "support/GameTest.h"
#include "support/Interface.h"
#include "support/TestMatch.h"

namespace {

struct View : Interface {
  CameraZone& zone = Add("zone", {200, 0}, 800, 700).object.Add<CameraZone>();
  ParaboloidJoystickUI& stick = AddStick();

  ParaboloidJoystickUI& AddStick() {
    SceneObject& object = SceneObject::Create("walk", &root.object);
    // Kept inactive until the window knows its stick and the stick its thumb, so that both wake
    // fully set up.
    object.SetActive(false);
    WalkWindow& window = object.Add<WalkWindow>();
    ParaboloidJoystickUI& stick = object.Add<ParaboloidJoystickUI>();
    window.joystickWalk = stick;
    stick.target = SceneObject::Create("thumb", &object);
    object.SetActive(true);
    // Switched off so that the position written by a test stays as it is.
    stick.SetEnabled(false);
    Steps(1);
    return stick;
  }
  /// What the finger's next movement turns the camera by; positions in widget units.
  float Drag(float x) {
    Move({x, 0});
    return zone.mouseDelta.x;
  }
};

GAME_TEST(CameraZone, SpreadsTheFirstMovementOverTheTimeSinceThePress) {
  View view;
  view.Press({200, 0});
  Steps(3);
  EXPECT_EQ(view.zone.mouseDelta, Vector2{});
  const float pixels = view.Pixel({250, 0}).x - view.Pixel({200, 0}).x;
  EXPECT_NEAR(view.Drag(250), pixels / 5, 0.1f);
  // Both movements are 50 units long, but the first, after the wait, counts for a fifth and this
  // one in full.
  EXPECT_NEAR(view.Drag(300), pixels, 0.1f);
  view.Lift({300, 0});
  EXPECT_EQ(view.zone.mouseDelta, Vector2{});
}

GAME_TEST(CameraZone, GlidesOnWhileThePlayerWalksTheOtherWayAndTakesItBack) {
  View view;
  view.Press({200, 0});
  // Uses up the first movement, which is spread over time, so that step below is a full one of 40
  // units.
  view.Drag(210);
  const float step = view.Drag(250);
  view.stick.position = {-1, 0};
  Steps(1);
  EXPECT_NEAR(view.zone.mouseDelta.x, step / 2, 0.1f);
  Steps(1);
  EXPECT_NEAR(view.zone.mouseDelta.x, step / 4, 0.1f);
  // The glide has already turned by 1/2 + 1/4 of a step. The finger now moves a full step, and
  // only the missing quarter is added.
  EXPECT_NEAR(view.Drag(290), step - step * 0.75f, 0.1f);

  view.stick.position = {1, 0};
  Steps(1);
  EXPECT_EQ(view.zone.mouseDelta, Vector2{}) << "the same way";
  view.Drag(330);
  view.stick.position = {-1, 0};
  // The glide halves from frame to frame, and has to be exactly zero by the fourth instead of
  // shrinking endlessly.
  Steps(4);
  EXPECT_EQ(view.zone.mouseDelta, Vector2{}) << "not for ever";
}

GAME_TEST(CameraZone, ALongFrameLosesNothingOfADragAndGlidesNoFarther) {
  View view;
  view.Press({200, 0});
  view.Drag(210);
  const Vector2 end = view.Pixel({300, 0});
  Input::FeedTouch(0, TouchPhase::Moved, end);
  // Movement and release arrive in the same frame, and the 90 units from 210 to 300 must still
  // count.
  Input::FeedTouch(0, TouchPhase::Ended, end);
  Steps(1, 0.3f);
  EXPECT_NEAR(view.zone.mouseDelta.x, end.x - view.Pixel({210, 0}).x, 0.1f);
  Steps(1);
  EXPECT_FALSE(view.zone.pointerDown);

  view.Press({200, 0});
  view.Drag(210);
  view.stick.position = {-1, 0};
  Input::FeedTouch(0, TouchPhase::Moved, end);
  Steps(1, 0.3f);
  const float step = view.zone.mouseDelta.x;
  Steps(1);
  // 0.3 s are 18 frames of a sixtieth, so a glide by speed starts near step / 36. Halving the long
  // frame's whole movement would give step / 2.
  EXPECT_LT(view.zone.mouseDelta.x, step / 20);
}

GAME_TEST(CameraZone, AFingerThatRestsWhileTimeStandsTurnsNothing) {
  View view;
  Clock::SetTimeScale(0);
  view.Press({200, 0});
  view.Drag(250);
  view.stick.position = {-1, 0};
  Steps(1);
  // Dividing by a frame time of zero would give an enormous or undefined value, and both fail this
  // comparison.
  EXPECT_LT(view.zone.mouseDelta.Length(), 100);
  Clock::SetTimeScale(1);
}

GAME_TEST(CameraZone, IsNotHeldOnceNobodyTouchesTheScreen) {
  View view;
  // The zone reaches from x = -200 to 600, so this finger does not touch it.
  const Vector2 elsewhere{-400, 0};
  view.Press(elsewhere);
  view.zone.OnPress(true);  // from a button
  Steps(1);
  EXPECT_TRUE(view.zone.pointerDown);
  view.Lift(elsewhere);  // the button is gone, and tells nothing
  EXPECT_FALSE(view.zone.pointerDown);
}

GAME_TEST(CameraZone, AVehiclesButtonTakesTheViewFromAFingerButNotFromTheMouse) {
  View view;
  Input::FeedMouse(true);
  view.Press({200, 0});
  view.Drag(210);
  view.zone.OnPress(false);
  Input::FeedMouseMovement({100, 0});
  Steps(1);
  EXPECT_FLOAT_EQ(view.zone.mouseDelta.x, 100 * Screen::Width() / 12500.0f) << "the same angle in every window";
  Steps(1);
  EXPECT_EQ(view.zone.mouseDelta, Vector2{}) << "it does not glide";
  Input::FeedMouse(false);
  // The same call that left the mouse turning above now ends the finger's turn.
  view.zone.OnPress(false);
  EXPECT_EQ(view.Drag(290), 0);
}

GAME_TEST(CameraZone, TheMouseTurnsTheViewAlsoAfterAFingerThatWasThereFirst) {
  View view;
  view.Press({200, 0});
  Input::FeedMouse(true);
  view.Lift({200, 0});
  Input::FeedMouseMovement({100, 0});
  Steps(1);
  EXPECT_GT(view.zone.mouseDelta.x, 0);
  Input::FeedMouse(false);
}

GAME_TEST(CameraZone, DeathEndsATurn) {
  settings::SetOfflineMode(true);
  View view;
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  view.Press({200, 0});
  view.Drag(210);
  EXPECT_GT(view.Drag(250), 0);
  // The finger is still down, so the death alone has to end the turn.
  me.Kill(Mortal::NoKiller, "", Vector3::Zero, false, "", {});
  Steps(1);
  EXPECT_EQ(view.zone.mouseDelta, Vector2{});
}

}  // namespace
