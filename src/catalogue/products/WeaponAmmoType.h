#pragma once

#include "engine/text/Enums.h"

/// What a weapon fires, and what a box of ammunition holds. Melee weapons need none.
NAMED_ENUM(WeaponAmmoType, none = 0, pistol = 1, rifle = 2, shotgun = 3, sniperRifle = 4, allAmmo = 5);
