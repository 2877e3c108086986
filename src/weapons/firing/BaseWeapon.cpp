#include "weapons/firing/BaseWeapon.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(BaseWeapon, SynchronizedGameObject) {
  FIELD(name);
  FIELD(weaponType);
  FIELD(weaponTypeSpecific);
  FIELD(pointForShoot);
}
