#pragma once

#include <string>
#include <vector>

#include "combatants/health/Mortal.h"
#include "inventory/chests/PVPChestConfig.h"

class BaseWeapon;
class GrenadeWeapon;

/// The local player has drawn what the course teaches shooting with.
bool HoldsRifleOfTheCourse();

/// A place to be reached. Its children mark it, until it is.
class TutorialCheckpoint : public Component {
 public:
  bool isActive = false;       // reached
  bool needEventExit = false;  // and no longer, once he leaves
  bool triggerCar = false;     // a vehicle reaches it too

  void VklCheckPoint() { ShowMarkers(true); }
  void OtklCheckPoint() { ShowMarkers(false); }

  void OnTriggerEnter(Collider& visitor) override;
  void OnTriggerExit(Collider& visitor) override;

 private:
  void ShowMarkers(bool areShown);
  bool Concerns(const Collider& visitor) const;
};

/// What bounds the player while he walks, and while he drives.
class TutorialCollider : public Component {
 public:
  enum class TypeCollider { Start = 0, Car = 1 };

  static thread_local Ref<TutorialCollider> instance;

  Ref<SceneObject> colStart, colCar;
  TypeCollider curCollider = TypeCollider::Start;

  void Wake() override { instance = this; }
  void Update() override;
};

/// Arms the player for the course, and sees to it that he never runs out of rounds and grenades.
class TutorialAmmoManager : public Component {
 public:
  std::vector<ItemNameAndCount> loadout;

  void OnEnable() override;
  void OnDisable() override;
  void OnChangeWeapon(const Ref<BaseWeapon>& weapon);
  void OnWeaponReload(float seconds);
  void OnUseGrenade(GrenadeWeapon& grenade);

 private:
  void OnRespawn();
  void HandOutLoadout();

  Ref<BaseWeapon> currentWeapon;
  bool _isArmed = false;
};

/// Tells when he dies. The course now sends enemies from the streets, who fight back.
class TutorialMob : public Mortal {
 public:
  Event<> OnDead;

  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
};

/// Asks how he wants to fire: an earlier form of the first match's window for that.
class TutorialSelectShoot : public Component {
 public:
  void SelectSimpleShoot() { Select(false); }
  void SelectAutoFire() { Select(true); }

 private:
  void Select(bool firesByItself);
};
