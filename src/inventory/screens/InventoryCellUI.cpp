/*
 * Draws an inventory cell and carries out what happens when another cell is dropped on it. SetItem
 * moves the ammo subscription to the new weapon and refreshes label, colors, selection and
 * cooldown fill. Moves go to PlayerInventory, and whatever part of a stack does not fit is handed
 * on by GiveBackRest. The cells keep their item after a removal, and Swap relies on this when it
 * adds an item that has already left its storage. The equipped cells narrow down which items they
 * take and also equip them.
 */
#include "inventory/screens/InventoryCellUI.h"

#include "buffs/sources/BuffController.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "engine/widgets/layout/ScrollView.h"
#include "hud/Showing.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/screens/InventoryDragDropUI.h"

DESCRIBE(InventoryCellUI, InventoryCellBaseUI) {
  FIELD(_spriteBG).Required();
  FIELD(_spriteSelectedBG).Required();
  FIELD(_spriteLockBG);
  FIELD(_emptyHint);
  FIELD(_colorBG);
  FIELD(_countLabel).Required();
  FIELD(_inventoryDragDropUI).Required();
  FIELD(_spriteApplication).Required();
  FIELD(_spriteCooldown).Required();
  FIELD(_percentAmmot);
  FIELD(_colorDefault);
  FIELD(_colorEnding);
}
DESCRIBE(InventoryCellEquippedUI, InventoryCellUI) {}
DESCRIBE(InventoryCellGrenadeUI, InventoryCellEquippedUI) {}
DESCRIBE(InventoryCellConsumableCooldown, InventoryCellEquippedUI) {}

// --- What it shows ---

void InventoryCellUI::SetItem(const ItemPtr& item) {
  if (_inventoryDragDropUI->IsCarried()) {  // what comes and goes meanwhile does not change it under the finger
    Inventory().NeedRefresh = true;
    return;
  }
  // Must happen before the base replaces the item; afterwards the old weapon is out of reach and
  // would go on calling SetLabel here.
  if (const auto weapon = ItemAs<ItemWeapon>(Item())) weapon->onChangeCurrAmmo.RemoveAll(this);
  // Compared before the item is replaced, so that a refresh with an equal item leaves a running
  // cooldown fill alone.
  const bool isAnother = !ItemBase::Equal(item, Item());
  InventoryCellBaseUI::SetItem(item);
  if (const auto weapon = ItemAs<ItemWeapon>(item)) weapon->onChangeCurrAmmo.Add(this, &InventoryCellUI::SetLabel);
  if (isAnother) ResumeCooldown();

  SetIsLock(false);
  SetLabel();
  if (_emptyHint) _emptyHint->SetActive(!item);
  if (_colorBG) _colorBG->object.SetActive(item && item->IsShowColor);
  if (_colorBG && item) _colorBG->color = item->Color();
  _spriteSelectedBG->SetActive(IsSelected());
  _spriteBG->SetActive(!IsSelected());
}

void InventoryCellUI::SetIsLock(bool isLock) {
  if (_spriteLockBG) _spriteLockBG->SetActive(isLock);
}

bool InventoryCellUI::IsSelected() const {
  // Compares the item itself, not the product, so of two equal weapons only the one in his hands
  // is marked.
  return Item() && Item() == Inventory().SelectedWeapon() && Inventory().IsWeaponStorage(StorageType);
}

