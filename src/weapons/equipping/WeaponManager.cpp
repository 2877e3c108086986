#include "weapons/equipping/WeaponManager.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponManager, Component) { field("_equipWeapon", &WeaponManager::_equipWeapon); }

void WeaponManager::SetVisibleWeapon(bool isShown) {
  if (_equipWeapon) _equipWeapon->object.SetActive(isShown);
}
