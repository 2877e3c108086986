#include "weapons/WeaponManager.h"

#include "engine/core/Describe.h"
#include "weapons/BaseWeapon.h"

DESCRIBE(WeaponManager, Component) { field("_equipWeapon", &WeaponManager::_equipWeapon); }
