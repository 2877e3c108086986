#pragma once

#include "catalogue/products/WeaponAmmoType.h"
#include "engine/text/Enums.h"

/// What products and the items made of them share. Numbers and names are stored and sent.

NAMED_ENUM(ItemType, none = 0, melee = 1, pistol = 2, rifle = 3, helmet = 4, armor = 5, pants = 6, boots = 7,
           consumable = 8, backBag = 9, ammo = 10, weaponUpgrade = 11, consumableCooldown = 12, grenade = 13,
           sniperRifle = 14, shotgun = 15, clothesBoby = 16, clothesLeg = 17, clothesFoot = 18, clothesHead = 19);

/// Where in an inventory an item lies. `stored` is the backpack, `environment` what lies around the player.
NAMED_ENUM(StorageType, none = 0, stored = 1, helmet = 2, armor = 3, pants = 4, boots = 5, firstWeapon = 6,
           secondWeapon = 7, thirdWeapon = 8, meleeWeapon = 9, consumable = 10, environment = 11, backBag = 12,
           fourthWeapon = 13, fifthWeapon = 14, clothesBody = 15, clothesLeg = 16, clothesFoot = 17, clothesHead = 18);

/// Where on a weapon an attachment sits.
NAMED_ENUM(WeaponUpgradeType, none = 0, sight = 1, magazine = 2, handle = 3, barrel = 4);

NAMED_ENUM(RareType, Common = 0, Uncommon = 1, Rare = 2, Epic = 3, Legendary = 4, Airdrop = 5, Unique = 6);

/// How a weapon fires; Default for one that leaves no choice.
NAMED_ENUM(ShootingType, Auto = 0, Single = 1, Default = 2);

/// What using a medkit or a boost does.
NAMED_ENUM(BuffEnum, none = 0, healpack = 1, boost = 2);

/// Where on his body a character carries what is not in his hands.
NAMED_ENUM(MountPoint, Non = 0, Back = 1, Belt = 2, LowerBack = 3);

/// On which kind of place an open loot chest lays an item out.
NAMED_ENUM(ChestPresetPoint, Non = 0, Big = 1, Small = 2);
