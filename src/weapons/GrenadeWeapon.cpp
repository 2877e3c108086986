/*
 * Registers GrenadeWeapon on top of BaseWeapon, adding no described fields.
 */
#include "weapons/GrenadeWeapon.h"

#include "engine/core/Describe.h"

DESCRIBE(GrenadeWeapon, BaseWeapon) {}
