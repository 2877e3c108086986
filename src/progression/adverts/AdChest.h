#pragma once

#include <string>
#include <vector>

#include "engine/text/Json.h"
#include "progression/rewards/Reward.h"

/// What one video pays.
struct AdChestReward {
  std::vector<Reward> rewards;
};

/// A chest that is opened by videos, each of which pays the next of its sets; or a free one, which has one set.
struct AdChest {
  std::string name;  // no other chest has it
  std::string adChestGrphics;
  int coolDownSeconds = 30;  // after it
  int probability = 100;     // of a free one, against the others
  std::vector<AdChestReward> viewRewards;

  /// What the next video pays.
  const std::vector<Reward>& currentRewards() const;
  int CurrentRewardIndex() const;
  /// Gives the current set.
  void OnSuccessfulAdWatch() const;
  void OnChestFinished() const;
  /// Back to its first set.
  void Reset() const { SetCurrentRewardIndex(0); }

  static AdChest FromJson(const Json& json);

 private:
  void SetCurrentRewardIndex(int index) const;
};

struct AdChestsSettings {
  int totalRefreshSeconds = 120;  // from the first video until all begins anew
  bool resetCoolDownOnLevelUp = true;
  bool resetCoolDownOnWinRow = true;
  int winRowCount = 3;
  std::vector<AdChest> chestList;      // one after the other
  std::vector<AdChest> freeChestList;  // one of them at random

  /// What is missing has its default.
  static AdChestsSettings FromJson(const Json& json);
};
