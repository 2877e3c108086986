#include "hud/windows/WalkWindow.h"

#include "controls/aiming/ButtonRecharge.h"
#include "controls/aiming/ButtonShoot.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "weapons/aiming/OpticalAimHUD.h"

DESCRIBE(WalkWindow, BaseWindow) {
  FIELD(joystickWalk).Required();
  FIELD(opticalAimHUD);
  FIELD(butShoot);
  FIELD(butShootLeft);
  FIELD(butRecharge);
  FIELD(observerButton);
  FIELD(jumpButton);
  FIELD(jetpackButton);
  FIELD(buttonCrouch);
  FIELD(buttonLieDown);
}

thread_local Ref<WalkWindow> WalkWindow::instance;

void WalkWindow::OnDisable() {
  if (joystickWalk && !joystickWalk->InSprint()) joystickWalk->position = {};
}

void WalkWindow::SwimmingStage(bool enable) { ShowActions(!enable); }

void WalkWindow::FallingStage(bool enable) {
  inFalling = enable;
  ShowActions(!enable);
}

void WalkWindow::ShowActions(bool isShown) {
  if (butShoot) butShoot->object.SetActive(isShown);
  if (butShootLeft) butShootLeft->object.SetActive(isShown);
  for (const Ref<SceneObject>& button : {jumpButton, buttonCrouch, buttonLieDown})
    if (button) button->SetActive(isShown);
}
