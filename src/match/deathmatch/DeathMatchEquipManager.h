#pragma once

#include <memory>
#include <vector>

#include "catalogue/products/ProductConfig.h"

class ItemBase;
class PlayerInventory;

/// Puts the player's loadout into his inventory after every respawn.
// STAND-IN: it keeps the loadout and equips nothing
class DeathMatchEquipManager {
 public:
  static DeathMatchEquipManager& Instance() {
    static thread_local DeathMatchEquipManager instance;
    return instance;
  }
  static void DropInstance() { Instance().equipItems.clear(); }

  std::vector<std::shared_ptr<ItemBase>> equipItems;

  void SetPlayerInventory(PlayerInventory&) {}
  void ChangeWeaponSlot(StorageType, StorageType) {}
  StorageType GetStorageTypeBySlotType(SlotType slot) const {
    using enum StorageType;
    for (int i = 0; const StorageType type : {firstWeapon, secondWeapon, thirdWeapon, fourthWeapon, fifthWeapon})
      if (ProductConfig::SequenceWeapons()[i++] == slot) return type;
    return none;
  }
};
