#pragma once

#include "engine/text/Enums.h"

/// What hurts. Armour is no help against Explosive, Fire, Special and Poisoning.
NAMED_ENUM(DamageType, Non = 0, Kick = 1, Kinetic = 2, Explosive = 3, Fire = 4, Electric = 5, Freaze = 6, Potion = 7,
           Energy = 8, Special = 9, Poisoning = 10);
