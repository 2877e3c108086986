/*
 * Decides for a test player which way he walks, when he leaves the plane and what he carries. The
 * exit is chosen at the first question of a flight and kept, so ForgetExit has to be called before
 * the next one.
 */
#include "devtools/testing/PlayerBotManager.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ProductItemConverter.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"

PlayerBotManager& PlayerBotManager::Instance() {
  static thread_local PlayerBotManager instance;
  return instance;
}

Vector3 PlayerBotManager::Drive(const SceneObject& character) {
  constexpr float speed = 5;
  const Ref<BrawlfieldsController>& royale = BrawlfieldsController::instance;
  const auto safe = royale && royale->killSphere ? royale->killSphere->GetCurrentSphere() : std::nullopt;
  // Without a sphere he walks straight ahead.
  return (safe ? (safe->position - character.Position()).Normalized() : character.Forward()) * speed;
}

bool PlayerBotManager::WantsOut(float flown, float wholeWay) {
  // Chosen once, as a new draw at each call would keep moving the exit. The draw starts at 0.1
  // because 0 means not chosen; in a crowd, a way of 800 gives 400.
  if (_randDist == 0) _randDist = crowd ? wholeWay / 2 : Random::Shared().Range(0.1f, wholeWay);
  return flown > _randDist;
}

void PlayerBotManager::AddItemToInventory() {
  constexpr int plenty = 1'000'000;  // and there is room for what he finds
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  inventory->AddItem(StorageType::firstWeapon, ProductItemConverter::Make("Weapon_Rifle01"));
  inventory->AddItem(StorageType::stored, ProductItemConverter::GetItemAmmo(WeaponAmmoType::rifle, plenty));
}
