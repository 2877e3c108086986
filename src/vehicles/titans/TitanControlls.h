#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class ClickCallback;
class Label;
class ReloadingUI;
class Sprite;
class TitanBehavior;

/// The buttons and gauges of a mech's pilot, on the window of vehicles.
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

  void Wake() override { instance = this; }
  void OnEnable() override;
  void OnDisable() override { StopControlls(); }
  void Update() override;

  /// For that one, until the panel is switched off.
  void StartControlls(TitanBehavior& titan);
  void StopControlls();

  // --- The buttons; each also turns the view while a finger drags on it ---
  void ShootMainWeapons(bool isDown);
  void ShootAdditionalWeapons(bool isDown);
  void ShootAllWeapons(bool isDown);
  void UseJetpack(bool isDown);

  // --- The gauges ---
  void StartReloadMainAmmo(float reloadTime);
  void StartReloadAdditionalAmmo(float reloadTime);
  void StopReloadAnimation();
  /// The aim flashes.
  void HitAnimation();

 private:
  /// What the panel shows of one group of weapons.
  struct Group {
    const Ref<ReloadingUI>& ring;
    const Ref<Label>& countdown;
    const Ref<Sprite>& ammo;
    const Ref<SceneObject>&button, &inactiveButton;
    RoutineHandle& reloading;
  };
  Group Main();
  Group Additional();

  void StartReload(const Group& group, float seconds);
  static void StopReload(const Group& group);
  static Routine CountDown(Ref<Label> label, float seconds);
  void ShowFuel();
  void ShowGroup(const Group& group, bool isEmpty, bool isHoming, float ammo, bool& trigger);
  static void TurnView(bool isDown);
  bool HasLockedTarget() const;

  Ref<TitanBehavior> _titan;
  RoutineHandle _mainReloading, _additionalReloading;
};
