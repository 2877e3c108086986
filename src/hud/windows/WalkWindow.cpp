#include "hud/windows/WalkWindow.h"

#include "controls/aiming/ButtonRecharge.h"
#include "controls/aiming/ButtonShoot.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "weapons/aiming/OpticalAimHUD.h"

DESCRIBE(WalkWindow, Component) {
  field("joystickWalk", &WalkWindow::joystickWalk).Required();
  field("opticalAimHUD", &WalkWindow::opticalAimHUD);
  field("butShoot", &WalkWindow::butShoot);
  field("butShootLeft", &WalkWindow::butShootLeft);
  field("butRecharge", &WalkWindow::butRecharge);
  field("observerButton", &WalkWindow::observerButton);
  field("jumpButton", &WalkWindow::jumpButton);
  field("jetpackButton", &WalkWindow::jetpackButton);
  field("buttonCrouch", &WalkWindow::buttonCrouch);
  field("buttonLieDown", &WalkWindow::buttonLieDown);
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
