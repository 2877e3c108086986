#pragma once

#include <string_view>
#include <vector>

enum class Team : int;
enum class TypeGame : int;

/// What a rule of the match changes about its map. -1 and an empty list change nothing.
struct GameTypeRulesSettings {
  /// So long a player waits while at least that much of the round is left. In seconds.
  struct TimeRespawnByTimeRoudn {
    float timeRound = 0;
    float timeRespawn = 0;

    /// What the server's game settings say of the map, else timeRespawn.
    float GetTimeRespawnFromJSON(TypeGame gameType, std::string_view mapName) const;
  };
  struct TeamTimeRespawn {
    std::vector<TimeRespawnByTimeRoudn> timeRespawn;
    Team team{};
  };

  int victoryPointForKill = -1;
  int victoryPointForEarlyEndGame = -1;
  float respawnTime = -1;  // nothing reads this yet
  int spectratorMode = -1;
  int killCameraMode = -1;
  int staticCameraMode = -1;
  std::vector<TeamTimeRespawn> listTimeRespawnByTeam;
};
