#include "weapons/firing/BaseWeapon.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(BaseWeapon, SynchronizedGameObject) {
  field("name", &BaseWeapon::name);
  field("weaponType", &BaseWeapon::weaponType);
  field("weaponTypeSpecific", &BaseWeapon::weaponTypeSpecific);
  field("pointForShoot", &BaseWeapon::pointForShoot);
}
