/*
 * Decides whether the local player is offered a better copy of the weapon his victim held. Chance
 * returns 0 unless all conditions hold, and Execute rolls against it before building a new item
 * from the weapon's product.
 */
#include "inventory/pickup/PlayerDropManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "foundation/Team.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PreviewBetterWeapon.h"
#include "inventory/items/ProductItemConverter.h"
#include "match/GameController.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerDropManager, Component) {}

int PlayerDropManager::Chance(const PlayerDropParams& param) const {
  if (GameController::IsPlaying(TypeGame::Zombie) || ChestController::IsRoyaleLoot()) return 0;
  const Ref<PlayerBehavior> victim = object.Find<PlayerBehavior>();
  const Ref<PlayerBehavior>& killer = param.killer;
  if (!killer || killer == victim || killer != PlayerBehavior::MyPlayer() || !param.killerInventory) return 0;
  // Players without a team are not allies, even though their teams compare equal.
  if (killer->localTeam() != Team::None && killer->localTeam() == victim->localTeam()) return 0;
  if (!victim->Weapon() || !victim->Weapon()->ItemWeapon()) return 0;

  const ItemWeapon& dropped = *victim->Weapon()->ItemWeapon();
  const ItemPtr own = param.killerInventory->GetItemByType(dropped.Type);
  if (own && !IsWorseThen(own->RaryType, dropped.RaryType)) return 0;
  // With own rarity 1 and dropped rarity 3 this gives 20 + 5 * 2 = 30; with no weapon of that
  // type, 20 + 5 * 3 = 35.
  return BASE_PROBABILITY +
         INC_PROBABILITY * (static_cast<int>(dropped.RaryType) - (own ? static_cast<int>(own->RaryType) : 0));
}

void PlayerDropManager::Execute(const PlayerDropParams& param) const {
  // The roll is at least 1, so a chance of 0 always returns here. Past this line Chance has
  // already checked that the victim has a weapon with an item.
  if (Chance(param) < Random::Shared().Range(1.0f, 100.0f)) return;
  const ItemPtr weapon =
      ProductItemConverter::ProductToItem(object.Find<PlayerBehavior>()->Weapon()->ItemWeapon()->Prototype);
  if (weapon) PreviewBetterWeaponChest::Offer(weapon, object.Position());
}
