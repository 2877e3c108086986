/*
 * Shows a panel about one piece of loot and draws a line from it to the model in the world. Show
 * sets the target and activates the object, LateUpdate redraws the line each frame, and OnDisable
 * clears both target and line. PickUp hands the target's item to its chest.
 */
#include "inventory/pickup/LootPickUpUI.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Line.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/pickup/LootPreviewPool.h"
#include "inventory/screens/ItemPreviewInfo.h"

DESCRIBE(LootPickUpUI, Component) {
  FIELD(itemPreviewInfo).Required();
  FIELD(lineStartAtInterface).Required();
  FIELD(startPositionOffset);
}
DESCRIBE(ButtonPickUpLoot, TouchButtonDelayed) { FIELD(_lootPickUpUI).Required(); }

thread_local Ref<LootPickUpUI> LootPickUpUI::instance;

namespace {

Ref<Line> PickUpLine() { return ChestController::instance ? ChestController::instance->arrowLineForPickUpUI : nullptr; }

}  // namespace

void LootPickUpUI::Show(LootPreviewItem& preview) {
  currentLootPreviewItem = preview;
  const PlayerInventory& inventory = *InventoryController::Inventory();
  const ItemPtr& held = inventory.SelectedWeapon();
  const ItemType type = preview.previewItem->Type;
  // A held weapon of the same type is preferred for the comparison; otherwise the inventory
  // supplies its item of that type.
  itemPreviewInfo->ShowInfo(preview.previewItem, held && held->Type == type ? held : inventory.GetItemByType(type));
  object.SetActive(true);
}

void LootPickUpUI::OnDisable() {
  itemPreviewInfo->HideInfo();
  currentLootPreviewItem = nullptr;
  if (const Ref<Line> line = PickUpLine()) line->points.clear();
}

void LootPickUpUI::LateUpdate() {
  // LootPreviewPool::Return clears previewItem, so the panel closes once its model goes back to
  // the pool.
  if (!currentLootPreviewItem || !currentLootPreviewItem->previewItem) return Hide();
  const Ref<Line> line = PickUpLine();
  const Ref<Camera> hud = Camera::Drawing(object.Layer()), world = Camera::Main();
  if (!line || !hud || !world) return;
  Vector3 start = hud->WorldToScreen(lineStartAtInterface->Position());
  // The HUD camera gives x and y on the screen; z is replaced by the distance at which the world
  // camera projects the point back.
  start.z = startPositionOffset;
  line->points = {world->ScreenToWorld(start), currentLootPreviewItem->object.Position()};
}

void LootPickUpUI::PickUp() {
  const Ref<LootPreviewItem> preview = currentLootPreviewItem;
  if (preview && preview->BaseChest) preview->BaseChest->TakeByHand(preview->previewItem);
}
