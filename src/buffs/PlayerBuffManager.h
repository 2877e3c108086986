#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "buffs/kinds/BuffParameters.h"
#include "catalogue/products/WeaponRecords.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// All buffs of the local player.
// STAND-IN: no buff is kept or applied
class PlayerBuffManager : public Component {
 public:
  static thread_local Event<> OnRefreshBuffs;
  static constexpr std::string_view nameIconBuffSpeedNegative = "slow";
  static constexpr std::string_view posionLoc = "Common/Kill_Poison", posionTexture = "Kill_Poison";
  static constexpr std::string_view posionInc = "posion";  // marks a death by poison

  /// For so many seconds; again begins them anew.
  void AddBuff([[maybe_unused]] const std::string& id, const std::vector<BuffParameters>&,
               [[maybe_unused]] float timeToApplication, [[maybe_unused]] std::string_view nameIcon) {}
  void RemoveBoost([[maybe_unused]] const std::string& uId) {}
  /// What goes on once the player is back.
  void SetReconnetParameters([[maybe_unused]] float timeBlinding, [[maybe_unused]] float timeStun) {}

  /// What the buffs of a kind add to a value.
  float GetBuff([[maybe_unused]] BuffType buffType, [[maybe_unused]] float value) const { return 0; }
  std::vector<EffectiveDistanceSettings> GetBuff(BuffType) const { return {}; }
  /// What his hits carry.
  float GetBuffValueUnApply(BuffType) const { return 0; }
  std::vector<BleedingOrRegenerationParameters> GetParametersBleedingBuffOnItem() const { return {}; }
  std::pair<float, float> GetProcentSpeedNegativeThrow() const { return {}; }  // per cent and seconds
  /// What those that slow the player take from it: 0 or less.
  float GetProcentSpeedNegative([[maybe_unused]] float value) const { return 0; }
};
