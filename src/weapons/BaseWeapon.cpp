/*
 * Registers BaseWeapon with the fields that identify it and its muzzle; state such as inOpticalAIM
 * stays undescribed.
 */
#include "weapons/BaseWeapon.h"

#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"

DESCRIBE(BaseWeapon, SynchronizedGameObject) {
  field("name", &BaseWeapon::name);
  field("weaponType", &BaseWeapon::weaponType);
  field("weaponTypeSpecific", &BaseWeapon::weaponTypeSpecific);
  field("pointForShoot", &BaseWeapon::pointForShoot);
}
