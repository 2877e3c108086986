/*
 * Turns a kill by the local player into rewards. Wake subscribes OnKill to the kill event; OnKill
 * lets Pay settle experience and money, then hands what Pockets has drawn to LeaveBox, which runs
 * on as a routine. The chances and amounts come from the dead enemy, and each reward has its own
 * draw.
 */
#include "npc/mobs/MobSpoils.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "hud/messages/FlyingPointsController.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ProductItemConverter.h"
#include "match/GameController.h"
#include "match/rounds/GameRoundStatistic.h"
#include "missions/achievements/AchievementsManager.h"
#include "npc/street/EnemyBehavior.h"
#include "progression/levels/LevelManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(MobSpoils, Component) {}

namespace {

// The draw runs from 0 to 99, so 0 percent never hits, 100 always does, and 30 hits on 0 to 29.
bool IsLucky(int percent) { return Random::Shared().Range(0, 100) < percent; }

}  // namespace

void MobSpoils::Wake() { EnemyBehavior::OnKilledByMe.Add(this, &MobSpoils::OnKill); }

void MobSpoils::OnKill(EnemyBehavior& enemy) {
  Pay(enemy);
  if (const ItemList items = Pockets(enemy); !items.empty())
    StartRoutine(LeaveBox(enemy.object.Position() + Vector3::Up, items));
}

void MobSpoils::Pay(const EnemyBehavior& enemy) {
  GameRoundStatistic& round = GameRoundStatistic::Instance();
  if (IsLucky(enemy.percentForDropExperience)) {
    LevelManager::AddExpiriance(enemy.expirienceReward);
    round.ExperienceOfMobs += enemy.expirienceReward;
  }
  // Without money there is nothing to count or show, but experience given above stays.
  if (!IsLucky(enemy.percentForDropMoney) || !settings::AddMoney(enemy.moneyReward, enemy.RewardIn)) return;
  if (enemy.RewardIn == MoneyType::Cash) round.CashOfMobs += enemy.moneyReward;
  if (GameController::IsPlaying(TypeGame::normal)) AchievementsManager::Count(Deed::CollectCash);  // in the city
  if (const Ref<FlyingPointsController>& display = FlyingPointsController::instance)
    display->AddFlyingPoints(enemy.object.Position() + Vector3::Up,
                             enemy.RewardIn == MoneyType::Gold ? PointsType::Gold : PointsType::Cash, true);
}

ItemList MobSpoils::Pockets(const EnemyBehavior& enemy) {
  ItemList items;
  const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
  // The rounds fit the weapon in the player's hands, not the dead one's: two full magazines, so 60
  // where one holds 30.
  if (weapon && weapon->ItemWeapon() && IsLucky(enemy.ammoDropCh))
    items.push_back(
        ProductItemConverter::GetItemAmmo(weapon->ItemWeapon()->WeaponAmmoType, 2 * weapon->MaxChargerAmmo()));
  // Not the shop's: using one of those takes it from what he owns.
  if (IsLucky(enemy.healthDropCh)) items.push_back(ProductItemConverter::Make("RAVLO_Medkit_Bandage"));
  if (IsLucky(enemy.itemChanceDrop)) items.push_back(ProductItemConverter::Make("RAVLO_Weapon_Frag01"));
  // OnKill asks whether the list is empty, and a null in it would bring a box with nothing inside.
  std::erase(items, nullptr);
  return items;
}

// Place and items are taken by value, because the routine outlives OnKill and its locals.
Routine MobSpoils::LeaveBox(Vector3 place, ItemList items) {
  co_await Seconds(1);  // he is still falling
  const Ref<ChestController> chests = ChestController::instance;
  const Ref<BaseChest> box = chests->PutLocalChestWithItems(TypeChest::LOOTBOX, chests->GroundBelow(place), items);
  co_await Seconds(boxSeconds);
  // A box that was emptied or is no longer local is left alone.
  if (box && box->isLocal && !box->listItem.empty()) chests->ReturnChestInPool(*box);
}
