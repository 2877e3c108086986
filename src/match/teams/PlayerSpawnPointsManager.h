#pragma once

#include "match/teams/SpawnPointChief.h"

/// Chooses where its player appears.
// STAND-IN: a first rule, the least crowded point, for all modes
class PlayerSpawnPointsManager : public Component {
 public:
  float _minRadius = 0.5f;  // nobody else may stand so near,
  float _maxRadius = 5;     // and as few as possible within this

  /// The level needs at least one for each team.
  SpawnPoint GetSpawnPoint();

 private:
  int CountOtherPlayers(Vector3 center, float radius) const;
};
