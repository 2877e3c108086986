#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/NetPlayer.h"
#include "match/rounds/MatchResultParams.h"

// STAND-IN: only what a match asks of it
class ZAVFlag : public Component {
 public:
  /// Shows it as that team's; without a name as nobody's.
  void AddPointOnFlag(const std::string&) {}
};

/// Several flags.
// STAND-IN: only what a match asks of it
class ZAVFlagController : public Component {
 public:
  static thread_local Ref<ZAVFlagController> instance;

  TDMResult winnerTeam = TDMResult::None;

  std::vector<Ref<ZAVFlag>> GetListFlag() const { return {}; }
  void Reset() {}

  void Wake() override { instance = this; }
};

/// A single one.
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

// STAND-IN: nothing is counted
struct SkyBlockStatistics {
  static thread_local int blocksPickedUp, blocksStacked;
};
