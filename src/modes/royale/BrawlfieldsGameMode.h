#pragma once

#include "match/deathmatch/DeathmatchGameMode.h"

/// The rules of the battle royale: who is dead is out, and the last one or the last party wins.
// STAND-IN: it adds nothing to its base
class BrawlfieldsGameMode : public DeathmatchGameMode {};
