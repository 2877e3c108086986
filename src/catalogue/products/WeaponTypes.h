#pragma once

#include "engine/text/Enums.h"

/// What a hit came from.
NAMED_ENUM(WeaponType, LongRange = 0, ShortRange = 1, Bomb = 2, VehicleGun = 3, Car = 4, Bike = 5, Boat = 6, Tank = 7,
           Helicopter = 8, Non = 9);

/// The kind of a weapon that a character carries; it decides which slot the weapon goes to.
NAMED_ENUM(WeaponTypeSpecific, Non = 0, Rifles = 1, Shotguns = 2, SniperRifles = 3, Pistols = 4, Melee = 5,
           Grenades = 6);
