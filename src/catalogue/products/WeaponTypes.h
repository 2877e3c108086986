#pragma once

#include "engine/text/Enums.h"

/// What a hit came from.
NAMED_ENUM(WeaponType, LongRange = 0, ShortRange = 1, Bomb = 2, VehicleGun = 3, Car = 4, Bike = 5, Boat = 6, Tank = 7,
           Helicopter = 8, Non = 9);

/// The kind of a weapon that a character carries; it decides which slot the weapon goes to.
NAMED_ENUM(WeaponTypeSpecific, Non = 0, Rifles = 1, Shotguns = 2, SniperRifles = 3, Pistols = 4, Melee = 5,
           Grenades = 6);

/// What the shop calls a weapon's way of shooting.
NAMED_ENUM(ShotType, Single = 0, Automatic = 1, Area = 2, Sniper = 3, Spread = 4);

/// What holding the trigger does.
NAMED_ENUM(MechanickType, Auto = 0, HalfAuto = 1, Charging = 2);

/// Which crosshair a weapon has.
NAMED_ENUM(AimTypes, Pistol = 0, Rifle = 1, Shotgun = 2, Mele = 3, Grenade = 4);

/// Whether the player looks through the sight.
NAMED_ENUM(TypeShooting, None = 0, Normal = 1, Aim = 2);
