/*
 * Fills the player's inventory from a loadout kept in equipItems. SetPlayerInventory has to come
 * first; ReequipItems then empties the weapon storages and sends each item through EquipItem,
 * which chooses a storage by the item's type. isEquipItems blocks a second round until it is
 * cleared from outside, and _hasSupplies lets grenades and consumables in only once. Supplies that
 * later leave the backpack are taken off the saved stock through an event.
 */
#include "match/deathmatch/DeathMatchEquipManager.h"

#include <algorithm>
#include <array>

#include "catalogue/products/ProductWeapon.h"
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ProductItemConverter.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// The order matters: a storage's position here is its index into ProductConfig::SequenceWeapons().
constexpr std::array weaponStorages{StorageType::firstWeapon, StorageType::secondWeapon, StorageType::thirdWeapon,
                                    StorageType::fourthWeapon, StorageType::fifthWeapon};

thread_local std::unique_ptr<DeathMatchEquipManager> equipManager;

bool IsSupply(const ItemPtr& item) { return ItemAs<ItemGrenade>(item) || ItemAs<ItemConsumableCooldown>(item); }

/// The free weapon that stands in for a worn-out one takes its slot.
SlotType SlotFor(const Product& weapon) {
  // A weapon that has a slot keeps it. One without gets the slot of its category only if the
  // product there is broken; otherwise the result is None and it is not equipped.
  const SlotType own = ProductConfig::GetEquipedSlotByProduct(weapon),
                 ofKind = ProductConfig::ConverctorCategoryToSlotType(weapon.subCategoryName);
  if (own != SlotType::None || ofKind == SlotType::None) return own;
  const Ref<Product> holder = ProductConfig::GetEquipedProduct(ofKind);
  return holder && holder->IsBroken() ? ofKind : own;
}

SlotType SlotOf(StorageType storage) {
  // thirdWeapon is at position 2 and so gives SequenceWeapons()[2]. A storage that is not for
  // weapons gives None.
  const auto found = std::ranges::find(weaponStorages, storage);
  return found == weaponStorages.end() ? SlotType::None
                                       : ProductConfig::SequenceWeapons()[found - weaponStorages.begin()];
}

}  // namespace

DeathMatchEquipManager& DeathMatchEquipManager::Instance() {
  if (!equipManager) equipManager = std::make_unique<DeathMatchEquipManager>();
  return *equipManager;
}

void DeathMatchEquipManager::DropInstance() { equipManager.reset(); }

void DeathMatchEquipManager::SetPlayerInventory(PlayerInventory& inventory) {
  // The old inventory must let go of this manager first, or its events would still lower the stock
  // and its end would drop the instance.
  if (_playerInventory) {
    _playerInventory->EventsOf(StorageType::stored).onRemoveItemFromStorage.RemoveAll(this);
    _playerInventory->onDestroy.RemoveAll(this);
  }
  _playerInventory = inventory;
  inventory.EventsOf(StorageType::stored).onRemoveItemFromStorage.Add(this, [this](const ItemPtr& item) {
    RemoveProductCount(item);
  });
  // ActionOnDestroy deletes the shared manager, so a reference to it must not be kept beyond the
  // life of the inventory.
  inventory.onDestroy.Add(this, &DeathMatchEquipManager::ActionOnDestroy);
}

// --- Equipping ---

void DeathMatchEquipManager::ReequipItems() {
  if (!_playerInventory || isEquipItems) return;
  const ItemPtr& selected = _playerInventory->SelectedWeapon();
  // The id is copied before the slots are emptied, so that the same weapon can be chosen again at
  // the end.
  const std::string lastWeaponId = selected ? selected->Id : "";
  UnequipAllSlots();
  // Has to come before the loop, so that new weapons are equipped in the same pass.
  if (isHisOwn) AddNewWeapons();
  for (const ItemPtr& item : equipItems) EquipItem(item);
  if (equipItems.empty()) InventoryController::instance->EquipWeapon(nullptr);
  SelectLastWeapon(lastWeaponId);
  // Set only after the loop: EquipItem hands out supplies as long as _hasSupplies is false.
  isEquipItems = _hasSupplies = true;
}

