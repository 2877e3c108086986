#pragma once

#include <string>

#include "engine/text/Enums.h"

NAMED_ENUM(DistrictState, NONE = 0, Locked = 1, Unlocked = 2, Captured = 3);

/// How the player stands in a district of the city.
struct ReputationMapInfo {
  std::string sceneName;
  DistrictState state = DistrictState::NONE;
  float curReputation = 0, maxReputation = 0;
  bool elite = false;

  // --- Since the map last showed it ---
  bool wasLosted = false, wasUnlocked = false, wasCaptured = false, wasLocked = false;
  float reputationChangedAmount = 0;

  // --- Its money: gold in an elite district, else cash, or now and then gold ---
  bool spawnCash = false;  // some is on its way or waits
  int cashCount = 0;       // with what was added to it
  int cashWitoutAdditoinal = 0;
  bool nextSpawnGold = false;  // this time it is nextSpawnGoldCount in gold
  int nextSpawnGoldCount = 0;
  float timeToSpawnMoney = 0;  // seconds; 0 when it waits
  float timeSpawnMoney = 0;    // seconds from one payment to the next

  // --- What opens it ---
  int requiredLevel = 0;        // of the player, for an ordinary one
  int needCaptureToUnlock = 0;  // ordinary districts that an elite one still waits for
  bool lockedInTutor = false;

  bool learning = false;
  std::string name;  // that its values are stored by

  float reputationPercent() const { return maxReputation > 0 ? curReputation / maxReputation : 0; }

  friend bool operator==(const ReputationMapInfo&, const ReputationMapInfo&) = default;
};
