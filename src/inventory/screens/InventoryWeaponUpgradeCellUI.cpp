/*
 * Shows a weapon with its attachment slots and turns drops into changes of the weapon's upgrades.
 * The weapon cell's SetItem hands each slot of the weapon to a slot cell through Show. A slot cell
 * passes drops back to the weapon cell, which finds the right slot by upgrade type. Removing is
 * left to the slot cells, since the weapon cell refuses it.
 */
#include "inventory/screens/InventoryWeaponUpgradeCellUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "inventory/carrying/PlayerInventory.h"

DESCRIBE(InventoryWeaponUpgradeCellUI, InventoryCellBaseUI) {
  FIELD(_spriteBG).Required();
  FIELD(_spriteSelectedBG).Required();
  FIELD(_countLabel).Required();
  FIELD(_titleLabel).Required();
  FIELD(Cells);
}
DESCRIBE(InventoryUpgradeCellUI, InventoryCellBaseUI) {
  FIELD(WeaponUpgradeCellUI).Required();
  FIELD(_spriteBG).Required();
}

// --- The weapon ---

void InventoryWeaponUpgradeCellUI::SetItem(const ItemPtr& item) {
  // Has to come before the base call, while Weapon() is still the old one; otherwise that weapon
  // would go on updating this label.
  if (Weapon()) Weapon()->onChangeCurrAmmo.RemoveAll(this);
  InventoryCellBaseUI::SetItem(ItemAs<ItemWeapon>(item));
  const bool isSelected = Item() && Item() == Inventory().SelectedWeapon();
  _spriteSelectedBG->SetActive(isSelected);
  _spriteBG->SetActive(!isSelected);
  // Stands before the early return, so that an empty cell clears its slots too.
  SetUpgrades();
  if (!Item()) return;
  _titleLabel->text = Item()->GetLocalizationTitle();
  _titleLabel->color = Item()->Color();
  SetLabel();
  Weapon()->onChangeCurrAmmo.Add(this, &InventoryWeaponUpgradeCellUI::SetLabel);
}

void InventoryWeaponUpgradeCellUI::SetLabel() {
  const WeaponAmmoType kind = Weapon()->WeaponAmmoType;
  _countLabel->object.SetActive(kind != WeaponAmmoType::none);
  _countLabel->text = AmmoText(Weapon()->CurrAmmo(), Inventory().GetCountAmmo(kind));
}

void InventoryWeaponUpgradeCellUI::SetUpgrades() {
  // Cells beyond the weapon's slots get a default UpgradeSlot. With 3 slots and 5 cells those are
  // cells 3 and 4.
  const size_t slots = Weapon() ? Weapon()->Upgrades.size() : 0;
  for (size_t i = 0; i < Cells.size(); ++i)
    Cells[i]->Show(i < slots ? Weapon()->Upgrades[i] : ItemWeapon::UpgradeSlot{});
}

Ref<InventoryUpgradeCellUI> InventoryWeaponUpgradeCellUI::SlotFor(const InventoryCellBaseUI& source) const {
  if (const auto upgrade = ItemAs<ItemWeaponUpgrade>(source.Item()))
    for (const auto& slot : Cells)
      if (slot->weaponUpgradeType == upgrade->WeaponUpgradeType) return slot;
  return nullptr;
}

bool InventoryWeaponUpgradeCellUI::IsAvalible(const InventoryCellBaseUI& source) const {
  const Ref<InventoryUpgradeCellUI> slot = SlotFor(source);
  // An attachment dragged out of this very slot would land where it came from, so that is refused.
  return slot && slot.Get() != &source;
}

bool InventoryWeaponUpgradeCellUI::CanAdd(const InventoryCellBaseUI& source) const {
  // IsAvalible comes first because it also guarantees that SlotFor finds a slot.
  return IsAvalible(source) && !SlotFor(source)->Item();
}

bool InventoryWeaponUpgradeCellUI::CanSwap(const InventoryCellBaseUI& source) const {
  // An exchange needs both sides: the source must also accept what the slot holds now.
  return IsAvalible(source) && SlotFor(source)->Item() && source.IsAvalible(*SlotFor(source));
}

bool InventoryWeaponUpgradeCellUI::AddItem(InventoryCellBaseUI& source) {
  const auto upgrade = ItemAs<ItemWeaponUpgrade>(source.Item());
  return upgrade && Weapon() && Weapon()->AddUpgrade(upgrade);
}

bool InventoryWeaponUpgradeCellUI::Swap(InventoryCellBaseUI& source) {
  // Expects CanSwap to have been true, as the slot is used unchecked. Both sides are emptied
  // before anything is added. The later AddItem calls still read Item() from the emptied cells, so
  // RemoveItem must leave the cell's own item in place.
  InventoryUpgradeCellUI& slot = *SlotFor(source);
  if (!source.RemoveItem()) return false;
  if (slot.RemoveItem()) source.AddItem(slot);
  return AddItem(source);
}

// --- A slot ---

void InventoryUpgradeCellUI::Show(const ItemWeapon::UpgradeSlot& slot) {
  weaponUpgradeType = slot.type;
  object.SetActive(slot.type != WeaponUpgradeType::none);
  SetItem(slot.upgrade);
  // The picture of the accepted type is there only while the slot is empty.
  _spriteBG->sprite = slot.upgrade ? "" : Join("upgrade_", slot.type);
}

bool InventoryUpgradeCellUI::CanTakeInExchange(const InventoryCellBaseUI& target) const {
  const auto upgrade = ItemAs<ItemWeaponUpgrade>(target.Item());
  // Something of this slot's type can replace what leaves it. Another type is welcome too if the
  // weapon has a free slot for it.
  return upgrade && (upgrade->WeaponUpgradeType == weaponUpgradeType || CanAdd(target));
}

bool InventoryUpgradeCellUI::RemoveItem() {
  return Item() && WeaponUpgradeCellUI->Weapon()->RemoveUpgrade(weaponUpgradeType);
}

bool InventoryUpgradeCellUI::ThrowItem() {
  return RemoveItem() && Inventory().AddItem(StorageType::environment, Item()) > 0;
}
