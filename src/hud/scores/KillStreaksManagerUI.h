#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

class AudioClip;
class Grid;
class KillStreak;
class Label;
class RewardUI;
class Sprite;
class Widget;

NAMED_ENUM(KillStreakUIType, Reward = 0, Progress = 1);

/// A card that is to be shown.
struct KillStreakUIQueue {
  Ref<KillStreak> killStreak;
  KillStreakUIType killStreakUIType{};
  int currentCount = 0, neededCount = 0;  // of a progress card
};

/// The card that tells of a paid streak, or of the way to the next medal. It fades in when it is switched on.
class KillStreakUI : public Component {
 public:
  Ref<Widget> widget;
  Ref<Label> title, subText, score;
  Ref<AudioClip> killStreakSound;

  Ref<SceneObject> rewardContainer;
  Ref<Sprite> rewardIcon;
  Ref<Grid> rewardGrid;
  Ref<RewardUI> rewardUI;  // an example

  Ref<SceneObject> progressContainer;
  Ref<Sprite> rprogressIcon, rprogressBar;
  Ref<Label> progressLabel;

  void Show(const KillStreakUIQueue& entry);
  void FadeOut(std::function<void()> onComplete);
  void Hide();

  void OnEnable() override;

 private:
  void ShowReward(const KillStreak& streak);
  void ShowProgress(const KillStreakUIQueue& entry);

  std::vector<Ref<RewardUI>> _tiles;  // those that are not needed are off
};

/// Shows those cards one after the other, and none between rounds.
class KillStreaksManagerUI : public Component {
 public:
  static thread_local Ref<KillStreaksManagerUI> instance;

  Ref<KillStreakUI> killStreakUI;

  void AddToQueue(const KillStreakUIQueue& entry);
  bool TryShowNext();

  void Wake() override;

 private:
  void HideKillStreakUI();
  void SetRoundEnded(bool hasEnded);

  std::deque<KillStreakUIQueue> _killStreakQueue;
  bool _roundEnded = false;
};
