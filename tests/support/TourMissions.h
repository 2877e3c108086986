#pragma once

#include "support/Tour.h"

class MissionTargetCheckpoint;

// Of the mission that runs, in the game whose thread asks.
bool HasMission();
/// What he passes now.
MissionTargetCheckpoint& Gates();
Vector3 NextGate();

/// He is spared the way to the one who gives it, and walks the last steps.
void StepUpTo(Player player, const char* giver);
void TakeJobOf(Player player, const char* giver);
/// He does what the present step asks for, or a part of it, by the ways that every player has.
void DoStep(Tour& tour, Player player);
/// All that is left of it, until he is told that it is done. Whoever is too slow tries again.
void DoJob(Tour& tour, Player player);
