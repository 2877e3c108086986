/*
 * Keeps a match's items in an ordered list of storages and reports their coming and going through
 * events. AddItem and RemoveItem wrap the plain steps AddToStorage and RemoveFromStorage: they
 * find out whether an item is new or gone, announce that, and keep the selected weapon, the
 * equipped grenade and the equipped cooldown item in step. MoveItem and SwapItems use the plain
 * steps alone, so an item that changes its place is not announced as new or gone. Handlers can
 * change the inventory during an event, which makes the order of counting, changing and announcing
 * matter.
 */
#include "inventory/carrying/PlayerInventory.h"

#include <algorithm>

#include "weapons/explosives/TrajectoryUI.h"

PlayerInventory::PlayerInventory(StorageList storages) : _storages(std::move(storages)) {
  EventsOf(StorageType::stored).onClickItem.Add(this, &PlayerInventory::ClickStored);
}

void PlayerInventory::ActionOnDestoy() {
  // Taps are disconnected before onDestroy is raised, so they no longer change the selection from
  // there on.
  for (auto& [type, events] : _storageEvents) events.onClickItem.RemoveAll(this);
  onDestroy();
}

// --- Storages ---

const Storage* PlayerInventory::GetStorage(StorageType type) const {
  const auto found = std::ranges::find(_storages, type, &StorageList::value_type::first);
  return found == _storages.end() ? nullptr : &found->second;
}

Storage* PlayerInventory::GetStorage(StorageType type) {
  return const_cast<Storage*>(std::as_const(*this).GetStorage(type));
}

void PlayerInventory::SetStorageTypeWeapons(std::vector<StorageType> types) {
  // The old storages are disconnected before the list is replaced. Otherwise a dropped storage
  // would still select weapons on a tap, and one that is in both lists would be connected twice.
  for (const StorageType type : _storageTypeWeapons)
    EventsOf(type).onClickItem.Remove(this, &PlayerInventory::ClickWeapon);
  _storageTypeWeapons = std::move(types);
  for (const StorageType type : _storageTypeWeapons)
    EventsOf(type).onClickItem.Add(this, &PlayerInventory::ClickWeapon);
}

bool PlayerInventory::IsWeaponStorage(StorageType type) const {
  return std::ranges::count(_storageTypeWeapons, type) > 0;
}

std::vector<StorageType> PlayerInventory::CarriedStorages() const {
  std::vector<StorageType> types;
  for (const auto& [type, storage] : _storages)
    if (type != StorageType::environment) types.push_back(type);
  return types;
}

std::vector<StorageType> PlayerInventory::GetAvailableStorageTypes(const ItemPtr& item) const {
  std::vector<StorageType> types = CarriedStorages();
  // Asks about the kind alone; whether there is room is a question for CheckCount.
  std::erase_if(types, [&](StorageType type) { return !CheckItemType(type, item); });
  return types;
}

StorageType PlayerInventory::GetStorageType(const ItemPtr& item) const {
  // The order of the storages decides if several hold it. No item gives `none`.
  for (const auto& [type, storage] : _storages)
    if (item && storage.CountOf(*item) > 0) return type;
  return StorageType::none;
}

bool PlayerInventory::CheckItemType(StorageType type, const ItemPtr& item) const {
  const Storage* storage = GetStorage(type);
  return storage && item && storage->CheckItemType(item->Type);
}

bool PlayerInventory::CheckCount(StorageType type, const ItemPtr& item) const {
  const Storage* storage = GetStorage(type);
  return storage && storage->CheckCount(item);
}

// --- Looking ---

ItemList PlayerInventory::GetAllItems(StorageType type) const {
  const Storage* storage = GetStorage(type);
  return storage ? storage->GetAllItems() : ItemList();
}

ItemPtr PlayerInventory::GetFirstItem(StorageType type) const {
  const ItemList items = GetAllItems(type);
  return items.empty() ? nullptr : items.front();
}

ItemPtr PlayerInventory::GetItem(StorageType type, const ItemPtr& item) const {
  for (const ItemPtr& held : GetAllItems(type))
    if (ItemBase::Equal(held, item)) return held;
  return nullptr;
}

int PlayerInventory::GetCountItem(const ItemPtr& item) const {
  int count = 0;
  // Units are summed over the storages: 20 in one and 15 in another give 35. AddItem and
  // RemoveItem rely on this to tell whether an item is new or gone.
  for (const auto& [type, storage] : _storages)
    if (item && type != StorageType::environment) count += storage.CountOf(*item);
  return count;
}

ItemList PlayerInventory::GetItemsByType(ItemType type) const {
  ItemList items;
  for (const StorageType storage : CarriedStorages())
    for (const ItemPtr& item : GetAllItems(storage))
      if (item->Type == type) items.push_back(item);
  return items;
}

