#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the tank battle.
// STAND-IN: it adds nothing to its base
class TanksGameMode : public TeamGameMode {};
