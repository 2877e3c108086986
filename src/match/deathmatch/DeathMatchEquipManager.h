#pragma once

#include <memory>
#include <string>
#include <vector>

#include "catalogue/products/ProductConfig.h"

class ItemBase;
class ItemWeapon;
class PlayerInventory;
class ProductWeapon;

/// Puts the player's loadout into his inventory after every respawn: weapons with full ammunition, armour and helmet.
/// Grenades and medkits come only with the first, out of his stock, which goes down as he uses them.
class DeathMatchEquipManager : public Object {
 public:
  static constexpr int MaxConsumableCount = 10;  // of each product

  /// Made at the first call.
  static DeathMatchEquipManager& Instance();
  /// The next one knows nothing of this one's loadout.
  static void DropInstance();

  std::vector<std::shared_ptr<ItemBase>> equipItems;
  bool isHisOwn = false;      // what comes into his slots during the match belongs to it, too
  bool isEquipItems = false;  // since he died last

  void SetPlayerInventory(PlayerInventory& inventory);

  /// Once in each life.
  void ReequipItems();
  void EquipArmor();
  /// What he carries for his weapons, beside their magazines.
  void FillUpAmmo();
  /// And their magazines, too.
  void LoadWeapons();
  /// False without an inventory, and for a weapon that has no slot.
  bool EquipItem(const std::shared_ptr<ItemBase>& item);
  /// Else the first that he has.
  void SelectLastWeapon(const std::string& lastWeaponId);

  // --- The storages of weapons stand for the catalogue's slots, in the order that the player gave these ---
  StorageType GetStorageTypeBySlotType(SlotType slot) const;
  void ChangeWeaponSlot(StorageType oldSlot, StorageType newSlot);
  void UnequipAllSlots();
  /// Without any event.
  void ClearAllSlots();

  /// That very one, and not one of its kind that he has found.
  bool HasBrought(const ItemBase& item) const;
  /// So many of it have left his backpack. False for what is not of his loadout.
  bool RemoveProductCount(const std::shared_ptr<ItemBase>& item);

 private:
  virtual void ActionOnDestroy() { DropInstance(); }
  void AddNewWeapons();
  bool EquipWeapon(const std::shared_ptr<ItemWeapon>& weapon);
  void FillUpAmmo(const ProductWeapon& weapon);
  void EquipSupply(const std::shared_ptr<ItemBase>& item);
  void PutAlone(StorageType storage, const std::shared_ptr<ItemBase>& item);

  Ref<PlayerInventory> _playerInventory;
  bool _hasSupplies = false;
};