ItemPtr PlayerInventory::GetItemByType(ItemType type) const {
  const ItemList items = GetItemsByType(type);
  return items.empty() ? nullptr : items.front();
}

std::vector<std::shared_ptr<ItemWeapon>> PlayerInventory::Weapons() const {
  std::vector<std::shared_ptr<ItemWeapon>> weapons;
  // The order of the weapon storages is also the order in which SelectOtherThan looks for a
  // replacement.
  for (const StorageType type : _storageTypeWeapons)
    for (const ItemPtr& item : GetAllItems(type))
      if (auto weapon = ItemAs<ItemWeapon>(item)) weapons.push_back(std::move(weapon));
  return weapons;
}

ItemList PlayerInventory::WeaponItems() const {
  const auto weapons = Weapons();
  ItemList items(weapons.begin(), weapons.end());
  if (_equippedGrenade) items.push_back(EquippedGrenade());
  return items;
}

// --- Adding ---

int PlayerInventory::AddItem(StorageType type, ItemPtr item) {
  // Has to be counted before the item is placed, as it would be found afterwards. The first 30
  // rounds of a kind are announced as an arrival; 10 more raise the storage events alone.
  const bool isNew = GetCountItem(item) == 0;
  const int placed = AddToStorage(type, item);
  if (isNew && placed > 0 && type != StorageType::environment) {
    // Announced before it is equipped, so listeners hear of an item before it can turn up as
    // selected.
    AnnounceArrival(type, item);
    EquipIfFirst(type, item);
  }
  return placed;
}

void PlayerInventory::AddRest(StorageType type, const ItemPtr& item, int placed) {
  // With 20 of 30 units placed, a stack of 10 is added here. An item that is no stack is added
  // whole, or not at all if it was placed.
  if (placed >= item->Count()) return;
  const auto stack = ItemAs<ItemConsumable>(item);
  AddItem(type, stack ? stack->WithCount(stack->Count() - placed) : item);
}

int PlayerInventory::AddToStorage(StorageType type, const ItemPtr& item) {
  Storage* storage = GetStorage(type);
  // Can be less than was offered. The events below pass the item, not this number.
  const int placed = storage ? storage->AddItem(item) : 0;
  if (placed == 0) return 0;
  // Removing an item leaves its id in the set, and items in `environment` are recorded too.
  saveItemUniqueIds.insert(item->UniqueId());
  EventsOf(type).onAddItemToStorage(item);
  if (type != StorageType::environment) onAddItemToStorage(item);
  NeedRefresh = true;
  return placed;
}

void PlayerInventory::AnnounceArrival(StorageType type, const ItemPtr& item) {
  EventsOf(type).onAddItemToInventory(item);
  onAddItemToInventory(item);
  item->AddItemInInventory(*this);
  // Upgrade events of a weapon are passed on while it is carried, so listeners need to know the
  // inventory alone. AnnounceDeparture ends this; moving between storages does not touch it.
  if (const auto weapon = ItemAs<ItemWeapon>(item)) {
    weapon->onAddWeaponUpgrade.Add(this, &PlayerInventory::ForwardAddedUpgrade);
    weapon->onRemoveWeaponUpgrade.Add(this, &PlayerInventory::ForwardRemovedUpgrade);
  }
}

void PlayerInventory::EquipIfFirst(StorageType type, const ItemPtr& item) {
  if (type == StorageType::stored && !_equippedGrenade) SetEquippedGrenade(ItemAs<ItemGrenade>(item));
  if (type == StorageType::stored && !_equippedCooldown)
    SetEquipableItemConsumableCooldown(ItemAs<ItemConsumableCooldown>(item));
  // A grenade is made ready above but does not go into empty hands by itself. The selection is
  // read only now, after the arrival handlers have run.
  if (item->IsEquipable() && item->Type != ItemType::grenade && !_selectedWeapon) SetSelectedWeapon(item);
}

// --- Removing ---

bool PlayerInventory::RemoveItem(StorageType type, ItemPtr item) {
  if (type == StorageType::environment) return RemoveFromStorage(type, item);
  const bool isStack = ItemAs<ItemConsumable>(item) != nullptr;
  // What is no stack leaves the hands before it leaves its storage, so handlers of the unselect
  // event still find it carried. For a stack, only the removal shows whether any units are left,
  // so its turn comes afterwards.
  if (!isStack && GetCountItem(item) > 0) {
    SelectOtherThan(item);
    // Must follow SelectOtherThan, which stores the weapon that leaves the hands as the last
    // selected one.
    if (lastSelectedWeapon == item) lastSelectedWeapon = nullptr;
  }
  if (!RemoveFromStorage(type, item)) return false;
  if (isStack) EquipNextIfGone(item);
  // Units that remain in this or another carried storage hold the announcement back: taking 20 of
  // 50 does not count as a departure.
  if (GetCountItem(item) == 0) AnnounceDeparture(type, item);
  return true;
}

