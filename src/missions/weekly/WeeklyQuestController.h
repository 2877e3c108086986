#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "backend/config/GameSettings.h"
#include "engine/core/Component.h"
#include "foundation/runtime/UnixTime.h"
#include "missions/weekly/WeeklyQuestConfig.h"

class WeeklyDayQuest;
class WeeklyQuest;

/// The player's weekly quest: chooses it, and moves on from day to day by a clock of its own. A day that was done leads
/// to the next one; one that was not, back to the day before, or to itself where it is a checkpoint.
class WeeklyQuestController : public Component {
 public:
  /// There from the start-up on, for the whole run.
  static thread_local Ref<WeeklyQuestController> instance;

  std::vector<WeeklyQuestBoilerConfig> _weeklyConfigQuests;
  // In the place of the server's settings, for those who try the game out.
  bool devMode = false;
  int _hourForReset = 0, _minuteForReset = 0, notificationMinutesOffset = 0;

  WeeklyQuestController();
  ~WeeklyQuestController() override;

  /// None before the server's clock is known for the first time.
  Ref<WeeklyQuest> CurrentWeeklyQuest() const;
  Ref<WeeklyDayQuest> CurrentDayQuest() const;

  /// The quests' own time: the player's, moved so that a day begins when the server's settings say. Without the
  /// server's clock it counts from 1970.
  static UnixTime CurrentTime();
  /// From 1 for Monday.
  static int WeekdayOf(const UnixTime& time);
  /// Until the next such day.
  static int SecondsToReset();
  static WeeklyQuestJsonSettings Settings();

  /// Goes through the days that have passed since it last did, and pays what was earned on them. Only the lobby does
  /// so.
  void CheckCurrentWeeklyQuest();

  // --- For those who try the game out ---
  void ForceCompleteAllTasksInCurrentDay();
  void ForceCompleteOneTaskInCurrentDay();

  void Wake() override;
  void Start() override { StartRoutine(StartQuest()); }
  void Update() override { CheckCurrentWeeklyQuest(); }

  static constexpr std::string_view WEEKLY_QUEST_LAST_COUNT_DAY = "WeeklyQuestLastCountDay",
                                    WEEKLY_QUEST_LAST_COUNT_WEEK = "WeeklyQuestLastCountWeek",
                                    WEEKLY_QUEST_CURRENT_ID_KEY = "CurrentWeeklyQuestCurrentIdKey",
                                    WEEKLY_QUEST_BOILER_KEY = "CurrentWeeklyQuestBoilerKey",
                                    WEEKLY_QUEST_SAVE_KEY = "CurrentWeeklyQuestSaveKey",
                                    timeZoneKey = "WeeklyQuestTimeZone";

 private:
  static int TimeZone();
  int ChooseTimeZone() const;

  Routine StartQuest();
  bool RestoreQuest();
  void SelectedNewWeeklyQuest();
  void SaveCurrentQuest(WeeklyQuest& quest);
  const WeeklyQuestBoilerConfig* GetQuestByKey(const std::string& id) const;

  void ChangeDay();
  void ActivateNextQuestOfDay();
  void ActivatePreviousQuestOfDay();
  void FollowLevel();
  void StepOn();
  void StoreDay() const;

  std::unique_ptr<WeeklyQuest> _quest;
  std::optional<int> _timeZone;     // seconds; for the whole run
  int _lastDay = 0, _lastWeek = 0;  // the day that the quest stands at; 0 before the first
  bool _initTime = false;           // the quest is set up
};
