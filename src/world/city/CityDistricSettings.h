#pragma once

#include <string>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/text/Json.h"

/// A district as something to win: the reputation that it holds, and what it pays.
struct CityDistrict {
  static constexpr const char *keyElite = "E", *keyLearning = "L", *keyTimeDescending = "TD", *keyMaxReputation = "R",
                              *keyTimeSpawnCash = "TSC", *keyLevelsCount = "LC", *keyNumberToUnlockList = "N",
                              *keyCashCountList = "CCL", *keyLevelAvailability = "LA", *keyCashCount = "CC";

  std::string name;
  std::string sceneName;
  int maxReputation = 0;
  float timeDescendingReputation = 0;  // hours from the most to none
  bool elite = false;
  bool learning = false;  // the tutorial's

  // Of an elite one, for each of its levels
  int levelsCount = 0;
  std::vector<int> numberToUnlockList;  // districts that have to be conquered
  std::vector<int> cashCountList;

  int levelAvailability = 0;  // of the player, for an ordinary one
  float timeSpawnCash = 0;    // hours between payments
  int cashCount = 0;          // of an ordinary one

  /// As the served settings have it: without its names, which go by its place in the list.
  Json ToDictionary() const;
};

/// The districts in their order, and the figures of reputation.
class CityDistricSettings : public Asset {
 public:
  std::vector<CityDistrict> list;

  // Nothing reads these yet.
  float periodDecreasingRep = 0;
  int minPlayersForAddReputation = 0;
  std::vector<int> pointsForMatch;
  float repForKill = 0, reducRepForKill = 0, minRepForKill = 0;
  float addRepCoef = 0;
  float decreaseReputationForCollectingCach = 0;
  float additionalCashCoef = 0, additionalGoldCoef = 0;
  float goldSpawnProbability = 0;
  int goldSpawnCount = 0;
  std::vector<int> rewardsRangesData, rewardsRangesCashData;

  /// Takes the list of the game's own settings, and nothing else.
  void LoadFromResource();
  Json ToDictionaryList() const;
};
