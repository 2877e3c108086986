#pragma once

#include "match/deathmatch/DeathmatchGameMode.h"

/// The rules of the mech battle.
// STAND-IN: it adds nothing to its base
class MechdropV2GameMode : public DeathmatchGameMode {};
