#pragma once

#include "inventory/carrying/PlayerInventory.h"

/// Decides whether an item that lies in `environment` can be taken, and where it goes. Both answer in units.
class ItemPickUpManagerBase {
 public:
  explicit ItemPickUpManagerBase(PlayerInventory& inventory) : _playerInventory(inventory) {}
  virtual ~ItemPickUpManagerBase() = default;

  int CanPickUp(const ItemPtr& item) const;
  /// What is taken leaves `environment`; the rest of a stack stays there, and what had to make room comes there.
  int PickUp(const ItemPtr& item) const;

 protected:
  virtual int PickUpWeapon(const std::shared_ptr<ItemWeapon>& weapon) const = 0;
  virtual int PickUpStack(const ItemPtr& item) const { return Add(item); }
  int Add(const ItemPtr& item) const;

  PlayerInventory& _playerInventory;

 private:
  StorageType GetStorageTypeToAdd(const ItemPtr& item) const;
  int CanAdd(const ItemPtr& item) const;
  bool CanChange(const ItemPtr& item) const;
  int Change(const ItemPtr& item) const;
  std::shared_ptr<ItemWeapon> GetItemWeaponForUpgrade(const ItemWeaponUpgrade& upgrade) const;
  int Fit(const ItemWeapon::UpgradePtr& upgrade) const;
};

/// Battle royale: a weapon takes a free place, or that of the weakest.
class RAVLOItemPickUpManager : public ItemPickUpManagerBase {
 public:
  using ItemPickUpManagerBase::ItemPickUpManagerBase;

 protected:
  int PickUpWeapon(const std::shared_ptr<ItemWeapon>& weapon) const override;
};

/// Deathmatch: each kind of weapon has its place and comes fully loaded; grenades and medicine are equipped at once.
class DeathmatchItemPickUpManager : public ItemPickUpManagerBase {
 public:
  using ItemPickUpManagerBase::ItemPickUpManagerBase;

  /// Into its place, whatever was there. 0 where its kind has none.
  static int ChangeEquip(PlayerInventory& inventory, const std::shared_ptr<ItemWeapon>& weapon);

 protected:
  int PickUpWeapon(const std::shared_ptr<ItemWeapon>& weapon) const override;
  int PickUpStack(const ItemPtr& item) const override;
};
