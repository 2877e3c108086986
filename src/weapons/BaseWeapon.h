#pragma once

#include "catalogue/WeaponTypes.h"
#include "net/SynchronizedGameObject.h"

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

  bool IsReloading() const { return false; }
  bool NoAmmo() const { return false; }
};
