#pragma once

#include "engine/core/Component.h"

class Label;
class RewardCalculatetUI;

/// How a battle royale has ended for the local player.
class RAVLOEndWindow : public Component {
 public:
  enum class WinnerLabel { None = 0, Winner = 1, Lose = 2, WaitTeam = 3 };

  Ref<Label> _playerName, _resultLabel;
  Ref<SceneObject> _containerReward;  // holds all below
  Ref<Label> _rank, _kill, _placeInAlivePlayer;
  Ref<RewardCalculatetUI> _calculate;
  Ref<SceneObject> spectatorButton;  // while a mate plays on

  /// Without the reward, which may follow.
  void InitRVLResult(WinnerLabel result);
  void InitRAVLOReward(int place, int startCount, int placePoints, int kills, int killPoints, int damagePoints,
                       int expReward);
  void EnterSpectatorMode();

  void OnEnable() override;
  void Update() override;
};

/// The same with a sum of the rewards: an earlier form. Matches show the one above, which also tells of mates who play
/// on.
class RAVLOEndGameWindow : public Component {
 public:
  Ref<Label> playerNameLabel, winnerLabel, looserLabel;
  Ref<Label> rankLabel, killsLabel, rewardLabel, rankPointsLabel, killPointsLabel, hitPointsLabel;
  Ref<Label> myPlaceLabel, playersPlayedLabel;
  Ref<SceneObject> spectatorButton;

  void SetRightProperties(int myPlace, int countPlayerStarted, int placeCash, int killCash, int damageCash);

  void Wake() override;
  void OnEnable() override;
};
