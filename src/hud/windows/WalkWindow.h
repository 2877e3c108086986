#pragma once

#include "hud/windows/BaseWindow.h"

class ButtonRecharge;
class ButtonShoot;
class ObserverButton;
class OpticalAimHUD;
class ParaboloidJoystickUI;

/// The controls of a character on foot.
// STAND-IN: only holds the controls, and hides some in the water and in the air
class WalkWindow : public BaseWindow {
 public:
  static thread_local Ref<WalkWindow> instance;

  Ref<ParaboloidJoystickUI> joystickWalk;
  Ref<OpticalAimHUD> opticalAimHUD;
  Ref<ButtonShoot> butShoot, butShootLeft;
  Ref<ButtonRecharge> butRecharge;
  Ref<ObserverButton> observerButton;
  Ref<SceneObject> jumpButton, jetpackButton;
  Ref<SceneObject> buttonCrouch, buttonLieDown;

  void Wake() override { instance = this; }
  void OnDisable() override;

  /// Who swims, falls or hangs under a parachute can neither shoot nor change his stance.
  void SwimmingStage(bool enable);
  void FallingStage(bool enable);
  bool inFalling = false;

 private:
  void ShowActions(bool isShown);
};
