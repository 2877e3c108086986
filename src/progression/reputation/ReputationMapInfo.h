#pragma once

#include <string>

#include "engine/text/Enums.h"

NAMED_ENUM(DistrictState, NONE = 0, Locked = 1, Unlocked = 2, Captured = 3);

/// How the player stands in a district of the city.
// STAND-IN: only what the window at the end of a match reads; there is no ReputationManager that keeps it
struct ReputationMapInfo {
  std::string sceneName;
  DistrictState state = DistrictState::Locked;
  float curReputation = 0, maxReputation = 0;
  bool elite = false, wasLosted = false, wasUnlocked = false;

  float reputationPercent() const { return maxReputation > 0 ? curReputation / maxReputation : 0; }

  friend bool operator==(const ReputationMapInfo&, const ReputationMapInfo&) = default;
};
