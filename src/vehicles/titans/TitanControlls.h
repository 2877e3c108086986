#pragma once

#include "engine/core/Component.h"

class ClickCallback;
class Label;
class ReloadingUI;
class Sprite;
class TitanBehavior;

/// The buttons and gauges of a mech's pilot, on the window of vehicles.
// STAND-IN: the buttons do nothing, and no gauge moves
class TitanControlls : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<TitanControlls> instance;

  Ref<ClickCallback> shootMainWeaponsButton, shootAdditionalWeaponsButton, shootAllWeaponsButton, useJetpack;
  Ref<ReloadingUI> mainWeaponsReloadingUI, additionalWeaponsReloadingUI;
  Ref<Sprite> jetpackFuel, mainWeaponAmmoBar, additionalWeaponAmmoBar;
  Ref<Label> mainWeaponAmmoTime, additionalWeaponAmmoTime;
  Ref<Sprite> aimSprite;
  Ref<SceneObject> mainWeaponsButton, additionalWeaponsButton;
  Ref<SceneObject> mainWeaponsButtonInactive, additionalWeaponsButtonInactive;  // in their place without a target

  /// For that one, until the panel is switched off.
  void StartControlls(TitanBehavior& titan);
  void StopControlls();
  void StartReloadMainAmmo(float reloadTime);
  void StartReloadAdditionalAmmo(float reloadTime);
  void StopReloadAnimation();

  void Wake() override { instance = this; }
};
