/*
 * Reloads the local player's weapon on a click, unless he is dead or its ammo already equals what
 * the charger holds.
 */
#include "controls/ButtonRecharge.h"

#include "combatants/PlayerBehavior.h"
#include "engine/core/Describe.h"
#include "inventory/ItemWeapon.h"
#include "weapons/BaseWeapon.h"

DESCRIBE(ButtonRecharge, TouchButtonDelayed) {}

void ButtonRecharge::SetClicked() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isDead()) return;
  const Ref<BaseWeapon> weapon = player->Weapon();
  // The item holds the ammo count, so it has to be there before the comparison.
  if (weapon && weapon->ItemWeapon && weapon->ItemWeapon->CurrAmmo != weapon->MaxChargerAmmo()) weapon->Reload();
}
