#pragma once

#include "engine/core/Component.h"
#include "match/rounds/MatchResultParams.h"

/// The hunt for creatures.
// STAND-IN: nothing is hunted
class CritterraController : public Component {
 public:
  static constexpr float timeRound = 240;  // seconds

  static thread_local Ref<CritterraController> instance;

  TDMResult winnerTeam = TDMResult::None;

  /// This player has become the master.
  void SwitchMaster() {}

  void Wake() override { instance = this; }
};
