#pragma once

#include "engine/core/Component.h"

/// How a battle royale has ended for the local player.
// STAND-IN: nothing is shown
class RAVLOEndWindow : public Component {
 public:
  enum class WinnerLabel { None = 0, Winner = 1, Lose = 2, WaitTeam = 3 };

  void InitRVLResult(WinnerLabel) {}
  void InitRAVLOReward([[maybe_unused]] int place, [[maybe_unused]] int startCount, [[maybe_unused]] int placePoints,
                       [[maybe_unused]] int kills, [[maybe_unused]] int killPoints, [[maybe_unused]] int damagePoints,
                       [[maybe_unused]] int expReward) {}
};
