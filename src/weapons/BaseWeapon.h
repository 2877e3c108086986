#pragma once

#include "catalogue/WeaponTypes.h"
#include "net/SynchronizedGameObject.h"
#include "weapons/PropertiesType.h"

class ItemWeapon;

/// A weapon in somebody's hands or on a vehicle.
class BaseWeapon : public SynchronizedGameObject {
 public:
  std::string name;  // its product's
  WeaponType weaponType = WeaponType::LongRange;
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  Ref<SceneObject> pointForShoot;  // the muzzle

  bool inOpticalAIM = false;  // he looks through its sight
  bool lastStart = false;     // the last pull of the trigger fired
  bool isCooldownGrenade = false;

  float TimeBetweenShots = 0;

  /// What the stance of the one who holds it changes.
  float GetPlayerStateProperties([[maybe_unused]] PropertiesType propertiesType) const { return 0; }
  Ref<::ItemWeapon> ItemWeapon;  // what it is in the inventory
  int MaxChargerAmmo() const { return 0; }
  bool HaveSight() const { return false; }
  bool IsReloading() const { return false; }
  void Reload() {}
  bool NoAmmo() const { return false; }
};
