#include "weapons/explosives/GrenadeWeapon.h"

#include "engine/core/content/Describe.h"

DESCRIBE(GrenadeWeapon, BaseWeapon) {}
