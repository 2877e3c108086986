#include "devtools/testing/PlayerBotManager.h"

#include "combatants/player/PlayerBehavior.h"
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
  return (safe ? (safe->position - character.Position()).Normalized() : character.Forward()) * speed;
}

void PlayerBotManager::GetOutFromPlane(Vector3 startPosition, Vector3 endPosition, Vector3 currPosition) {
  const float way = Distance(startPosition, endPosition);
  if (_randDist == 0) _randDist = crowd ? way / 2 : Random::Shared().Range(0.1f, way);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (Distance(startPosition, currPosition) > _randDist && player && player->inPlane) player->ParachuteStage(true);
}

void PlayerBotManager::AddItemToInventory() {
  constexpr int plenty = 1'000'000;  // and there is room for what he finds
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  inventory->AddItem(StorageType::firstWeapon, ProductItemConverter::Make("Weapon_Rifle01"));
  inventory->AddItem(StorageType::stored, ProductItemConverter::GetItemAmmo(WeaponAmmoType::rifle, plenty));
}
