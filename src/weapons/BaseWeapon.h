#pragma once

#include "catalogue/WeaponTypes.h"
#include "net/SynchronizedGameObject.h"
#include "weapons/PropertiesType.h"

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
  bool IsReloading() const { return false; }
  bool NoAmmo() const { return false; }
};
