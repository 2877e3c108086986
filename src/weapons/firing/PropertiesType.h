/*
 * Names the kinds of change to a weapon's numbers and finds the value of one kind in a list. All
 * but `none`, `isSilentShoot` and `maxShootDistance` come in pairs, a Factor and a Const.
 */
#pragma once

#include <vector>

#include "catalogue/products/WeaponRecords.h"
#include "engine/text/Enums.h"

/// What attachments and stances change about a weapon.
NAMED_ENUM(PropertiesType, none = 0, maxChargerAmmoFactor = 1, maxChargerAmmoConst = 2, reloadTimeFactor = 3,
           reloadTimeConst = 4, minSpreadWeaponFactor = 5, minSpreadWeaponConst = 6, maxSpreadWeaponFactor = 7,
           maxSpreadWeaponConst = 8, spreadReductionFactor = 9, spreadReductionConst = 10, spreadGrowthFactor = 11,
           spreadGrowthConst = 12, sightZoomFactor = 13, sightZoomConst = 14, isSilentShoot = 15, maxShootDistance = 16,
           recoilAndScatterXFactor = 17, recoilAndScatterXConst = 18, recoilAndScatterYFactor = 19,
           recoilAndScatterYConst = 20, aimSensitivityFactor = 21, aimSensitivityConst = 22,
           incomingDamageReductionFactor = 23, incomingDamageReductionConst = 24, damageFactor = 25, damageConst = 26);

/// Of the first of that type; 0, which changes nothing, where there is none.
inline float ValueOf(const std::vector<Properties>& properties, PropertiesType type) {
  // A second entry of the same type is ignored, not added: 1.2 followed by 1.5 gives 1.2. A stored
  // 0 looks the same as no entry.
  for (const Properties& property : properties)
    if (property.type == type) return property.value;
  return 0;
}
