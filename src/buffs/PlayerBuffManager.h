#pragma once

#include "buffs/BuffType.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// All buffs of the local player. It has none yet.
class PlayerBuffManager : public Component {
 public:
  static thread_local Event<> OnRefreshBuffs;

  /// What the buffs of a kind add to a value.
  float GetBuff([[maybe_unused]] BuffType buffType, [[maybe_unused]] float value) const { return 0; }
  /// What those that slow the player take from it: 0 or less.
  float GetProcentSpeedNegative([[maybe_unused]] float value) const { return 0; }
};
