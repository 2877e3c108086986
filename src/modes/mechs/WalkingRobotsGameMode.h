#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the mechs' battle for flags.
// STAND-IN: it adds nothing to its base
class WalkingRobotsGameMode : public TeamGameMode {};
