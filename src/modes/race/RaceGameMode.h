#pragma once

#include "match/rounds/DefaultGameMode.h"

/// The rules of a race.
// STAND-IN: it adds nothing to its base
class RaceGameMode : public DefaultGameMode {};
