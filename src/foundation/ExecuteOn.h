#pragma once

#include "engine/text/Enums.h"

/// When a component acts by itself, as bits.
NAMED_ENUM(ExecuteOn, Never = 0, Awake = 1, Enable = 2, Start = 4, Update = 8);
FLAG_OPERATORS(ExecuteOn);
