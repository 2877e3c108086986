#pragma once

#include <string>
#include <vector>

#include "engine/maths/Vector.h"
#include "foundation/Team.h"
#include "match/rounds/BaseGameModSettings.h"

/// What a chase is like, in all its levels. The lists of times have an entry for each gate.
class CopsRobbersSettings : public BaseGameModSettings {
 public:
  static constexpr Team cops = Team::Two, robbers = Team::One;

  std::vector<std::string> copSkins, robberSkins;      // nothing reads these yet
  Vector3 inventoryBonusPoint1, inventoryBonusPoint2;  // in the levels "cr_1" and "cr_2"
  int minCops = 0, minRobbers = 0;
  bool friendlyFire = false;               // nothing reads this yet
  float distance = 0;                      // from which on a gate's health can be read over it
  std::vector<int> boilerToGateHealth;     // nothing reads this yet
  std::vector<float> robbersToGateHealth;  // against one, two … of them, as a multiple of what it is against one
  std::vector<int> robbersStageToRespawnTime, copsStageToRespawnTime;  // seconds
  bool timeOutWhenLeave = true;                                        // nothing reads this yet

  static CopsRobbersSettings& Instance();

  /// Seconds, while that gate is the first one closed.
  int GetRespawnTime(Team team, int gateIndex) const;
  /// Of the level that is open.
  Vector3 GetBonusSpawnPoint() const;
};
