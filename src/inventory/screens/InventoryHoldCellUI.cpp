/*
 * Sorts what a finger does on a cell into tap, hold and drag, and carries out the tap. BeginPress
 * marks the press as a tap and may start the wait for the popup; OnDrag cancels the press once the
 * finger has gone too far, and ShowInfoLater clears the mark when the popup opens. If the mark is
 * still there on release, OnPress calls CellButtonUI::Click, which reloads or reports the click to
 * the inventory's events.
 */
#include "inventory/screens/InventoryHoldCellUI.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/widgets/touch/Finger.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryInfoHolder.h"
#include "inventory/screens/InventoryUI.h"

DESCRIBE(InventoryHoldCellUI, Component) {
  FIELD(_myCellUI).Required();
  FIELD(_offset);
  FIELD(_delay);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}
DESCRIBE(CellButtonUI, Component) { FIELD(_inventoryCellUI).Required(); }

void InventoryHoldCellUI::OnPress(bool isPressed) {
  if (isPressed && !_currentTouch) return BeginPress();
  if (isPressed || _currentTouch.Get() != &Finger::Current()) return;
  // Read before Reset, which clears it. Reset itself comes before the click, so the popup is free
  // again by the time handlers run.
  const bool isTap = canDo;
  Reset();
  if (const auto button = _myCellUI->object.Find<CellButtonUI>(); button && isTap) button->Click();
}

void InventoryHoldCellUI::BeginPress() {
  canDo = true;
  _currentTouch = Finger::Current();
  _currentPos = _currentTouch->position;
  // Without a popup, or while another cell has claimed it, the press can still end as a tap; only
  // the wait is left out.
  const bool hasPopup = !InventoryUI::instance->CheckWeaponCell(*_myCellUI);
  if (hasPopup && InventoryInfoHolder::instance->Claim(*this)) _wait = StartRoutine(ShowInfoLater());
}

Routine InventoryHoldCellUI::ShowInfoLater() {
  co_await Seconds(_delay);
  // Only a popup that really opened uses up the tap. An empty cell or a consumable shows none, so
  // even a hold of 0.8 seconds on it counts as a tap.
  if (InventoryInfoHolder::instance->ShowInfoItem(_myCellUI->Item(), *_currentTouch)) canDo = false;
}

void InventoryHoldCellUI::OnDrag(Vector2) {
  if (!_currentTouch) return;
  const Vector2 way = _currentTouch->position - _currentPos;
  // The longer axis counts. With an offset of 0.1 on a screen 1080 pixels high the limit is 0.1 *
  // 1080 / 2 = 54 pixels.
  if (std::max(std::abs(way.x), std::abs(way.y)) >= _offset * Screen::Height() / 2) Reset();
}

void InventoryHoldCellUI::Reset() {
  _currentTouch = nullptr;
  canDo = false;
  // The waiting routine dereferences _currentTouch, which is null from here on, so it must not
  // resume.
  _wait.Stop();
  if (InventoryInfoHolder::instance) InventoryInfoHolder::instance->Release(*this);
}

// --- A tap ---

bool CellButtonUI::CanAct() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isDead()) return false;
  const ThirdPersonController& motor = *player->tController;
  const PlayerAnimatorWrapper& figure = *player->animatorWrapper;
  return !figure.changingState && !figure.InPickUpAnimation && motor.playerState != PlayerState::Stun && !motor.isDash;
}

void CellButtonUI::Click() {
  if (!CanAct()) return;
  InventoryUI::instance->RefreshIfNeeded();
  PlayerInventory& inventory = *InventoryController::Inventory();
  // Item and type are read once, after the refresh, so all handlers below get the same values even
  // if one of them changes the cell.
  const ItemPtr item = _inventoryCellUI->Item();
  const StorageType type = _inventoryCellUI->StorageType;

  // Goes before the events, so that the item is compared with the weapon that was selected before
  // this tap.
  if (inventory.IsWeaponStorage(type)) ReloadCurrentWeapon(item);
  inventory.EventsOf(type).onClickItem(item, {type, _inventoryCellUI});
  if (item && dynamic_cast<InventoryCellGrenadeUI*>(_inventoryCellUI.Get())) inventory.SetSelectedWeapon(item);
  if (inventory.IsWeaponStorage(type)) inventory.onClickWeaponStorage(item);
}

void CellButtonUI::ReloadCurrentWeapon(const ItemPtr& item) {
  if (ItemAs<ItemWeapon>(item) && item == InventoryController::Inventory()->SelectedWeapon())
    InventoryController::ReloadWeaponInHands();
}
