/*
 * Brings enemies in, keeps the player supplied and ends when all are dead. OnStart adapts hints
 * and texts to auto fire, then SpawnEnemys sends each enemy along its way; on arrival
 * OnCompleteMainTrajectorie decides what it does next, firing or walking in circles. The enemies
 * list must be filled before OnStart, in the order of EnemyParameterses, because both are read by
 * the same index.
 */
#include "tutorial/firstmatch/GamePlayTutorialStepKill.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/navigation/LoockAt.h"
#include "npc/navigation/Mover.h"

DESCRIBE_RECORD(EnemyParameters) {
  FIELD(trajectories).Required();
  FIELD(enemyWeapon);
}

DESCRIBE(GamePlayTutorialStepKill, GamePlayTutorialStep) {
  FIELD(enemyPrefabName);
  FIELD(EnemyParameterses);
  FIELD(pointerIcon);
  FIELD(_listTagsForDeleteAnimations);
  FIELD(autoFireMessage).Term();
  FIELD(autoFireTask).Term();
}
DESCRIBE(GamePlayTutorialStepKillEnemies, GamePlayTutorialStepKill) {}
DESCRIBE(GamePlayTutorialStepKillZombies, GamePlayTutorialStepKill) { FIELD(loopedTrajectories).Required(); }

namespace {

/// Who has wasted all he had could not go on. The gun that ran dry was put away for him.
void Resupply(PlayerInventory& inventory) {
  const auto guns = inventory.Weapons();
  for (const std::shared_ptr<ItemWeapon>& gun : guns) {
    // A gun is refilled only when it is empty and no ammo of its type is left: with MaxChargerAmmo
    // 30 it then gets 90 rounds.
    if (gun->CurrAmmo() > 0 || inventory.GetCountAmmo(gun->WeaponAmmoType) > 0) continue;
    inventory.AddItem(StorageType::stored,
                      ProductItemConverter::GetItemAmmo(gun->WeaponAmmoType, 3 * gun->MaxChargerAmmo));
    if (!inventory.SelectedWeapon()) inventory.SetSelectedWeapon(gun);
  }
  if (guns.empty() && inventory.GetItemsByType(ItemType::grenade).empty())
    inventory.AddItem(StorageType::stored, ProductItemConverter::Make("Weapon_Frag01", 5));
}

}  // namespace

void GamePlayTutorialStepKill::OnStart() {
  // This must precede the base OnStart, which copies the hints and shows the texts. Message and
  // task are replaced together, so an empty autoFireTask replaces the usual task too.
  if (CustomiseSettings::AutoFire) {
    for (const std::string& tag : _listTagsForDeleteAnimations)
      std::erase_if(uiAnimations, [&](const ObjectAndTag& hint) { return hint.tag == tag; });
    if (!autoFireMessage.empty()) {
      gialogMessage = autoFireMessage;
      taskMessage = autoFireTask;
    }
  }
  GamePlayTutorialStep::OnStart();
  SpawnEnemys();
}

void GamePlayTutorialStepKill::SpawnEnemys() {
  for (size_t i = 0; i < enemies.size(); ++i) {
    MobBehavior& enemy = *enemies[i];
    SceneObject& way = *EnemyParameterses[i].trajectories;
    way.SetActive(false);
    // Placed and turned before it is switched on, so that it does not show up elsewhere first.
    enemy.object.SetPosition(way.Child(0).Position());
    enemy.loockAtDirecion->SetDirection(way.Child(1).Position());
    enemy.object.SetActive(true);
    enemy.Respawn();
    enemy.loockAtDirecion->Enable();
    PointAt(*enemy.headPoint, pointerIcon);
    enemy.mover->StartMovement(way.Children(), false, [self = Ref(this), &enemy] {
      // Switched off before the hook runs, because the zombies' hook switches it on again.
      enemy.loockAtDirecion->Disable();
      if (self) self->OnCompleteMainTrajectorie(enemy);
    });
  }
}

bool GamePlayTutorialStepKill::IsDone() {
  Resupply(*InventoryController::Inventory());
  // Without enemies this holds at once. They go back to the pool only once, since the true result
  // makes Update call OnComplete, and a step that is no longer active is not asked again.
  if (!std::ranges::all_of(enemies, [](const Ref<MobBehavior>& enemy) { return enemy->isDead(); })) return false;
  for (const Ref<MobBehavior>& enemy : enemies) PoolManager::instance->ReturnToPool(enemy->object.name, enemy->object);
  return true;
}

void GamePlayTutorialStepKillEnemies::OnCompleteMainTrajectorie(MobBehavior& enemy) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;  // he has skipped the rest
  enemy.loockAtTarget->target = player->object;
  enemy.loockAtTarget->Enable();
  enemy.StartShooting();
}

void GamePlayTutorialStepKillZombies::OnStart() {
  GamePlayTutorialStepKill::OnStart();
  PlayerInventory& inventory = *InventoryController::Inventory();
  for (const std::shared_ptr<ItemWeapon>& gun : inventory.Weapons()) inventory.RemoveItem(gun);
  // With the guns gone, only the last branch of Resupply still applies, which gives new grenades
  // when none remain.
  inventory.SetSelectedWeapon(nullptr);
  for (const Ref<SceneObject>& circle : loopedTrajectories) circle->SetActive(false);
}

void GamePlayTutorialStepKillZombies::OnCompleteMainTrajectorie(MobBehavior& enemy) {
  // The circle is found by the enemy's place in the list: the third, at index 2, takes
  // loopedTrajectories[2]. With fewer circles than enemies, at() throws.
  const size_t index = std::ranges::find(enemies, &enemy, &Ref<MobBehavior>::Get) - enemies.begin();
  enemy.loockAtDirecion->Enable();
  enemy.mover->StartMovement(loopedTrajectories.at(index)->Children(), true, nullptr);
}
