#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Json.h"
#include "foundation/runtime/UnixTime.h"
#include "missions/weekly/WeeklyDayTask.h"
#include "missions/weekly/WeeklyQuestConfig.h"

class WeeklyQuest;

/// A day of a weekly quest.
class WeeklyDayQuest : public Object {
 public:
  WeeklyDayQuest(WeeklyQuest& quest, const WeeklyDayQuestConfig& config);

  Ref<WeeklyQuest> quest;
  WeeklyDayQuestConfig config;
  std::vector<std::unique_ptr<WeeklyDayTaskAbstract>> Tasks;

  bool IsCurrentDayQuest() const { return _currentDay; }
  /// From 1.
  int GetNumDayQuest() const;
  int CountCompleteQuest() const;
  int CountMaxQuest() const { return static_cast<int>(Tasks.size()); }
  bool IsComplete() const { return CountCompleteQuest() == CountMaxQuest(); }
  bool IsExpire(const UnixTime& time) const;
  bool GivedReward() const { return _givedReward; }
  bool CanGiveReward() const { return IsComplete() && !_givedReward; }
  /// Whoever calls has asked whether he may.
  void GiveReward();
  /// All of the day that was earned and not paid yet; adds it to the list.
  void PayWhatIsDue(RewardsList& paid);

  // --- For the controller ---
  void ActiveQuest(bool isActivate);
  /// Its rewards can be earned again.
  void ClearQuest();
  void ForceCompleteWithoutReward();
  void ForceCompleteOneTask();
  void ForceCompleteAllTask();

  Json GetSave() const;
  void ApplySave(const Json& save);

 private:
  bool _currentDay = false;
  bool _givedReward = false;
};

/// The days of a quest, which are done one after the other.
class WeeklyQuest : public Object {
 public:
  /// A day has begun, or a task or a reward has changed.
  static thread_local Event<WeeklyQuest&> onChangeState;

  explicit WeeklyQuest(const WeeklyQuestConfig& config);

  std::vector<std::unique_ptr<WeeklyDayQuest>> DayQuests;
  int NumWeek = 0;
  int IndexDayQuestActive = 0;

  void ChangeState() { onChangeState(*this); }
  /// Gives the reward, and stores it together with the mark that it was given.
  void Pay(const Reward& reward, bool& isGiven);

  /// The day that is under way.
  Ref<WeeklyDayQuest> GetCurrentQuest() const;
  /// The day that bears the number of the weekday.
  Ref<WeeklyDayQuest> GetCurrentDayQuest(const UnixTime& time) const;
  bool IsExpire(const UnixTime& time) const { return NumWeek < time.GetNumWeek(); }
  RewardsList GiveExpiredDayQuestsRewards(const UnixTime& time);
  /// Another text whenever there is something new to see.
  std::string GetKeyNewInfo(const UnixTime& time) const;

  // --- Kept between runs, as JSON ---
  std::string GetSave() const;
  /// And begins the day that was under way.
  void ApplySave(const std::string& save);
};
