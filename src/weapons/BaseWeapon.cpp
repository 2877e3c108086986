#include "weapons/BaseWeapon.h"

#include "engine/core/Describe.h"

DESCRIBE(BaseWeapon, SynchronizedGameObject) { field("name", &BaseWeapon::name); }
