#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"
#include "progression/rewards/Reward.h"

/// The first match of a day pays its cash twice, in each of some modes.
class BonusAwardManager : public Component {
 public:
  static thread_local Ref<BonusAwardManager> instance;
  static constexpr std::string_view SFN_LAST_TIME_BONUS_AWARD = "lastTimeBonusAward";

  std::vector<TypeGame> BonusAwardConfig;  // the modes that have one

  /// It is due. Its days are those of the quests: setting the device's clock or zone brings none.
  bool IsSetBonus(TypeGame typeGame) const;
  void SendBonusAwarded(TypeGame typeGame) const;
  /// For who was paid that cash: as much again, if it is due. From then on it is taken; the caller gives it.
  static std::optional<Reward> TakeBonus(TypeGame typeGame, const Reward& cash);

  void Wake() override { instance = this; }
};
