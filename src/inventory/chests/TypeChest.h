#pragma once

#include "engine/text/Enums.h"

/// NONE holds what a player put down, LOW to HIGH are generated, a LOOTBOX is all that a dead player carried.
NAMED_ENUM(TypeChest, NONE = 0, LOW = 1, MID = 2, HIGH = 3, AIRDROP = 4, LOOTBOX = 5, PVPChest = 6,
           PreviewBetterWeapon = 7);

/// The look of a chest that refills.
NAMED_ENUM(PVPChestUIType, Common = 0, Legendary = 1, Clothes = 2);