bool PlayerInventory::RemoveFromStorage(StorageType type, const ItemPtr& item) {
  Storage* storage = GetStorage(type);
  if (!storage || !storage->RemoveItem(item)) return false;
  EventsOf(type).onRemoveItemFromStorage(item);
  if (type != StorageType::environment) onRemoveItemFromStorage(item);
  NeedRefresh = true;
  return true;
}

void PlayerInventory::SelectOtherThan(const ItemPtr& item) {
  if (!item->IsEquipable() || !ItemBase::Equal(item, _selectedWeapon)) return;
  // After the last grenade the hands return to the weapon held before it, not to the first in
  // order.
  if (item->Type == ItemType::grenade && lastSelectedWeapon) return SetSelectedWeapon(lastSelectedWeapon);
  for (const auto& weapon : Weapons())
    if (weapon != item) return SetSelectedWeapon(weapon);
  SetSelectedWeapon(nullptr);
}

template <typename T>
std::shared_ptr<T> PlayerInventory::FirstStored() const {
  for (const ItemPtr& item : GetAllItems(StorageType::stored))
    if (auto found = ItemAs<T>(item)) return found;
  return nullptr;
}

void PlayerInventory::EquipNextIfGone(const ItemPtr& item) {
  if (GetCountItem(item) > 0) return;
  // Another stored grenade becomes the ready one, while the hands are dealt with separately by
  // SelectOtherThan.
  if (ItemBase::Equal(item, _equippedGrenade)) SetEquippedGrenade(FirstStored<ItemGrenade>());
  SelectOtherThan(item);
  if (ItemBase::Equal(item, _equippedCooldown))
    SetEquipableItemConsumableCooldown(FirstStored<ItemConsumableCooldown>());
}

void PlayerInventory::AnnounceDeparture(StorageType type, const ItemPtr& item) {
  EventsOf(type).onRemoveItemFromInventory(item);
  onRemoveItemFromInventory(item);
  if (const auto weapon = ItemAs<ItemWeapon>(item)) {
    weapon->onAddWeaponUpgrade.RemoveAll(this);
    weapon->onRemoveWeaponUpgrade.RemoveAll(this);
  }
}

void PlayerInventory::RemoveItem(StorageType type, const ItemList& items) {
  for (const ItemPtr& item : items) RemoveItem(type, item);
}

void PlayerInventory::RemoveItem(const ItemPtr& item) {
  if (GetCountItem(item) > 0) RemoveItem(GetStorageType(item), item);
}

bool PlayerInventory::RemoveAllItem(StorageType type) {
  if (!GetStorage(type)) return false;
  // GetAllItems gives a list of its own, so removing from the storage does not disturb the walk
  // over it.
  RemoveItem(type, GetAllItems(type));
  NeedRefresh = true;
  return true;
}

void PlayerInventory::RemoveAllItem() {
  for (const StorageType type : CarriedStorages()) RemoveAllItem(type);
}

void PlayerInventory::RemoveAllItemsByType(ItemType type) {
  for (const StorageType storage : CarriedStorages())
    for (const ItemPtr& item : GetAllItems(storage))
      if (item->Type == type) RemoveItem(storage, item);
}

bool PlayerInventory::ClearAllItems(StorageType type) {
  Storage* storage = GetStorage(type);
  // NeedRefresh is left alone as well. The answer tells that the storage exists, not that anything
  // was in it.
  if (storage) storage->RemoveAllItem();
  return storage != nullptr;
}

// --- Moving and throwing ---

int PlayerInventory::MoveItem(ItemPtr item, StorageType source, StorageType target) {
  // If the target takes 20 of 30 units, the answer is 20 and AddRest can place the other 10. Zero
  // means that the source did not give the item up or the target took none of it.
  return RemoveFromStorage(source, item) ? AddToStorage(target, item) : 0;
}

bool PlayerInventory::SwapItems(StorageType typeOne, ItemPtr itemOne, StorageType typeTwo, ItemPtr itemTwo) {
  // Both items are taken out before either is put in, so each can use the room the other leaves.
  // `&=` does not short-circuit: the later steps run even after a failure, and false does not mean
  // that nothing changed.
  bool isSwapped = RemoveFromStorage(typeOne, itemOne);
  isSwapped &= RemoveFromStorage(typeTwo, itemTwo);
  isSwapped &= AddToStorage(typeOne, itemTwo) > 0;
  isSwapped &= AddToStorage(typeTwo, itemOne) > 0;
  return isSwapped;
}

