#pragma once

#include <map>
#include <unordered_set>

#include "engine/core/Event.h"
#include "inventory/carrying/Storage.h"
#include "inventory/items/ItemWeapon.h"

class InventoryCellBaseUI;

/// Where a tapped item lies.
struct ClickParams {
  ::StorageType StorageType = ::StorageType::none;
  Ref<InventoryCellBaseUI> Cell;
};

/// What the local player carries in a match, and what he holds in his hands. The storage `environment` stands for what
/// lies around him: nothing in it counts as carried, and putting an item there throws it away.
///
/// Events are raised in the middle of a change, and their handlers may change more. Items are therefore taken by value.
class PlayerInventory : public Object {
 public:
  using ActionItem = Event<const ItemPtr&>;
  using StorageList = std::vector<std::pair<StorageType, Storage>>;
  /// The events of one storage, each raised before its namesake for all of them.
  struct StorageEvents {
    ActionItem onAddItemToStorage, onRemoveItemFromStorage;
    ActionItem onAddItemToInventory, onRemoveItemFromInventory;
    ActionItem onThrowItem;
    Event<const ItemPtr&, const ClickParams&> onClickItem;  // with none for an empty cell
  };

  /// Every search for a storage goes in this order.
  explicit PlayerInventory(StorageList storages);
  /// The match is over.
  void ActionOnDestoy();

  // --- Events; those about storages keep silent about `environment` ---
  ActionItem onAddItemToStorage, onRemoveItemFromStorage;      // any units
  ActionItem onAddItemToInventory, onRemoveItemFromInventory;  // the first of an item came, the last went
  ActionItem onThrowItemFromInventory;
  ActionItem onSelectWeapon, onUnselectWeapon;
  ActionItem onEquipGrenade, onEquipItemConsumableCooldown;
  ActionItem onClickWeaponStorage;
  ItemWeapon::UpgradeItem onAddWeaponUpgrade, onRemoveWeaponUpgrade;  // of carried weapons
  Event<> onDestroy;
  StorageEvents& EventsOf(StorageType type) { return _storageEvents[type]; }

  bool NeedRefresh = false;                           // something changed since the screen last looked
  std::unordered_set<std::string> saveItemUniqueIds;  // of all that ever was in any storage

  // --- Storages; one that the game type lacks holds nothing and takes nothing ---
  const StorageList& Storages() const { return _storages; }
  Storage* GetStorage(StorageType type);
  const Storage* GetStorage(StorageType type) const;
  const std::vector<StorageType>& StorageTypeWeapons() const { return _storageTypeWeapons; }
  void SetStorageTypeWeapons(std::vector<StorageType> types);
  bool IsWeaponStorage(StorageType type) const;
  /// Those that carry its kind, full or not.
  std::vector<StorageType> GetAvailableStorageTypes(const ItemPtr& item) const;
  /// The first that holds it, `environment` too.
  StorageType GetStorageType(const ItemPtr& item) const;
  bool CheckItemType(StorageType type, const ItemPtr& item) const;
  bool CheckCount(StorageType type, const ItemPtr& item) const;

  // --- Looking; stacks come as copies ---
  ItemList GetAllItems(StorageType type) const;
  ItemPtr GetFirstItem(StorageType type) const;
  ItemPtr GetItem(StorageType type, const ItemPtr& item) const;
  /// Carried units of it.
  int GetCountItem(const ItemPtr& item) const;
  ItemList GetItemsByType(ItemType type) const;
  ItemPtr GetItemByType(ItemType type) const;
  /// What the weapon storages hold.
  std::vector<std::shared_ptr<ItemWeapon>> Weapons() const;
  /// The same, and the equipped grenade.
  ItemList WeaponItems() const;

  // --- Changing; numbers are the units that were placed ---
  int AddItem(StorageType type, ItemPtr item);
  /// What is left of an item of which so many units were placed elsewhere.
  void AddRest(StorageType type, const ItemPtr& item, int placed);
  bool RemoveItem(StorageType type, ItemPtr item);
  void RemoveItem(StorageType type, const ItemList& items);
  /// From wherever it is carried.
  void RemoveItem(const ItemPtr& item);
  /// These two raise storage events only. What the target does not take is in neither: the caller puts it back.
  int MoveItem(ItemPtr item, StorageType source, StorageType target);
  bool SwapItems(StorageType typeOne, ItemPtr itemOne, StorageType typeTwo, ItemPtr itemTwo);
  bool ThrowItem(StorageType type, ItemPtr item);
  bool ThrowAllItems();
  /// The new one takes the place of the old one, also in the hands.
  int ThrowAndAddItem(StorageType type, ItemPtr oldItem, ItemPtr newItem);
  bool RemoveAllItem(StorageType type);
  void RemoveAllItem();
  void RemoveAllItemsByType(ItemType type);
  /// Without any event; what is selected and equipped stays so.
  bool ClearAllItems(StorageType type);

  // --- In the hands, and ready for them ---
  ItemPtr lastSelectedWeapon;  // never a grenade

  const ItemPtr& SelectedWeapon() const { return _selectedWeapon; }
  void SetSelectedWeapon(ItemPtr item);
  void SelectLastWeapon();
  /// A fresh copy.
  std::shared_ptr<ItemGrenade> EquippedGrenade() const;
  void SetEquippedGrenade(const std::shared_ptr<ItemGrenade>& grenade);
  std::shared_ptr<ItemConsumableCooldown> EquipableItemConsumableCooldown() const { return _equippedCooldown; }
  void SetEquipableItemConsumableCooldown(const std::shared_ptr<ItemConsumableCooldown>& item);

  // --- Ammunition; magazines do not count (PlayerInventoryAmmo.cpp) ---
  int GetCountAmmo(WeaponAmmoType type) const;
  /// The full reserve of all carried weapons of that kind.
  int LackForBoolets(WeaponAmmoType type) const;
  /// Only if one stack holds that many.
  bool RemoveAmmo(WeaponAmmoType type, int rounds);
  /// As many as there are, up to that many; the answer is how many.
  int TakeAmmo(WeaponAmmoType type, int rounds);

 private:
  std::vector<StorageType> CarriedStorages() const;
  int AddToStorage(StorageType type, const ItemPtr& item);
  bool RemoveFromStorage(StorageType type, const ItemPtr& item);
  void AnnounceArrival(StorageType type, const ItemPtr& item);
  void AnnounceDeparture(StorageType type, const ItemPtr& item);
  void EquipIfFirst(StorageType type, const ItemPtr& item);
  void SelectOtherThan(const ItemPtr& item);
  void EquipNextIfGone(const ItemPtr& item);
  template <typename T>
  std::shared_ptr<T> FirstStored() const;

  void ForwardAddedUpgrade(ItemWeapon& weapon, const ItemWeapon::UpgradePtr& upgrade);
  void ForwardRemovedUpgrade(ItemWeapon& weapon, const ItemWeapon::UpgradePtr& upgrade);
  void ClickWeapon(const ItemPtr& item, const ClickParams&);
  void ClickStored(const ItemPtr& item, const ClickParams&);
  std::vector<const ItemAmmo*> AmmoStacks(WeaponAmmoType type) const;

  StorageList _storages;
  std::map<StorageType, StorageEvents> _storageEvents;
  std::vector<StorageType> _storageTypeWeapons;
  ItemPtr _selectedWeapon;
  std::shared_ptr<ItemGrenade> _equippedGrenade;
  std::shared_ptr<ItemConsumableCooldown> _equippedCooldown;
};
