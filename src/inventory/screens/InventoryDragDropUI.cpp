/*
 * Turns a press, hold and drop on an inventory cell's item into changes of the storages. OnPress
 * lets one item be pressed at a time through the shared _pressed, and CancelPress ends that,
 * whether by release, drop or disabling. OnDropped then brings the cells up to date, rejects
 * surfaces that take no drop, and leaves it to MoveItem to throw, swap, add or move. In loadout
 * games a move that succeeds also changes the weapon slot.
 */
#include "inventory/screens/InventoryDragDropUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/touch/Finger.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryUI.h"
#include "inventory/screens/InventoryWeaponUpgradeCellUI.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"

DESCRIBE(InventoryDragDropUI, DragDropItem) { FIELD(_myCellUI).Required(); }
DESCRIBE(InventoryCellBlock, Component) {}

thread_local Ref<InventoryDragDropUI> InventoryDragDropUI::_pressed;

namespace {

/// Such as the message that the link is broken: what is dropped on it is not dropped beside the bag.
bool IsAboveTheBag(const SceneObject& surface) {
  // A surface without a panel, or with one at the same depth as the weapon panel, does not count
  // as above the bag.
  const Ref<Panel> panel = surface.FindAbove<Panel>();
  return panel && panel->depth > InventoryUI::instance->_weaponPanel->Find<Panel>()->depth;
}

}  // namespace

void InventoryDragDropUI::Start() { holdDelay = InventoryUI::instance->pressAndHoldDelay; }

// --- Holding ---

void InventoryDragDropUI::OnPress(bool isPressed) {
  if (!isPressed) {
    // Another finger that lifts off the item must not end the press of the one that holds it.
    if (touch.Get() == &Finger::Current()) CancelPress();
  } else if (!_pressed) {
    _pressed = this;
    DragDropItem::OnPress(true);
    CheckItemOnUpgrade(true);
  }
}

void InventoryDragDropUI::Update() {
  DragDropItem::Update();
  ShowActive();
}

void InventoryDragDropUI::OnDisable() {
  CancelPress();
  DragDropItem::OnDisable();
}

void InventoryDragDropUI::CancelPress() {
  // OnDisable and OnDropped call this whether or not the item is still pressed, so an item that
  // isn't the pressed one must leave the other's press alone.
  if (_pressed.Get() != this) return;
  _pressed = nullptr;
  Forget();
  ShowActive();
  CheckItemOnUpgrade(false);
}

void InventoryDragDropUI::ShowActive() const {
  if (_myCellUI->_activeSprite) _myCellUI->_activeSprite->SetActive(isInteractable);
}

void InventoryDragDropUI::CheckItemOnUpgrade(bool isPressed) const {
  if (!InventoryUI::instance) return;
  // On release `upgrade` is null, so the same loop that lights the matching slots switches all of
  // them off.
  const auto upgrade = isPressed ? ItemAs<ItemWeaponUpgrade>(_myCellUI->Item()) : nullptr;
  for (const auto& weapon : InventoryUI::instance->WeaponUpgradeCell())
    for (const auto& slot : weapon->Cells)
      slot->_activeHelperSprite->SetActive(upgrade && slot->weaponUpgradeType == upgrade->WeaponUpgradeType);
}

// --- Dropping ---

void InventoryDragDropUI::OnDropped(Ref<SceneObject> surface) {
  CancelPress();
  DragDropItem::OnDropped(surface);
  // Remembered before the refresh, which may put another item into this cell.
  const ItemPtr carried = _myCellUI->Item();
  InventoryUI::instance->RefreshIfNeeded();  // cells must tell the truth before they act
  if (!ItemBase::Equal(_myCellUI->Item(), carried)) TakeBack(carried);
  // The item is read again because TakeBack may have found nothing and left the cell empty.
  if (!_myCellUI->Item() || !surface || surface->FindAbove<InventoryCellBlock>() || IsAboveTheBag(*surface)) return;
  const Ref<InventoryCellBaseUI> target = surface->FindAbove<InventoryCellBaseUI>();
  if (!target && !InventoryUI::instance->IsOpen()) return;  // in a fight a thumb slips off a weapon
  // In loadout games MoveItem returns false without a target, so `target` is set wherever it is
  // dereferenced below.
  if (MoveItem(target) && GameController::IsPlaying(InstanceConfigFactory::LoadoutGames))
    DeathMatchEquipManager::Instance().ChangeWeaponSlot(target->StorageType, _myCellUI->StorageType);
}

/// Others came or went while he carried it, and one of them has its cell now.
void InventoryDragDropUI::TakeBack(const ItemPtr& carried) const {
  PlayerInventory& inventory = *InventoryController::Inventory();
  _myCellUI->SetItem(inventory.GetItem(_myCellUI->StorageType, carried));
  // The cell now shows what he carried and not what the refresh gave it, so the cells have to be
  // filled again after the drop.
  inventory.NeedRefresh = true;
}

bool InventoryDragDropUI::MoveItem(const Ref<InventoryCellBaseUI>& target) {
  InventoryCellBaseUI& source = *_myCellUI;
  // No cell and a loot cell mean the same here: throw the item away, which loadout games refuse.
  if (!target || target->StorageType == StorageType::environment)
    return !GameController::IsPlaying(InstanceConfigFactory::LoadoutGames) && source.ThrowItem();
  if (target == _myCellUI || !target->IsAvalible(source)) return false;
  // Swapping goes before adding, and its result is final: a swap that fails doesn't fall through
  // to the steps below.
  if (target->CanSwap(source)) return target->Swap(source);
  if (!target->CanAdd(source)) return false;
  // Loot is taken out of its storage first and added only if that worked, so a failed removal
  // can't leave it in both places.
  if (source.StorageType == StorageType::environment) return source.RemoveItem() && target->AddItem(source);
  return target->MoveItem(source);
}
