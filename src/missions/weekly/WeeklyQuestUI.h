#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Label;
class RewardUI;
class Sprite;
class WeeklyDayQuest;
class WeeklyDayTaskAbstract;
class WeeklyQuest;

/// The lobby's way to the quests of the day. Its mark is lit by each new day and each task that is done, until the
/// player looks.
class WeeklyQuestMainMenuButton : public Component {
 public:
  static thread_local Event<> OnOpenWeeklyQuest;

  Ref<SceneObject> _newSprite;

  void OnClick();

  void Wake() override;

 private:
  void UpdateNewIcon();
};

/// A task of the present day.
class WeeklyDayTaskUI : public Component {
 public:
  Ref<Label> _titleLable, _progressLable;
  Ref<Sprite> _titleIcon, _doneSprite;
  Ref<RewardUI> _rewardUI;
  Ref<SceneObject> _giveButton;

  void Init(WeeklyDayTaskAbstract& task);
  void GiveReward();

 private:
  Ref<WeeklyDayTaskAbstract> _task;
};

/// A day, and what all of it pays.
class WeeklyDayRewardUI : public Component {
 public:
  Ref<RewardUI> _rewardUI;
  Ref<SceneObject> _giveButton;
  Ref<Label> _dayLabel, _questsComplete;
  Ref<Sprite> _currentDaySprite, _doneSprite, _checkPointSprite;
  Ref<SceneObject> _notActive;  // a cover
  float _rewardNotActiveAlpha = 0.5f;

  void Init(WeeklyDayQuest& day);
  void GiveReward();

 private:
  Ref<WeeklyDayQuest> _weeklyDayQuest;
};

/// The days of the quest, the tasks of the present one, and how long it lasts.
class WeeklyQuestUI : public Component {
 public:
  static thread_local Ref<WeeklyQuestUI> instance;

  Ref<SceneObject> container;
  Ref<Label> _timerText;
  Ref<SceneObject> _timerGO;
  // As many as the longest day and the longest quest need.
  std::vector<Ref<WeeklyDayTaskUI>> _weeklyDayTaskUIs;
  std::vector<Ref<WeeklyDayRewardUI>> _weeklyDayRewardUIs;

  /// Where there is a quest.
  void Show();
  void Close();

  void Wake() override;
  void Update() override;

 private:
  void UpdateInfo(WeeklyQuest& quest);
};