bool PlayerInventory::ThrowItem(StorageType type, ItemPtr item) {
  if (!RemoveItem(type, item) || AddItem(StorageType::environment, item) == 0) return false;
  // Raised last, when the item has left its storage and already lies in `environment`.
  EventsOf(type).onThrowItem(item);
  onThrowItemFromInventory(item);
  return true;
}

bool PlayerInventory::ThrowAllItems() {
  bool hasThrown = false;
  for (const StorageType type : CarriedStorages())
    for (const ItemPtr& item : GetAllItems(type)) hasThrown |= ThrowItem(type, item);
  return hasThrown;
}

int PlayerInventory::ThrowAndAddItem(StorageType type, ItemPtr oldItem, ItemPtr newItem) {
  // Has to be read before the throw, because removing the old item can move the selection to
  // another weapon.
  const bool wasInHands = type == GetStorageType(_selectedWeapon);
  if (!ThrowItem(type, oldItem)) return 0;
  const int placed = AddItem(type, newItem);
  if (wasInHands && placed > 0) SetSelectedWeapon(newItem);
  return placed;
}

// --- In the hands ---

void PlayerInventory::SetSelectedWeapon(ItemPtr item) {
  // The same item again changes nothing, but none goes through even with empty hands and raises
  // the events again.
  if (item && ItemBase::Equal(item, _selectedWeapon)) return;
  // Raised while the old weapon is still the selected one. The handlers get a copy of the pointer,
  // which stays valid if they change the selection.
  onUnselectWeapon(ItemPtr(_selectedWeapon));
  // A grenade is passed over here, so SelectLastWeapon leads back to the weapon before it.
  if (_selectedWeapon && _selectedWeapon->Type != ItemType::grenade) lastSelectedWeapon = _selectedWeapon;
  _selectedWeapon = item;
  if (item && item->Type == ItemType::grenade) TrajectoryUI::instance().Paint(item->Id);
  onSelectWeapon(item);
  NeedRefresh = true;
}

void PlayerInventory::SelectLastWeapon() {
  using enum StorageType;
  ItemPtr weapon = lastSelectedWeapon;
  for (const StorageType type : {firstWeapon, secondWeapon, thirdWeapon, fourthWeapon})
    if (!weapon) weapon = GetFirstItem(type);
  SetSelectedWeapon(weapon);
}

std::shared_ptr<ItemGrenade> PlayerInventory::EquippedGrenade() const {
  return _equippedGrenade ? ItemAs<ItemGrenade>(_equippedGrenade->Clone()) : nullptr;
}

void PlayerInventory::SetEquippedGrenade(const std::shared_ptr<ItemGrenade>& grenade) {
  if (ItemBase::Equal(grenade, _equippedGrenade)) return;
  // A copy of its own, so later changes to the caller's stack do not reach it. None empties the
  // place.
  _equippedGrenade = grenade ? ItemAs<ItemGrenade>(grenade->Clone()) : nullptr;
  onEquipGrenade(_equippedGrenade);
  NeedRefresh = true;
}

void PlayerInventory::SetEquipableItemConsumableCooldown(const std::shared_ptr<ItemConsumableCooldown>& item) {
  if (ItemBase::Equal(item, _equippedCooldown)) return;
  // Copied for the same reason as the grenade.
  _equippedCooldown = item ? ItemAs<ItemConsumableCooldown>(item->Clone()) : nullptr;
  onEquipItemConsumableCooldown(_equippedCooldown);
  NeedRefresh = true;
}

// --- Its own handlers ---

void PlayerInventory::ForwardAddedUpgrade(ItemWeapon& weapon, const ItemWeapon::UpgradePtr& upgrade) {
  onAddWeaponUpgrade(weapon, upgrade);
  NeedRefresh = true;
}

void PlayerInventory::ForwardRemovedUpgrade(ItemWeapon& weapon, const ItemWeapon::UpgradePtr& upgrade) {
  onRemoveWeaponUpgrade(weapon, upgrade);
  NeedRefresh = true;
}

void PlayerInventory::ClickWeapon(const ItemPtr& item, const ClickParams&) {
  // Other kinds of items in a weapon storage do not react to a tap here.
  if (ItemAs<ItemWeapon>(item)) SetSelectedWeapon(item);
}

void PlayerInventory::ClickStored(const ItemPtr& item, const ClickParams&) {
  if (const auto medicine = ItemAs<ItemConsumableCooldown>(item)) SetEquipableItemConsumableCooldown(medicine);
}
