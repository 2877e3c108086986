#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "hud/scores/KillStreak.h"
#include "progression/rewards/GameplayEvent.h"

class RewardMessage;
class Widget;

struct ReputationLevel {
  std::string name;  // of its text
  std::string iconName;
  int neededReputation = 0;  // nothing reads this yet
};

/// Tells of the player's feats in a match, one at a time and the most valuable first, and counts them for the window
/// at its end. It only shows points, and gives none.
class GameplayRewardManager : public Component {
 public:
  /// How often a kind of feat was done.
  struct KillStreak {
    RewardMessages reward;
    int number;
    std::string nameStreak;  // of the last one
    int count;               // its place in the list, from 1 on
  };

  static thread_local Ref<GameplayRewardManager> instance;

  std::vector<ReputationLevel> reputationLevels;
  Ref<RewardMessage> eventMessage, reputationMessage, hiddenCoinMessage;  // examples
  Ref<Widget> GameplayMessageContainer, OtherMessageContainer;
  bool canGiveReward = false;  // whether points are shown online

  std::vector<KillStreak> listKillStreakEvent;

  void AddToRewardQueue(const GameplayEvent& gameplayEvent, bool tryShowMessage);
  /// Unless one is on the screen.
  void TryShowMessage();
  void ShowNextMessage();
  /// Drops those that wait.
  void Reset() { _eventList.clear(); }
  bool CanGiveReward();
  /// The nearest one where the stored level has none.
  const ReputationLevel& CurrentReputationLevel() const;

  void AddKillStreak(const std::string& nameKillStreak, RewardMessages reward);
  void ClearKillStreak() { listKillStreakEvent.clear(); }
  /// For developers.
  void GenerateRandomListKillStreakEvent(int num);

  void Wake() override { instance = this; }

 private:
  struct Waiting {
    GameplayEvent event;
    double since;
  };
  std::vector<Waiting> _eventList;
};
