#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class PlayerBehavior;

struct SpawnPoint {
  Vector3 position;
  Quaternion rotation;
};

/// The spawn points of one area of the level.
struct SpawnPointGroup {
  std::vector<SpawnPoint> listPoints;
};

/// Where players of the level appear, by teams.
// STAND-IN: only three fixed lists of points
class SpawnPointChief : public Component {
 public:
  static thread_local Ref<SpawnPointChief> instance;

  std::vector<SpawnPointGroup> deathMatchSpawnPoints;  // without teams
  std::vector<SpawnPointGroup> redTeamSpawnPoints;     // team Two
  std::vector<SpawnPointGroup> blueTeamSpawnPoints;    // team One

  /// Those of the player's team, group after group.
  std::vector<SpawnPoint> GetAllActualSpawnPoints(const PlayerBehavior& player) const;

  void Wake() override { instance = this; }
};
