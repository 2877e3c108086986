/*
 * Puts a single weapon into a local chest and takes the chest away again, either once it is empty
 * or after HIDE_SECOND. Offer places it and starts the timer, while the overrides decide who may
 * take the weapon and how it looks.
 */
#include "inventory/chests/PreviewBetterWeapon.h"

#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/ChestItemsPreset.h"
#include "inventory/pickup/LootPreviewPool.h"

void PreviewBetterWeaponChest::Offer(const ItemPtr& weapon, Vector3 place) {
  ChestController& controller = *ChestController::instance;
  BaseChest& chest = controller.PutLocalChestWithItems(TypeChest::PreviewBetterWeapon, place, {weapon});
  controller.StartRoutine(HideChest(chest));
}

Routine PreviewBetterWeaponChest::HideChest(Ref<BaseChest> chest) {
  co_await Seconds(HIDE_SECOND);
  // The chest may be gone once the wait is over, hence the check.
  if (chest) ChestController::instance->ReturnChestInPool(*chest);
}

void PreviewBetterWeaponChest::ActionChestBecameEmpty() {
  // The base class finishes its own work before the chest goes back to the pool.
  BaseChest::ActionChestBecameEmpty();
  ChestController::instance->ReturnChestInPool(*this);
}

int PreviewBetterWeaponChest::CanPickUpItem(const ItemPtr& item) const {
  // The answer is 1 only for a weapon, and only while the player has an inventory.
  return ItemAs<ItemWeapon>(item) && InventoryController::Inventory();
}

void PreviewBetterWeaponChest::PickUpItem(const ItemPtr& item) {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;  // the match ended while he bent down
  item->IsShowColor = true;
  DeathmatchItemPickUpManager::ChangeEquip(*inventory, ItemAs<ItemWeapon>(item));
}

void PreviewBetterWeaponChest::GetOnCreateCallback(LootPreviewItem& preview) {
  if (const auto& field = chestItemsPreset->particlesForBetterWeapon) field->SetColor(preview.previewItem->Color());
  preview.Float();
}
