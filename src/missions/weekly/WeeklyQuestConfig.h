#pragma once

#include <string>
#include <vector>

#include "catalogue/products/ProductConfig.h"
#include "foundation/TypeGame.h"
#include "match/rounds/MatchResultParams.h"
#include "progression/rewards/Reward.h"

/// What a task of a day counts.
NAMED_ENUM(WeeklyDayTaskType, none = 0, buyProduct = 1, playMatch = 2, killStreakAchieved = 3, giveFreeChest = 4,
           killPlayer = 5);

/// What of it counts. Each type reads its own; what is left as it is here lets everything count.
struct WeeklyDayTaskSettings {
  std::string productCategoryName, productSubCategoryName, productId;
  TypeGame typeGame = TypeGame::none;
  TDMResult matchResult = TDMResult::None;
  int matchPlace = 0;  // at least
  std::string killStreakId;
  std::string weaponId;
  WeaponSubCategory categoryWeapon = WeaponSubCategory::None;
};

struct WeeklyDayTaskConfig {
  std::string localizationKey;  // {0} is the number below
  std::string iconName;
  WeeklyDayTaskType taskType = WeeklyDayTaskType::none;
  int maxProgress = 1;
  WeeklyDayTaskSettings taskSettings;
  Reward taskReward;
};

struct WeeklyDayQuestConfig {
  std::vector<WeeklyDayTaskConfig> tasks;
  Reward dayQuestReward;
  bool isCheckPoint = false;  // who fails it repeats it, instead of the day before
};

struct WeeklyQuestConfig {
  std::vector<WeeklyDayQuestConfig> dayQuests;
};

/// A line of quests, one for each level band, the lowest first.
struct WeeklyQuestBoilerConfig {
  std::string questId;
  std::vector<WeeklyQuestConfig> weeklyBoilerConfigList;
};
