#pragma once

#include "catalogue/products/WeaponAmmoType.h"
#include "inventory/items/ItemBase.h"

/// A weapon that a player carries, with the rounds in its magazine.
// STAND-IN: only rounds and ways of firing; no attachments
class ItemWeapon : public ItemBase {
 public:
  int CurrAmmo = 0;
  int MaxChargerAmmo = 0;
  ::WeaponAmmoType WeaponAmmoType = ::WeaponAmmoType::none;
  std::vector<ShootingType> SupportedShootingTypes;  // the first one is in use

  ShootingType CurrentShootingType() const {
    return SupportedShootingTypes.empty() ? ShootingType::Default : SupportedShootingTypes.front();
  }
};
