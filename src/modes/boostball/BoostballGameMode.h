#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the ball game of cars.
// STAND-IN: it adds nothing to its base
class BoostballGameMode : public TeamGameMode {};