void InventoryCellUI::SetLabel() {
  const auto weapon = ItemAs<ItemWeapon>(Item());
  // Weapons lying in the environment show no rounds.
  const bool showsRounds =
      weapon && weapon->WeaponAmmoType != WeaponAmmoType::none && StorageType != StorageType::environment;
  const bool showsUnits = ItemAs<ItemConsumable>(Item()) && Item()->Count() > 0;
  _countLabel->object.SetActive(showsRounds || showsUnits);
  if (showsUnits) _countLabel->text = ToText(Item()->Count());
  if (showsRounds) _countLabel->text = AmmoText(weapon->CurrAmmo(), Inventory().GetCountAmmo(weapon->WeaponAmmoType));

  // Multiplied out instead of divided, so nothing is lost to rounding: with a magazine of 30 and a
  // limit of 20 per cent, 6 rounds are low (600 <= 600) and 7 are not.
  const bool runsLow =
      showsRounds && IsSelected() && weapon->CurrAmmo() * 100 <= weapon->MaxChargerAmmo * _percentAmmot;
  _countLabel->color = runsLow ? _colorEnding : _colorDefault;
}

void InventoryCellUI::AddScrollViewDragScript(ScrollView& scrollView) {
  scrollView.onDragStarted.Add(this, [this] { _inventoryDragDropUI->CancelPress(); });
  for (SceneObject* part : {&object, _itemGO.Get()}) part->Add<DragForwarder>().view = scrollView;
}

// --- The fill ---

void InventoryCellUI::ShowCooldown(float delay, bool isApplication, float startValue) {
  // A fill already under way is not restarted; ResumeCooldown calls HideCooldown first to clear
  // it.
  if (tween) return;
  currentSprite = isApplication ? _spriteApplication : _spriteCooldown;
  currentSprite->object.SetActive(true);
  currentSprite->SetFillAmount(startValue);
  // Only the rest of the time is played: a start at 0.25 with a delay of 8 runs for 0.75 * 8 = 6
  // seconds.
  tween = TweenFill(*currentSprite, 1, (1 - startValue) * delay).Ease(Ease::Linear).OnComplete(this, [this] {
    currentSprite->object.SetActive(false);
  });
}

void InventoryCellUI::HideCooldown() {
  Tweens::Kill(std::exchange(tween, nullptr));
  if (currentSprite) currentSprite->object.SetActive(false);
}

/// A new item may be in the middle of its wait.
void InventoryCellUI::ResumeCooldown() {
  HideCooldown();
  const Ref<BuffController>& buffs = BuffController::instance;
  const float timeLeft = Item() && buffs ? buffs->GetCurentTimeCooldown(Item()->Id) : 0;
  const float delay = timeLeft > 0 ? buffs->GetFullTimeCooldown(Item()->Id) : 0;
  // With 4 of 10 seconds left the fill starts at (10 - 4) / 10 = 0.6 and runs for the remaining 4.
  if (delay > 0) ShowCooldown(delay, buffs->GetIsTimeApplicationOrCooldown(Item()->Id), (delay - timeLeft) / delay);
}

// --- Moves ---

bool InventoryCellUI::IsAvalible(const InventoryCellBaseUI& source) const {
  // A drop within the same storage is refused, as is an item whose type the storage does not
  // accept.
  return source.StorageType != StorageType && Inventory().CheckItemType(StorageType, source.Item());
}

bool InventoryCellUI::CanAdd(const InventoryCellBaseUI& source) const {
  return Inventory().CheckCount(StorageType, source.Item());
}

/// Stacks of one product join instead.
bool InventoryCellUI::CanSwap(const InventoryCellBaseUI& source) const {
  return source.Item() && Item() && !ItemBase::Equal(source.Item(), Item()) && IsAvalible(source) &&
         source.CanTakeInExchange(*this);
}

bool InventoryCellUI::AddItem(InventoryCellBaseUI& source) { return TakeFrom(source) > 0; }

// Returns how many units were placed, which may be fewer than the source holds. The item must have
// left its source already, because the rest is added back there.
int InventoryCellUI::TakeFrom(const InventoryCellBaseUI& source) {
  if (!source.Item()) return 0;
  const int placed = Inventory().AddItem(StorageType, source.Item());
  GiveBackRest(source, placed);
  return placed;
}

