#pragma once

#include "engine/core/Ref.h"
#include "engine/text/Enums.h"

class EquipmentItem;

/// What worn equipment can change. All are factors, but for the immunity and for MaxAmmo, which is added.
NAMED_ENUM(EquipmentSpecialProperty, none = 0, GunsDamage = 1, MeleeDamage = 2, PrimaryDamage = 3, RiflesDamage = 4,
           SpecialDamage = 5, GearDamage = 6, KickDamage = 7, KineticDamage = 8, ExplosiveDamage = 9, FireDamage = 10,
           ElectricDamage = 11, FreazeDamage = 12, PotionDamage = 13, EnergyDamage = 14, AllWeaponDamage = 15,
           Mobility = 16, WeaponSpread = 17, SwimmingSpeed = 18, JumpHeight = 19, ImmunDamageFromFalling = 20,
           ReloadTime = 21, WeaponFireRate = 22, AddCash = 23, AddRestect = 24, JetpackFuel = 25, MaxAmmo = 26);

struct PlayerSpecialProperty {
  EquipmentSpecialProperty property = EquipmentSpecialProperty::none;
  float value = 1;
  Ref<EquipmentItem> item;  // that grants it
};
