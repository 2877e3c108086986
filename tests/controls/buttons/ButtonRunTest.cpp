/*
 * Presses the run button, by direct calls in the first test and by a finger in the second, and
 * reads from the player's controller whether he runs. A match has to be joined first, as the
 * controller comes from there.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "controls/buttons/ButtonRun.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "support/Interface.h"
#include "support/TestMatch.h"

GAME_TEST(ButtonRun, LetsGoInTheAirAndWhenItIsHidden) {
  OpenMatch();
  ThirdPersonController& motor = *JoinMatch().tController;
  Steps(2);
  ButtonRun& button = SceneObject::Create("run").Add<ButtonRun>();
  button.OnPress(true);
  EXPECT_TRUE(motor.isRunning);
  motor.jumping = true;
  button.OnPress(false);
  EXPECT_FALSE(motor.isRunning);
  // This press has no effect yet but is remembered: no other call comes before he lands and runs.
  button.OnPress(true);
  EXPECT_FALSE(motor.isRunning) << "nobody begins to run there";
  Steps(1);
  motor.jumping = false;
  Steps(1);
  EXPECT_TRUE(motor.isRunning) << "but once he has landed";
  button.object.SetActive(false);
  EXPECT_FALSE(motor.isRunning);
}

GAME_TEST(ButtonRun, TheThumbThatWalksHimSlidesOntoItAndAKeyOfALargeStickDoesNot) {
  OpenMatch();
  const ThirdPersonController& motor = *JoinMatch().tController;
  Interface ui;
  SceneObject& walk = ui.Add("walk", {0, 0}).object;
  // Kept inactive while it is put together, so the stick first runs with its thumb and collider
  // set.
  walk.SetActive(false);
  ParaboloidJoystickUI& stick = walk.Add<ParaboloidJoystickUI>();
  stick.target = SceneObject::Create("thumb", &walk);
  stick._touchDetectionCollider = walk.Find<BoxCollider>();
  walk.SetActive(true);
  const Vector2 above{0, 120};
  ui.Add("run", above).object.Add<ButtonRun>();
  Steps(2);

  ui.Press({0, 0});
  ui.Move(above);
  EXPECT_TRUE(motor.isRunning);
  ui.Lift(above);
  EXPECT_FALSE(motor.isRunning);

  // The key moves the stick to the very spot where the button lies, as the thumb did before, yet
  // must not start a run.
  SceneObject::Create("keys").Add<KeyFingers>().keys = {{"W", walk, above, 0, HeldKey::Moves}};
  Input::FeedKey("W", true);
  Steps(4);
  EXPECT_FALSE(motor.isRunning);
}
