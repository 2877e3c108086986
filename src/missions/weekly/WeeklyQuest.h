#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "foundation/runtime/UnixTime.h"
#include "missions/weekly/WeeklyQuestConfig.h"

class WeeklyDayQuest;
class WeeklyQuest;

/// A task of a day: counts while its day is the present one, until it is complete.
// STAND-IN: no type counts anything
class WeeklyDayTaskAbstract : public Object {
 public:
  WeeklyDayTaskAbstract(WeeklyDayQuest& day, const WeeklyDayTaskConfig& config) : day(day), config(config) {}

  Ref<WeeklyDayQuest> day;
  WeeklyDayTaskConfig config;

  int CurrentProgress() const { return _currentProgress; }
  bool GivedReward() const { return _givedReward; }
  bool IsComplete() const { return _currentProgress >= config.maxProgress; }
  bool CanGiveReward() const { return IsComplete() && !_givedReward; }
  /// Whoever calls has asked whether he may.
  void GiveReward();

 private:
  int _currentProgress = 0;
  bool _givedReward = false;
};

/// A day of a weekly quest.
// STAND-IN: it has no tasks
class WeeklyDayQuest : public Object {
 public:
  WeeklyDayQuest(WeeklyQuest& quest, const WeeklyDayQuestConfig& config) : quest(quest), config(config) {}

  Ref<WeeklyQuest> quest;
  WeeklyDayQuestConfig config;
  std::vector<std::unique_ptr<WeeklyDayTaskAbstract>> Tasks;

  bool IsCurrentDayQuest() const { return _currentDay; }
  /// From 1.
  int GetNumDayQuest() const;
  int CountCompleteQuest() const;
  bool IsComplete() const;
  bool GivedReward() const { return _givedReward; }
  bool CanGiveReward() const { return IsComplete() && !_givedReward; }
  /// Whoever calls has asked whether he may.
  void GiveReward();

  // --- For the controller ---
  void ActiveQuest(bool isActivate);
  /// Its rewards can be earned again.
  void ClearQuest();
  void ForceCompleteWithoutReward();
  void ForceCompleteOneTask();
  void ForceCompleteAllTask();

 private:
  bool _currentDay = false;
  bool _givedReward = false;
};

/// The days of a quest, which are done one after the other.
// STAND-IN: it has no days
class WeeklyQuest : public Object {
 public:
  /// A day has begun, or a task or a reward has changed.
  static thread_local Event<WeeklyQuest&> onChangeState;

  explicit WeeklyQuest(const WeeklyQuestConfig& config);

  std::vector<std::unique_ptr<WeeklyDayQuest>> DayQuests;
  int IndexDayQuestActive = 0;

  /// Another text whenever there is something new to see.
  std::string GetKeyNewInfo(const UnixTime& time) const;

  // --- Kept between runs, as JSON ---
  std::string GetSave() const;
  void ApplySave(const std::string& save);
};
