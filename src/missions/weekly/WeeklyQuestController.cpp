#include "missions/weekly/WeeklyQuestController.h"

#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "missions/weekly/WeeklyQuest.h"

DESCRIBE_RECORD(WeeklyDayTaskSettings) {
  FIELD(productCategoryName);
  FIELD(productSubCategoryName);
  FIELD(productId);
  FIELD(typeGame);
  FIELD(matchResult);
  FIELD(matchPlace);
  FIELD(killStreakId);
  FIELD(weaponId);
  FIELD(categoryWeapon);
}

DESCRIBE_RECORD(WeeklyDayTaskConfig) {
  FIELD(localizationKey);
  FIELD(iconName);
  FIELD(taskType);
  FIELD(maxProgress);
  FIELD(taskSettings);
  FIELD(taskReward);
}

DESCRIBE_RECORD(WeeklyDayQuestConfig) {
  FIELD(tasks);
  FIELD(dayQuestReward);
  FIELD(isCheckPoint);
}

DESCRIBE_RECORD(WeeklyQuestConfig) { FIELD(dayQuests); }

DESCRIBE_RECORD(WeeklyQuestBoilerConfig) {
  FIELD(questId);
  FIELD(weeklyBoilerConfigList);
}

DESCRIBE(WeeklyQuestController, Component) { FIELD(_weeklyConfigQuests); }

thread_local Ref<WeeklyQuestController> WeeklyQuestController::instance;

Ref<WeeklyQuest> WeeklyQuestController::CurrentWeeklyQuest() const { return nullptr; }
Ref<WeeklyDayQuest> WeeklyQuestController::CurrentDayQuest() const { return nullptr; }
void WeeklyQuestController::ForceCompleteAllTasksInCurrentDay() {}
void WeeklyQuestController::ForceCompleteOneTaskInCurrentDay() {}

// STAND-IN: days begin at midnight by the server's clock, wherever the player lives
UnixTime WeeklyQuestController::CurrentTime() { return UnixTime(JSONManager::Instance().GetServerTime()); }

int WeeklyQuestController::SecondsToReset() {
  constexpr int day = 24 * 60 * 60;
  return day - CurrentTime().Timestamp() % day;
}
