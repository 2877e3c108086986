#pragma once

#include "engine/network/NetPlayer.h"
#include "foundation/Team.h"

/// How the player here has fared in this round against zombies.
struct ZombieModePlayerStatistics {
  double enterGameModeTime = 0;  // by the shared clock
  float surviveTimeInSeconds = 0;
  int killsAsHuman = 0, killsAsZombie = 0;
  bool wasInfected = false;
  NetTeam team = NetTeam::none;  // red for zombies, blue for humans

  static ZombieModePlayerStatistics& Instance() {
    static thread_local ZombieModePlayerStatistics instance;
    return instance;
  }
  /// A round begins. His side stays what it is.
  static void ResetStatistics();
  static void AddKill();
  /// Zombies have survived nothing.
  static void SetSurvivedTime(double until, Team side);
};
