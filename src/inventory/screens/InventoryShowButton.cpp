/*
 * Shows how full the backpack is and opens or closes the inventory. InventoryWeight listens for
 * items that come and go and counts the cells anew each time; InventoryShowButton extends its
 * UpdateLable with a bar, and hides itself while the inventory is open.
 */
#include "inventory/screens/InventoryShowButton.h"

#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"

DESCRIBE(InventoryWeight, Component) { FIELD(countInStoredLabel).Required(); }
DESCRIBE(InventoryShowButton, InventoryWeight) {
  FIELD(uiSpriteBarinventory).Required();
  FIELD(_timeToFill);
  OPERATION(OnClick);
}
DESCRIBE(ButtonShowInventoryWindow, Component) { OPERATION(OnClick); }

void InventoryWeight::Start() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  inventory->onAddItemToStorage.Add(this, &InventoryWeight::OnChange);  // a backpack has given its cells by then
  inventory->onRemoveItemFromStorage.Add(this, &InventoryWeight::OnChange);
  // Shows the count before anything has changed. UpdateLable is virtual, so this first call fills
  // the bar of the HUD button too.
  OnChange(nullptr);
}

void InventoryWeight::OnChange(const ItemPtr&) {
  UpdateLable(*InventoryController::Inventory()->GetStorage(StorageType::stored));
}

void InventoryWeight::UpdateLable(const Storage& stored) {
  countInStoredLabel->text = Join(stored.CountCell(), "/", stored.MaxCountCell);
}

void InventoryShowButton::Start() {
  // Without an inventory the base returns early, but the button still has to follow the opening
  // and closing below.
  InventoryWeight::Start();
  InventoryUI::onOpenClose.Add(this, &InventoryShowButton::UpdateButton);
  UpdateButton();
}

void InventoryShowButton::UpdateButton() {
  object.SetActive(GameController::IsPlaying(GameTypes::Royale) && !InventoryUI::instance->IsOpen());
}

void InventoryShowButton::OnClick() { InventoryUI::instance->ShowHide(); }

void InventoryShowButton::UpdateLable(const Storage& stored) {
  InventoryWeight::UpdateLable(stored);
  // The cast prevents a whole-number division: 5 of 8 cells gives 0.625 and not 0.
  const float share = static_cast<float>(stored.CountCell()) / stored.MaxCountCell;
  // A fill that still runs is stopped first, or two tweens would move the same bar when items come
  // in quick succession.
  Tweens::Kill(_filling);
  _filling = TweenFill(*uiSpriteBarinventory, share, _timeToFill);
}

void ButtonShowInventoryWindow::OnClick() { InventoryUI::instance->ShowHide(); }