/// Such as the gift of a new level, which has taken the slot of another.
void DeathMatchEquipManager::AddNewWeapons() {
  for (const Ref<Product>& product : ProductConfig::GetListEquipedProduct()) {
    const auto isIt = [&](const ItemPtr& item) { return item->Prototype == product; };
    // Passes over what is not a weapon and what the loadout already holds, compared by product, so
    // that repeated calls add no duplicates.
    if (!dynamic_cast<const ProductWeapon*>(product.Get()) || std::ranges::any_of(equipItems, isIt)) continue;
    if (const ItemPtr weapon = ProductItemConverter::ProductToItem(product)) equipItems.push_back(weapon);
  }
}

void DeathMatchEquipManager::EquipArmor() {
  // Does not look at isEquipItems, so armour and helmet can be renewed in the middle of a life.
  for (const ItemPtr& item : equipItems)
    if (ItemAs<ItemWearable>(item)) EquipItem(item);
}

bool DeathMatchEquipManager::EquipItem(const ItemPtr& item) {
  if (!_playerInventory) return false;
  if (const auto weapon = ItemAs<ItemWeapon>(item)) return EquipWeapon(weapon);
  if (IsSupply(item) && !_hasSupplies) EquipSupply(item);
  if (ItemAs<ItemArmor>(item)) PutAlone(StorageType::armor, item);
  if (ItemAs<ItemHelmet>(item)) PutAlone(StorageType::helmet, item);
  // Also true for an item that fits none of the cases, and for a supply that was held back.
  return true;
}

bool DeathMatchEquipManager::EquipWeapon(const std::shared_ptr<ItemWeapon>& weapon) {
  const auto* product = dynamic_cast<const ProductWeapon*>(weapon->Prototype.Get());
  // Counts as done although nothing is stored: without its product there is neither a slot nor an
  // amount of ammunition.
  if (!product) return true;
  const StorageType storage = GetStorageTypeBySlotType(SlotFor(*product));
  // Checked before PutAlone, which empties the storage without asking.
  if (storage == StorageType::none || !_playerInventory->GetStorage(storage)) return false;
  PutAlone(storage, weapon);
  weapon->SetCurrAmmo(product->ammo);
  FillUpAmmo(*product);
  return true;
}

void DeathMatchEquipManager::FillUpAmmo() {
  for (const ItemPtr& item : equipItems)
    if (const auto* product = dynamic_cast<const ProductWeapon*>(item->Prototype.Get())) FillUpAmmo(*product);
}

void DeathMatchEquipManager::LoadWeapons() {
  for (const ItemPtr& item : equipItems)
    if (const auto weapon = ItemAs<ItemWeapon>(item))
      weapon->SetCurrAmmo(std::max(weapon->CurrAmmo(), weapon->MaxChargerAmmo));  // an attachment may hold more
  FillUpAmmo();
  if (const Ref<BaseWeapon> held = InventoryController::WeaponInHands())
    held->SetChargerAmmoNew(held->chargerAmmoNew());
}

void DeathMatchEquipManager::FillUpAmmo(const ProductWeapon& weapon) {
  if (!_playerInventory) return;
  // Takes out all of that type before adding, so 35 left and a maximum of 90 end at 90, not 125.
  // Weapons that share a type do not add up: the last one filled decides.
  _playerInventory->TakeAmmo(weapon.ammoType, _playerInventory->GetCountAmmo(weapon.ammoType));
  if (const ItemPtr ammo = ProductItemConverter::GetItemAmmo(weapon.ammoType, weapon.maxAmmo))
    _playerInventory->AddItem(StorageType::stored, ammo);
}

