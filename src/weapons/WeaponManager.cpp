/*
 * Describes the held weapon as a field and switches its object on or off; empty hands are skipped.
 */
#include "weapons/WeaponManager.h"

#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"
#include "weapons/BaseWeapon.h"

DESCRIBE(WeaponManager, Component) { field("_equipWeapon", &WeaponManager::_equipWeapon); }

void WeaponManager::SetVisibleWeapon(bool isShown) {
  if (_equipWeapon) _equipWeapon->object.SetActive(isShown);
}
