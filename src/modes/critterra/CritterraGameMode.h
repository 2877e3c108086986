#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the hunt for creatures.
// STAND-IN: it adds nothing to its base
class CritterraGameMode : public TeamGameMode {};
