#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "match/rounds/MatchResultParams.h"
#include "modes/flags/ZAVFlag.h"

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