bool InventoryCellUI::MoveItem(InventoryCellBaseUI& source) {
  // A source without a storage cannot be named to the inventory's MoveItem, so its item is removed
  // and added in two steps.
  if (source.StorageType == StorageType::none) return InventoryCellBaseUI::MoveItem(source);
  const int placed = Inventory().MoveItem(source.Item(), source.StorageType, StorageType);
  // When nothing was placed there is no rest to hand back.
  if (placed > 0) GiveBackRest(source, placed);
  return placed > 0;
}

/// An attachment that came off a weapon has no storage to go back to: it falls to the ground.
void InventoryCellUI::GiveBackRest(const InventoryCellBaseUI& source, int placed) {
  const bool hasStorage = source.StorageType != StorageType::none;
  Inventory().AddRest(hasStorage ? source.StorageType : StorageType::environment, source.Item(), placed);
}

bool InventoryCellUI::Swap(InventoryCellBaseUI& source) {
  const bool isOntoLoot = StorageType == StorageType::environment;
  // Two storages of the player are exchanged by the inventory in one call. The steps below serve
  // swaps with the ground or with a source that has no storage.
  if (!isOntoLoot && source.StorageType != StorageType::none && source.StorageType != StorageType::environment)
    return Inventory().SwapItems(source.StorageType, source.Item(), StorageType, Item());

  // Read before anything is removed, since removing the weapon can change what is selected.
  const bool wasInHands = IsSelected();
  // Onto loot, the source throws its item, which puts it on the ground, so only the loot still has
  // to be added to the source. Otherwise the source's item is just taken out and is added here
  // further down.
  if (!(isOntoLoot ? source.ThrowItem() : source.RemoveItem())) return false;
  if (RemoveItem()) source.AddItem(*this);
  // If the weapon given away was in his hands, the one that replaces it is selected.
  if (!isOntoLoot && AddItem(source) && wasInHands) Inventory().SetSelectedWeapon(source.Item());
  return true;
}

bool InventoryCellUI::RemoveItem() { return Inventory().RemoveItem(StorageType, Item()); }

bool InventoryCellUI::ThrowItem() {
  // What lies in the environment cannot be thrown again.
  return StorageType != StorageType::environment && Inventory().ThrowItem(StorageType, Item());
}

// --- Ready for quick use ---

void InventoryCellEquippedUI::SetLabel() {
  // Counts the product over the inventory instead of using the count of this one stack.
  const int count = Inventory().GetCountItem(Item());
  if (Item()) Item()->SetCount(count);  // a drag takes them all
  // At 0 the icon disappears although the cell still has its item.
  _itemGO->SetActive(count > 0);
  InventoryCellUI::SetLabel();
}

bool InventoryCellEquippedUI::IsAvalible(const InventoryCellBaseUI& source) const {
  // The cell's own type check comes on top of the storage's.
  return Takes(source.Item()) && InventoryCellUI::IsAvalible(source);
}

bool InventoryCellEquippedUI::AddItem(InventoryCellBaseUI& source) {
  if (TakeFrom(source) > 0) Equip(source.Item());
  return false;
}

bool InventoryCellGrenadeUI::IsSelected() const {
  // Compares products and not objects, so the cell is also marked when another stack of the same
  // grenade is in hand.
  return Item() && ItemBase::Equal(Item(), Inventory().SelectedWeapon());
}

bool InventoryCellGrenadeUI::Takes(const ItemPtr& item) const { return ItemAs<ItemGrenade>(item) != nullptr; }

void InventoryCellGrenadeUI::Equip(const ItemPtr& item) { Inventory().SetEquippedGrenade(ItemAs<ItemGrenade>(item)); }

bool InventoryCellConsumableCooldown::Takes(const ItemPtr& item) const {
  return ItemAs<ItemConsumableCooldown>(item) != nullptr;
}

void InventoryCellConsumableCooldown::Equip(const ItemPtr& item) {
  Inventory().SetEquipableItemConsumableCooldown(ItemAs<ItemConsumableCooldown>(item));
}
