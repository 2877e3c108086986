#pragma once

#include "engine/text/Enums.h"

/// What a street enemy is doing.
NAMED_ENUM(EnemyState, Aggressive = 0, Passive = 1, Chasing = 2, Escaping = 3, Suspicious = 4, Shocked = 5);

/// His character.
NAMED_ENUM(BehaviorModel, Aggressive = 0, Passive = 1, Civilian = 2, Police = 3);

/// The group that he belongs to.
NAMED_ENUM(EnemyType, Fireman = 0, Casual = 1, Beach = 2, Thugs = 3, SportsMen = 4, Italian = 5, Yakuza = 6,
           Latinos = 7, Army = 8, Pirate = 9, Zombie = 10);
