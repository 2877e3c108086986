#pragma once

#include "engine/core/Component.h"

class AudioClip;
class Label;
class RewardPanelUI;
class Sprite;

/// Shows the player's level and experience, and follows them.
class LevelUI : public Component {
 public:
  Ref<Label> levelLabel, expirianceLabel;
  Ref<Sprite> expirianceBar;

  void UpdateUI();

  void OnEnable() override;
  void OnDisable() override;
};

/// Celebrates new levels: its bar runs through each of them.
class LevelUpUI : public Component {
 public:
  static thread_local Ref<LevelUpUI> instance;

  /// Pays for the levels that the last experience brought, and celebrates them in the lobby.
  static void Show();
  /// Those that have come since the last time. Nothing where there is no lobby.
  static void Celebrate();
  static bool IsActive();
  /// It has stood there for no longer than it takes to read.
  static bool IsNews();

  Ref<Label> levelLabel, expirianceLabel;
  Ref<Sprite> expirianceBar;
  Ref<AudioClip> _levelUpSound;
  Ref<RewardPanelUI> rewardPanel;
  float durationBarAnimation = 1;  // for a whole level

  void Hide();

  void Wake() override { instance = this; }

 private:
  Routine RunBar(int startLevel, int endLevel, int startValue, int endValue);

  double _openedAt = 0;
};

/// A level display that only shows the first level.
class LevelSlider : public Component {
 public:
  bool updateLevelOnEnable = true;
  Ref<Label> levelNumber;
  Ref<Sprite> levelSlider;

  void UpdateLevel();

  void OnEnable() override;
};
