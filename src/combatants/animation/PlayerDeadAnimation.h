#pragma once

#include "engine/text/Enums.h"

/// How a character falls.
NAMED_ENUM(PlayerDeadAnimation, Normal = 0, HeadShot = 1, Fire = 2, Freezing = 3, Toxic = 4);
