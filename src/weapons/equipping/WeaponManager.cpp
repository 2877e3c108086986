#include "weapons/equipping/WeaponManager.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponManager, Component) { FIELD(_equipWeapon); }

void WeaponManager::SetVisibleWeapon(bool isShown) {
  if (_equipWeapon) _equipWeapon->object.SetActive(isShown);
}
