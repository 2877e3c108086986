#pragma once

#include "engine/maths/Vector.h"

class MissionTargetCheckpoint;

// Of the mission that runs, in the game whose thread asks.
bool HasMission();
/// What he passes now.
MissionTargetCheckpoint& Gates();
Vector3 NextGate();
