#pragma once

#include "engine/core/Component.h"
#include "hud/windows/BaseWindow.h"

class AimsController;
class ButOpticalAim;
class ButtonRecharge;
class ButtonShoot;
class JetpackFuelBehavior;
class ObserverButton;
class OpticalAimHUD;
class ParaboloidJoystickUI;
class Tween;
class WeaponStrengthIndicator;
class Widget;

/// The controls of a character on foot, and what flashes over the screen when he is hurt. The pieces of other
/// subsystems fill in their controls, and drive them.
class WalkWindow : public BaseWindow {
 public:
  static thread_local Ref<WalkWindow> instance;

  // --- Moving ---
  Ref<ParaboloidJoystickUI> joystickWalk;
  Ref<SceneObject> panelJoystick;
  Ref<SceneObject> jumpButton, jetpackButton;  // one of the two is shown
  Ref<SceneObject> buttonCrouch, buttonLieDown, buttonRun;
  Ref<ObserverButton> observerButton;
  Ref<JetpackFuelBehavior> fuelJetpack;
  Ref<SceneObject> butOpenDoor, butZipLine;

  // --- Fighting ---
  Ref<ButtonShoot> butShoot, butShootLeft;
  Ref<ButtonRecharge> butRecharge;
  Ref<SceneObject> butChangeShootingType, butDetonator;
  Ref<ButOpticalAim> butAim;
  Ref<Component> butGrenade;
  Ref<AimsController> aimsController;
  Ref<Widget> AimsControllerWidget;
  float inactiveAimsAlpha = 0.1f;              // of that, while he cannot shoot
  Ref<OpticalAimHUD> opticalAimHUD;            // nothing reads this yet
  Ref<WeaponStrengthIndicator> weaponStrange;  // nothing reads this yet

  // --- Things ---
  Ref<SceneObject> leftInterfaceWalk;  // holds the slot selector, unless he drives
  Ref<SceneObject> slotSelector;
  Ref<Component> grenadeSlotSelector, consumableSlotSelector;
  Ref<SceneObject> parentForItemContainer;  // nothing reads this yet

  // --- Over the screen ---
  Ref<Widget> textDamage, textShock;

  void ActivateButRecharge(bool isActive);
  void RefreshButtons();
  void SwimmingStage(bool enable);
  /// Shooting and changes of the stance.
  void ShowActions(bool isShown);
  void ShowQuickSlots(bool areShown);

  void animDamage();
  /// Pulses until it is stopped.
  void animShock();
  void stopAnimShock();
  void HideTextureDamage();

  void Wake() override { instance = this; }
  void OnPreShow(const Value&) override { ResetJoystick(); }
  void OnHide() override { ResetJoystick(); }

 private:
  void ResetJoystick();
  Tween& Fade(Widget& overlay, float alpha, float seconds);
  void PulseShock(bool rises);
};
