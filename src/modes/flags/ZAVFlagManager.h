#pragma once

#include <map>

#include "engine/core/Component.h"
#include "engine/network/NetPlayer.h"

/// A single flag.
// STAND-IN: only what a match asks of it
class ZAVFlagManager : public Component {
 public:
  static thread_local Ref<ZAVFlagManager> instance;

  NetTeam winerTeam = NetTeam::none;

  /// By the players' numbers.
  std::map<int, int> GetScores() const { return {}; }
  /// -1 for one who is not at the flag.
  float GetPlayerScore(int) const { return -1; }

  void Wake() override { instance = this; }
};
