#pragma once

#include "engine/text/Enums.h"

/// What a shot hits, or a foot steps on.
NAMED_ENUM(TypeSurface, None = 0, Rock = 1, Ground = 2, Tree = 3, Metal = 4, Water = 5, Sand = 6, Grass = 7, Wood = 8);
