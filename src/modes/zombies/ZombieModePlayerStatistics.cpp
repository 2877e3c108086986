/*
 * Keeps the local player's tallies for a round in one instance per thread, crediting each kill to
 * the side he is on when it happens.
 */
#include "modes/zombies/ZombieModePlayerStatistics.h"

#include "engine/network/Network.h"

void ZombieModePlayerStatistics::ResetStatistics() {
  // The new value is complete before it is assigned, so the old team is still there to be read.
  // Fields not named here return to their defaults.
  Instance() = {.enterGameModeTime = Network::Time(), .team = Instance().team};
}

void ZombieModePlayerStatistics::AddKill() {
  ZombieModePlayerStatistics& mine = Instance();
  if (mine.team == NetTeam::red) ++mine.killsAsZombie;
  if (mine.team == NetTeam::blue) ++mine.killsAsHuman;
}

void ZombieModePlayerStatistics::SetSurvivedTime(double until, Team side) {
  ZombieModePlayerStatistics& mine = Instance();
  if (side == Team::Two) mine.surviveTimeInSeconds = static_cast<float>(until - mine.enterGameModeTime);
}
