#pragma once

#include "catalogue/products/WeaponTypes.h"
#include "net/sync/SynchronizedGameObject.h"
#include "weapons/firing/PropertiesType.h"

class ItemWeapon;

/// A weapon in somebody's hands or on a vehicle.
// STAND-IN: weapons neither fire nor reload
class BaseWeapon : public SynchronizedGameObject {
 public:
  std::string name;  // its product's
  WeaponType weaponType = WeaponType::LongRange;
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  Ref<SceneObject> pointForShoot;  // the muzzle

  bool inOpticalAIM = false;  // he looks through its sight
  bool lastStart = false;     // the last pull of the trigger fired
  bool isCooldownGrenade = false;

  MechanickType mechanicType = MechanickType::Auto;
  float TimeBetweenShots = 0;
  float maxDistance = 100;
  float impulseForce = 10;       // on a ragdoll
  Ref<::ItemWeapon> ItemWeapon;  // what it is in the inventory

  /// What the stance of the one who holds it changes.
  float GetPlayerStateProperties([[maybe_unused]] PropertiesType propertiesType) const { return 0; }
  float ReloadTime() const { return 1; }
  int MaxChargerAmmo() const { return 0; }
  bool HaveSight() const { return false; }
  bool IsReloading() const { return false; }
  void Reload() {}
  bool NoAmmo() const { return false; }
};
