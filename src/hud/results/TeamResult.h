#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "match/rounds/MatchResultParams.h"

class Label;
class RewardCalculatetUI;

// What the windows at the end of the modes' rounds are made of.

/// Base of the banners that say how the local player's side has done.
class TeamResult : public Component {
 public:
  /// `None` changes nothing.
  virtual void ShowResult(TDMResult) {}
};

class TDMResultWindow : public TeamResult {
 public:
  Ref<SceneObject> _winnerPanel, _losePanel, _drawPanel;

  void ShowResult(TDMResult result) override;
};

/// The result is that of the zombies.
class ZombieResultWindow : public TeamResult {
 public:
  Ref<SceneObject> _zombieWin, _humanWin, _drawWin;

  void ShowResult(TDMResult result) override;
};

/// His place among all, and what his cash is made of.
class DeathMatchEndWindow : public Component {
 public:
  Ref<Label> _placeInAlivePlayer;
  Ref<RewardCalculatetUI> _calculate;

  void InitDeathMatchReward(int rank, int startCountPlayers, int rankPoints, int kills, int killsPoints, int hitPoints,
                            int expReward);
};

class showResaultStars : public Component {
 public:
  std::vector<Ref<SceneObject>> arrStars;
  int showKolStars = 0;

  void updateShowKolStars(int kol);
};

/// Shows a fine for two seconds, or until it is tapped.
class GetawayResultsUI : public Component {
 public:
  Ref<Label> fineCount;

  void Show(int fine);
  void Hide();
  void OnClick() { Hide(); }
};
