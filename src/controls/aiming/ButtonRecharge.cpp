#include "controls/aiming/ButtonRecharge.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "inventory/items/ItemWeapon.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ButtonRecharge, TouchButtonDelayed) {}

void ButtonRecharge::SetClicked() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isDead()) return;
  const Ref<BaseWeapon> weapon = player->Weapon();
  if (weapon && weapon->ItemWeapon() && weapon->ItemWeapon()->CurrAmmo() != weapon->MaxChargerAmmo()) weapon->Reload();
}
