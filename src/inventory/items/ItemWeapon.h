#pragma once

#include "catalogue/products/WeaponAmmoType.h"
#include "engine/core/Event.h"
#include "inventory/items/ItemBase.h"

class ItemWeapon;

/// An attachment: a sight, a magazine, a handle or a barrel.
class ItemWeaponUpgrade : public ItemOne {
 public:
  ::WeaponUpgradeType WeaponUpgradeType = ::WeaponUpgradeType::none;
  Ref<ItemWeapon> Weapon;  // that it sits on
};

/// A weapon with its attachments and the rounds in its magazine.
class ItemWeapon : public ItemOne {
 public:
  using UpgradePtr = std::shared_ptr<ItemWeaponUpgrade>;
  using UpgradeItem = Event<ItemWeapon&, const UpgradePtr&>;
  struct UpgradeSlot {
    WeaponUpgradeType type;
    UpgradePtr upgrade;  // none while it is empty
  };

  Event<> onChangeCurrAmmo;
  Event<ItemWeapon&> onEmptyAmmo;
  UpgradeItem onAddWeaponUpgrade, onRemoveWeaponUpgrade;

  std::vector<UpgradeSlot> Upgrades;  // at most one of each type
  int MaxChargerAmmo = 0;             // without attachments
  ::WeaponAmmoType WeaponAmmoType = ::WeaponAmmoType::none;
  std::vector<ShootingType> SupportedShootingTypes;  // the first one is in use

  bool IsEquipable() const override { return true; }

  /// In the magazine.
  int CurrAmmo() const { return _currAmmo; }
  void SetCurrAmmo(int rounds);

  ShootingType CurrentShootingType() const;
  /// The last one comes to the front.
  void ChangeShootingType();

  /// It has such a slot.
  bool IsAvalibleUpgradeType(WeaponUpgradeType type) const;
  bool ContainsUpgrade(WeaponUpgradeType type) const { return GetUpgrade(type) != nullptr; }
  UpgradePtr GetUpgrade(WeaponUpgradeType type) const;
  /// False without a slot for it. What sat there is gone without a word: remove it first.
  bool AddUpgrade(UpgradePtr upgrade);
  bool RemoveUpgrade(WeaponUpgradeType type);

 private:
  int _currAmmo = 0;
};
