/*
 * A click asks the inventory controller to reload the weapon in hand, but only while the local
 * player is alive.
 */
#include "controls/aiming/ButtonRecharge.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "inventory/carrying/InventoryController.h"

DESCRIBE(ButtonRecharge, TouchButtonDelayed) {}

void ButtonRecharge::SetClicked() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && !player->isDead()) InventoryController::ReloadWeaponInHands();
}
