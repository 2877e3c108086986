#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;

/// What the rounds of an online match have in common.
// STAND-IN: no rounds are run, and no player's properties are taken over
class PVPManager : public Component {
 public:
  static thread_local Ref<PVPManager> instance;

  int CurrentRound() const { return _currentRound; }
  void ResetRoundCount() { _currentRound = 0; }
  void Init() {}
  /// The other players are there: their vehicles go to where they say.
  void ReadyToTakeInfo() {}
  /// The same for that player's.
  void UpdatePlayer(PlayerBehavior&) {}

  void Wake() override { instance = this; }

 private:
  int _currentRound = 0;
};
