/*
 * Keeps the count of one task of a day and leaves it to each kind of task what moves that count
 * on. The base holds the count, the mark that the reward was given and whether the task is active;
 * a derived type supplies Subscribe, Unsubscribe and a handler for its own kind of event. A day
 * gets its tasks from the factory, switches them with Activate, and reads count and mark for the
 * save. Completion is not stored but worked out from the count.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/core/Ref.h"
#include "engine/text/Json.h"
#include "missions/weekly/WeeklyQuestConfig.h"

class KillStreak;
class Product;
class WeeklyDayQuest;
struct KillInfo;
struct MatchResultParams;

/// A task of a day: counts while its day is the present one, until it is complete.
class WeeklyDayTaskAbstract : public Object {
 public:
  WeeklyDayTaskAbstract(WeeklyDayQuest& day, const WeeklyDayTaskConfig& config);

  // Points back to the owner: the day holds its tasks by unique_ptr.
  Ref<WeeklyDayQuest> day;
  WeeklyDayTaskConfig config;

  int CurrentProgress() const { return _currentProgress; }
  bool GivedReward() const { return _givedReward; }
  // With a maximum of 3, counts 0 to 2 are open and 3 or more is complete.
  bool IsComplete() const { return _currentProgress >= config.maxProgress; }
  bool CanIncrementProgress() const { return _activateDayTask && !IsComplete(); }
  // Does not ask whether the task is active, so what was earned can still be paid once the day is
  // over.
  bool CanGiveReward() const { return IsComplete() && !_givedReward; }
  /// Whoever calls has asked whether he may.
  void GiveReward();

  // --- For its day ---
  void Activate(bool isActive);
  /// Whether there is still enough of what it counts.
  virtual bool CanBeComplete() const { return true; }
  void IncrementProgress(int count);
  // Hands over the whole maximum, not the rest: at 2 of 5 it asks for 5 more.
  void ForceComplete() { IncrementProgress(config.maxProgress); }
  void ForceCompleteWithoutReward() { ApplySave(config.maxProgress, true); }
  void ClearProgress() { ApplySave(0, false); }
  void ApplySave(int currentProgress, bool givedReward);

 protected:
  const WeeklyDayTaskSettings& Settings() const { return config.taskSettings; }
  virtual void Subscribe() = 0;
  virtual void Unsubscribe() = 0;

 private:
  int _currentProgress = 0;
  bool _givedReward = false;
  // False at first, so CanIncrementProgress refuses until the day has been begun.
  bool _activateDayTask = false;
};

class WeeklyDayTaskBuyProduct : public WeeklyDayTaskAbstract {
 public:
  using WeeklyDayTaskAbstract::WeeklyDayTaskAbstract;
  bool CanBeComplete() const override;

 protected:
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  void OnBuyProduct(Product& product);
};

class WeeklyDayTaskPlayMatch : public WeeklyDayTaskAbstract {
 public:
  using WeeklyDayTaskAbstract::WeeklyDayTaskAbstract;

 protected:
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  void OnRoundEnd(const MatchResultParams& result);
  void Count(const MatchResultParams& result);
};

class WeeklyDayTaskKillStreakAchieved : public WeeklyDayTaskAbstract {
 public:
  using WeeklyDayTaskAbstract::WeeklyDayTaskAbstract;

 protected:
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  void OnAchieved(const KillStreak& streak);
};

class WeeklyDayTaskGiveFreeChest : public WeeklyDayTaskAbstract {
 public:
  using WeeklyDayTaskAbstract::WeeklyDayTaskAbstract;

 protected:
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  void OnOpenFreeChest();
};

class WeeklyDayTaskKillPlayer : public WeeklyDayTaskAbstract {
 public:
  using WeeklyDayTaskAbstract::WeeklyDayTaskAbstract;

 protected:
  void Subscribe() override;
  void Unsubscribe() override;

 private:
  bool IsWeaponRight(const KillInfo& kill) const;
  void OnNewKill(const KillInfo& kill, int killerView, const std::string& killedPlayerId);
};

class WeeklyDayTaskFactory {
 public:
  /// None for a type that nothing counts for.
  static std::unique_ptr<WeeklyDayTaskAbstract> GetHandler(WeeklyDayQuest& day, const WeeklyDayTaskConfig& config);
};
