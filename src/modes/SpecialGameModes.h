#pragma once

#include "match/deathmatch/DeathmatchGameMode.h"
#include "match/deathmatch/TeamGameMode.h"

// STAND-IN: the rules of the special modes add nothing to their bases; each belongs into the folder of its mode

class RaceGameMode : public DefaultGameMode {};
class MechdropV2GameMode : public DeathmatchGameMode {};
class CopsAndRobbersGameMode : public TeamGameMode {};
class CritterraGameMode : public TeamGameMode {};
class BoostballGameMode : public TeamGameMode {};
class SkyBlockGameMode : public TeamGameMode {};
class TanksGameMode : public TeamGameMode {};
class WalkingRobotsGameMode : public TeamGameMode {};
class ZombieGameMode : public TeamGameMode {};
