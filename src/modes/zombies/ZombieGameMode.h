#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of a zombie match.
// STAND-IN: it adds nothing to its base
class ZombieGameMode : public TeamGameMode {};