// The loop ends when no such item is found, or when one cannot be removed, since the search would
// find that one forever.
void DeathMatchEquipManager::EquipSupply(const ItemPtr& item) {
  // What is left of the last round goes behind the inventory's back, so that his stock stays.
  while (const ItemPtr left = _playerInventory->GetItem(StorageType::stored, item))
    if (!_playerInventory->GetStorage(StorageType::stored)->RemoveItem(left)) break;
  // A stock of 25 gives 10, a stock of 4 gives 4, and an empty one adds nothing. The backpack gets
  // a clone, so the loadout keeps its own item.
  item->SetCount(std::min(MaxConsumableCount, settings::GetConsumableCount(item->Id)));
  if (item->Count() > 0) _playerInventory->AddItem(StorageType::stored, ItemAs<ItemConsumable>(item)->Clone());
}

void DeathMatchEquipManager::PutAlone(StorageType storage, const ItemPtr& item) {
  // Emptied first, so that the storage ends up with this item alone.
  _playerInventory->RemoveAllItem(storage);
  _playerInventory->AddItem(storage, item);
}

void DeathMatchEquipManager::SelectLastWeapon(const std::string& lastWeaponId) {
  ItemPtr choice;
  for (const StorageType storage : weaponStorages) {
    const ItemPtr weapon = _playerInventory->GetFirstItem(storage);
    // The first weapon found is taken until the last one turns up. With A, B and C in the storages
    // and B used last, A is chosen, then B, and C no longer replaces it. Without any weapon the
    // choice stays null.
    if (weapon && (!choice || (weapon->Id == lastWeaponId && choice->Id != lastWeaponId))) choice = weapon;
  }
  _playerInventory->SetSelectedWeapon(choice);
}

bool DeathMatchEquipManager::HasBrought(const ItemBase& item) const {
  // Compares addresses, so the clones that EquipSupply puts into the backpack do not count.
  return std::ranges::any_of(equipItems, [&](const ItemPtr& own) { return own.get() == &item; });
}

bool DeathMatchEquipManager::RemoveProductCount(const ItemPtr& item) {
  // Compared with Equal and not by address, because what leaves the backpack is a clone.
  const auto isIt = [&](const ItemPtr& own) { return ItemBase::Equal(own, item); };
  if (!IsSupply(item) || std::ranges::none_of(equipItems, isIt)) return false;
  // A stock of 7 less 2 leaves 5; a stock of 1 less 3 stops at 0.
  settings::SetConsumableCount(item->Id, std::max(0, settings::GetConsumableCount(item->Id) - item->Count()));
  return true;
}

// --- Slots ---

StorageType DeathMatchEquipManager::GetStorageTypeBySlotType(SlotType slot) const {
  // SlotOf is asked anew each time, so a changed order of slots counts at the next call.
  const auto found = std::ranges::find(weaponStorages, slot, SlotOf);
  return found == weaponStorages.end() ? StorageType::none : *found;
}

void DeathMatchEquipManager::ChangeWeaponSlot(StorageType oldSlot, StorageType newSlot) {
  const SlotType first = SlotOf(oldSlot), second = SlotOf(newSlot);
  // Changes the catalogue's order only; the items stay in their storages here. Both must be weapon
  // storages, or nothing happens.
  if (_playerInventory && first != SlotType::None && second != SlotType::None) ProductConfig::ChangeSlot(first, second);
}

void DeathMatchEquipManager::UnequipAllSlots() {
  if (!_playerInventory) return;
  // Only the weapon storages are emptied. Armour and supplies stay, and equipItems still holds the
  // weapons for the next time.
  for (const StorageType storage : weaponStorages) _playerInventory->RemoveAllItem(storage);
}

void DeathMatchEquipManager::ClearAllSlots() {
  if (!_playerInventory) return;
  for (const StorageType storage : weaponStorages) _playerInventory->ClearAllItems(storage);
}
