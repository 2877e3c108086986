#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the towers of blocks.
// STAND-IN: it adds nothing to its base
class SkyBlockGameMode : public TeamGameMode {};
