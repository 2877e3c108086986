#include "combatants/movement/ThirdPersonController.h"
#include "controls/buttons/ButtonRun.h"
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
  button.OnPress(true);
  EXPECT_FALSE(motor.isRunning) << "nobody begins to run there";
  Steps(1);
  motor.jumping = false;
  Steps(1);
  EXPECT_TRUE(motor.isRunning) << "but once he has landed";
  button.object.SetActive(false);
  EXPECT_FALSE(motor.isRunning);
}
