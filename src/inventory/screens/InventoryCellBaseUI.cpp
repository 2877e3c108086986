/*
 * Holds the part common to inventory cells: the item shown, its icon and the ammo text.
 */
#include "inventory/screens/InventoryCellBaseUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "inventory/carrying/InventoryController.h"

DESCRIBE(InventoryCellBaseUI, Component) {
  FIELD(_itemGO).Required();
  FIELD(_itemTexture).Required();
  FIELD(_activeSprite);
  FIELD(_activeHelperSprite);
}

PlayerInventory& InventoryCellBaseUI::Inventory() { return *InventoryController::Inventory(); }

std::string InventoryCellBaseUI::AmmoText(int rounds, int reserve) { return Join(rounds, "/", reserve); }

// Without an item the old texture stays set, but the object that holds the icon is switched off.
void InventoryCellBaseUI::SetItem(const ItemPtr& item) {
  _item = item;
  _itemGO->SetActive(item != nullptr);
  if (item) _itemTexture->texture = item->Texture;
}
