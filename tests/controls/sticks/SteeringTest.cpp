/*
 * Checks that the stick and the arrow buttons write the right steering into BasicInput, whose
 * values are static and shared by all controls. Touches go in through Interface, and the values
 * are read straight after the press, move or lift.
 */
#include "controls/sticks/JoystickButtonController.h"
#include "controls/sticks/JoystickCarControll.h"
#include "controls/sticks/UIJoystick.h"
#include "support/GameTest.h"
#include "support/Interface.h"
#include "vehicles/cars/BasicInput.h"

GAME_TEST(Steering, TheStickSteersByACurveAndTurnsOnlyTanksOnTheSpot) {
  Interface screen;
  SceneObject& object = screen.Add("stick", {}, 300, 300).object;
  UIJoystick& stick = object.Add<UIJoystick>();
  stick.target = SceneObject::Create("thumb", &object);
  stick.radius = 100;
  object.Add<JoystickCarControll>();
  Steps(1);
  // Gas is the length of the push over the radius of 100: (-50, -20) is 53.9 long and gives 0.54,
  // though it points slightly down. Steering grows more slowly at first, with 0.24 at half the way
  // and 0.89 at 0.95. Straight down brakes.
  const struct {
    Vector2 finger;
    float steer, turn, gas, brake;
  } cases[] = {{{9, 140}, 0, 0, 1, 0},
               {{-50, 1}, -0.24f, 0, 0.5f, 0},
               {{0, -60}, 0, 0, 0, 0.6f},
               {{-50, -20}, -0.24f, 0, 0.54f, 0},
               {{95, 20}, 0.89f, 0, 0.97f, 0}};
  for (const auto& push : cases) {
    screen.Press(push.finger);
    EXPECT_NEAR(BasicInput::LeftRight, push.steer, 0.01f);
    EXPECT_EQ(BasicInput::tankTurn, push.turn);
    EXPECT_NEAR(BasicInput::Forward, push.gas, 0.01f);
    EXPECT_NEAR(BasicInput::Back, push.brake, 0.01f);
    // The values outlive the touch unless the stick clears them, and a leftover would spoil the
    // next case.
    screen.Lift(push.finger);
    EXPECT_EQ(BasicInput::Forward + BasicInput::Back + BasicInput::LeftRight + BasicInput::tankTurn, 0);
  }
}

GAME_TEST(Steering, AFingerSlidesFromOneArrowToTheOtherAndASecondOneTakesOver) {
  using enum JoystickButtonController::buttonDirection;
  constexpr Vector2 left{-60, 0}, right{60, 0};
  Interface screen;
  screen.Add("left", left).object.Add<JoystickButtonController>().butDirection = Left;
  screen.Add("right", right).object.Add<JoystickButtonController>().butDirection = Right;
  Steps(1);
  screen.Press(left);
  EXPECT_EQ(BasicInput::LeftRight, -1);
  screen.Move(right);
  EXPECT_EQ(BasicInput::LeftRight, 1);
  screen.Lift(right);
  EXPECT_EQ(BasicInput::LeftRight, 0);

  screen.Press(left);
  screen.Press(right, 1);
  // The older finger's lift must not reset the direction that the newer one holds.
  screen.Lift(left);
  EXPECT_EQ(BasicInput::LeftRight, 1);
}
