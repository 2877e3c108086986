#pragma once

#include <string>
#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "combatants/movement/PlayerState.h"
#include "engine/core/content/Resources.h"
#include "weapons/firing/PropertiesType.h"

/// What each stance changes about each kind of weapon, unless the weapon's product says it.
class WeaponPlayerStateSettings : public Asset {
 public:
  struct ParamsWeaponTypeSpecific {
    WeaponTypeSpecific weaponType = WeaponTypeSpecific::Non;  // `Non` stands for all that have no entry
    std::vector<Properties> properties;
  };
  struct StatesParams {
    PlayerState playerState = PlayerState::Stand;
    std::vector<ParamsWeaponTypeSpecific> paramsWeaponType;
  };
  /// How the HUD shows a change.
  struct BoostIconsConfig {
    PropertiesType property = PropertiesType::none;
    std::string iconName;
  };

  static WeaponPlayerStateSettings& instance();

  std::vector<StatesParams> listParams;
  std::vector<BoostIconsConfig> boostIconsConfig;

  /// None where the stance changes nothing.
  const ParamsWeaponTypeSpecific* GetParamsWeaponTypeSpecific(PlayerState stance, WeaponTypeSpecific kind) const;
  /// 0 is no change.
  float GetProperties(PlayerState stance, WeaponTypeSpecific kind, PropertiesType type) const;
};
