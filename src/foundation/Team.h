#pragma once

#include "engine/text/Enums.h"

/// The sides of a match.
NAMED_ENUM(Team, None = 0, One = 1, Two = 2);
