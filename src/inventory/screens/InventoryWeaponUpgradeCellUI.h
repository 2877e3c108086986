#pragma once

#include "inventory/items/ItemWeapon.h"
#include "inventory/screens/InventoryCellBaseUI.h"

class InventoryUpgradeCellUI;
class Label;
class Sprite;

/// A weapon with its slots for attachments. Attachments are dropped on it; the weapon itself stays.
class InventoryWeaponUpgradeCellUI : public InventoryCellBaseUI {
 public:
  Ref<SceneObject> _spriteBG, _spriteSelectedBG;
  Ref<Label> _countLabel, _titleLabel;
  std::vector<Ref<InventoryUpgradeCellUI>> Cells;

  std::shared_ptr<ItemWeapon> Weapon() const { return ItemAs<ItemWeapon>(Item()); }
  void SetItem(const ItemPtr& item) override;

  bool IsAvalible(const InventoryCellBaseUI& source) const override;
  bool CanAdd(const InventoryCellBaseUI& source) const override;
  bool CanSwap(const InventoryCellBaseUI& source) const override;
  bool AddItem(InventoryCellBaseUI& source) override;
  bool Swap(InventoryCellBaseUI& source) override;
  bool RemoveItem() override { return false; }
  bool ThrowItem() override { return false; }

 private:
  void SetLabel();
  void SetUpgrades();
  /// The one that an attachment would go to.
  Ref<InventoryUpgradeCellUI> SlotFor(const InventoryCellBaseUI& source) const;
};

/// One such slot. What is dropped on it is dropped on its weapon.
class InventoryUpgradeCellUI : public InventoryCellBaseUI {
 public:
  Ref<InventoryWeaponUpgradeCellUI> WeaponUpgradeCellUI;
  Ref<Sprite> _spriteBG;  // shows what it takes
  WeaponUpgradeType weaponUpgradeType = WeaponUpgradeType::none;

  void Show(const ItemWeapon::UpgradeSlot& slot);

  bool IsAvalible(const InventoryCellBaseUI& source) const override { return WeaponUpgradeCellUI->IsAvalible(source); }
  bool CanAdd(const InventoryCellBaseUI& source) const override { return WeaponUpgradeCellUI->CanAdd(source); }
  bool CanSwap(const InventoryCellBaseUI& source) const override { return WeaponUpgradeCellUI->CanSwap(source); }
  bool AddItem(InventoryCellBaseUI& source) override { return WeaponUpgradeCellUI->AddItem(source); }
  bool Swap(InventoryCellBaseUI& source) override { return WeaponUpgradeCellUI->Swap(source); }
  bool CanTakeInExchange(const InventoryCellBaseUI& target) const override;
  bool RemoveItem() override;
  bool ThrowItem() override;
};
