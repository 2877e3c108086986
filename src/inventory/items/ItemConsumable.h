#pragma once

#include "catalogue/products/WeaponAmmoType.h"
#include "inventory/items/ItemBase.h"

class BuffBase;
struct BuffSettings;

/// A stack of units of one product. Storages keep copies of stacks, and hand out copies.
class ItemConsumable : public ItemBase {
 public:
  int MaxCountInCell = 50;

  int Count() const override { return _count; }
  void SetCount(int count) override { _count = count; }
  bool Equals(const ItemBase& other) const override;

  /// Of the same class and with the same unique id; but common, untinted, and on no chest's model.
  virtual std::shared_ptr<ItemConsumable> Clone() const { return CloneFields<ItemConsumable>(); }
  /// A clone of so many units.
  std::shared_ptr<ItemConsumable> WithCount(int count) const;

 protected:
  template <typename T>
  std::shared_ptr<T> CloneFields() const {
    auto clone = std::make_shared<T>();
    CopyTo(*clone);
    return clone;
  }

 private:
  void CopyTo(ItemConsumable& clone) const;

  int _count = 0;
};

class ItemAmmo : public ItemConsumable {
 public:
  ::WeaponAmmoType WeaponAmmoType = ::WeaponAmmoType::none;

  std::shared_ptr<ItemConsumable> Clone() const override;
  /// The universal box turns into just what the carried weapons call for.
  void AddItemInInventory(PlayerInventory& inventory) override;
};

class ItemGrenade : public ItemConsumable {
 public:
  std::shared_ptr<ItemConsumable> Clone() const override { return CloneFields<ItemGrenade>(); }
  bool IsEquipable() const override { return true; }
};

/// A medkit or a boost.
class ItemConsumableCooldown : public ItemConsumable {
 public:
  ::BuffEnum BuffEnum = ::BuffEnum::none;
  float timeToApplication = 0;  // seconds that one use keeps its boost running
  std::string nameIconBoost;

  const BuffSettings& Settings() const;
  /// A new one at every call.
  std::shared_ptr<BuffBase> Buff() const;
  std::shared_ptr<ItemConsumable> Clone() const override;
};
