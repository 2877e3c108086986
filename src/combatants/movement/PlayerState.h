#pragma once

#include "engine/text/Enums.h"

/// The stance of a character. Grabble is downed: it crawls and waits for a teammate to revive it.
NAMED_ENUM(PlayerState, Stand = 0, Crouch = 1, Liedown = 2, Grabble = 3, Swimming = 4, Stun = 5, InCar = 6);
