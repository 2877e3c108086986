#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the chase of the robbers.
// STAND-IN: it adds nothing to its base
class CopsAndRobbersGameMode : public TeamGameMode {};
