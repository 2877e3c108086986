#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

/// Remembers when each mode last paid its bonus, which it does once a day.
// STAND-IN: no end of a match asks it for a bonus
class BonusAwardManager : public Component {
 public:
  static thread_local Ref<BonusAwardManager> instance;
  static constexpr std::string_view SFN_LAST_TIME_BONUS_AWARD = "lastTimeBonusAward";

  std::vector<TypeGame> BonusAwardConfig;  // the modes that have one

  /// It is due. Days are told apart by their number in the month alone.
  bool IsSetBonus(TypeGame typeGame) const;
  void SendBonusAwarded(TypeGame typeGame) const;

  void Wake() override { instance = this; }
};
