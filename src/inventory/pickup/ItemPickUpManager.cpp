/*
 * Works out whether an item can be taken and carries it out. Items fall into three groups:
 * consumables go where a storage has room, attachments go onto a weapon or else into a storage,
 * and the rest take a place of their own kind, if need be from what is there. PickUp always asks
 * CanPickUp first, and the steps after it rely on that answer. The derived classes decide where a
 * weapon goes and may add to what happens with a stack.
 */
#include "inventory/pickup/ItemPickUpManager.h"

#include <algorithm>

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "inventory/items/ItemUtils.h"
#include "inventory/pickup/LootController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "missions/achievements/AchievementsManager.h"

namespace {

bool IsMedKit(const ItemBase& item) {
  const auto* product = dynamic_cast<const ProductConsumableCooldown*>(item.Prototype.Get());
  return product && product->buffEnum == BuffEnum::healpack;
}

}  // namespace

int ItemPickUpManagerBase::CanPickUp(const ItemPtr& item) const {
  if (ItemAs<ItemConsumable>(item)) return CanAdd(item);
  // The result of || is 1 or 0, so an attachment counts as one unit.
  if (const auto upgrade = ItemAs<ItemWeaponUpgrade>(item))
    return GetItemWeaponForUpgrade(*upgrade) || CanAdd(item) > 0;
  return CanChange(item);
}

int ItemPickUpManagerBase::PickUp(const ItemPtr& item) const {
  if (CanPickUp(item) <= 0) return 0;
  // Stacks return early because Add has already taken them out of `environment` and put the rest
  // back; the removal further down would take that rest away as well. A pickup counts as one deed,
  // however many rounds it brought.
  if (ItemAs<ItemConsumable>(item)) {
    const int taken = PickUpStack(item);
    if (taken > 0 && ItemAs<ItemAmmo>(item)) AchievementsManager::Count(Deed::CollectBullets);
    if (taken > 0 && IsMedKit(*item)) AchievementsManager::Count(Deed::CollectMedKit);
    return taken;
  }

  const auto weapon = ItemAs<ItemWeapon>(item);
  const auto upgrade = ItemAs<ItemWeaponUpgrade>(item);
  const int taken = weapon ? PickUpWeapon(weapon) : upgrade ? Fit(upgrade) : Change(item);
  // Removed only after success, so an item that found no place still lies in `environment`.
  if (taken > 0) _playerInventory.RemoveItem(StorageType::environment, item);
  return taken;
}

// --- Into the backpack ---

StorageType ItemPickUpManagerBase::GetStorageTypeToAdd(const ItemPtr& item) const {
  // The first storage with room wins, in the order that the inventory gives.
  for (const StorageType type : _playerInventory.GetAvailableStorageTypes(item))
    if (_playerInventory.CheckCount(type, item)) return type;
  return StorageType::none;
}

int ItemPickUpManagerBase::CanAdd(const ItemPtr& item) const {
  const Storage* storage = _playerInventory.GetStorage(GetStorageTypeToAdd(item));
  return storage ? storage->CheckCountAdd(item) : 0;
}

int ItemPickUpManagerBase::Add(const ItemPtr& item) const {
  // The removal doubles as a check: an item that is not in `environment` is not added, so the same
  // one cannot be taken twice.
  if (!_playerInventory.RemoveItem(StorageType::environment, item)) return 0;
  const int placed = _playerInventory.AddItem(GetStorageTypeToAdd(item), item);
  // Of a stack of 60 with room for 40, 40 are placed and the other 20 go back to `environment`.
  _playerInventory.AddRest(StorageType::environment, item, placed);
  return placed;
}

// --- In the place of what is worn ---

bool ItemPickUpManagerBase::CanChange(const ItemPtr& item) const {
  if (_playerInventory.GetAvailableStorageTypes(item).empty()) return false;
  const auto* backpack = dynamic_cast<const ProductBackBag*>(item->Prototype.Get());
  // A backpack must hold the cells in use now: with 12 filled, one of 10 is refused and one of 12
  // accepted.
  return !backpack || backpack->maxCellCount >= _playerInventory.GetStorage(StorageType::stored)->CountCell();
}

int ItemPickUpManagerBase::Change(const ItemPtr& item) const {
  // There is a front element because CanChange has refused items without a storage.
  const StorageType type = _playerInventory.GetAvailableStorageTypes(item).front();
  for (const ItemPtr& worn : _playerInventory.GetAllItems(type)) _playerInventory.ThrowItem(type, worn);
  return _playerInventory.AddItem(type, item);
}

// --- Onto a weapon ---

/// The one that gains most by it; of equals, the one in the hands.
std::shared_ptr<ItemWeapon> ItemPickUpManagerBase::GetItemWeaponForUpgrade(const ItemWeaponUpgrade& upgrade) const {
  const auto fittedRarity = [&](const std::shared_ptr<ItemWeapon>& weapon) {
    const auto fitted = weapon->GetUpgrade(upgrade.WeaponUpgradeType);
    return fitted ? std::optional(fitted->RaryType) : std::nullopt;  // an empty slot is below all
  };
  auto weapons = _playerInventory.Weapons();
  // Drops weapons without such a slot and those that would gain nothing, equal rarity included. An
  // empty optional is never >= a value, so a weapon with an empty slot stays.
  std::erase_if(weapons, [&](const auto& weapon) {
    return !weapon->IsAvalibleUpgradeType(upgrade.WeaponUpgradeType) || fittedRarity(weapon) >= upgrade.RaryType;
  });
  if (weapons.empty()) return nullptr;
  // The lowest fitted rarity wins, and an empty slot is lower still. On a tie, false sorts before
  // true, which favours the selected weapon: with both slots empty it gets the attachment, but if
  // it has a rarity of 2 fitted and the other has none, the other gets it.
  return std::ranges::min(weapons, {}, [&](const auto& weapon) {
    return std::pair(fittedRarity(weapon), weapon != _playerInventory.SelectedWeapon());
  });
}

int ItemPickUpManagerBase::Fit(const ItemWeapon::UpgradePtr& upgrade) const {
  const auto weapon = GetItemWeaponForUpgrade(*upgrade);
  if (!weapon) return Add(upgrade);
  // Read before RemoveUpgrade empties the slot, or the old attachment would be lost instead of
  // going to `environment`.
  const auto replaced = weapon->GetUpgrade(upgrade->WeaponUpgradeType);
  weapon->RemoveUpgrade(upgrade->WeaponUpgradeType);
  weapon->AddUpgrade(upgrade);
  if (_playerInventory.AddItem(StorageType::environment, replaced) > 0 && LootController::instance)
    LootController::instance->ThrowItem(replaced);
  return 1;
}

// --- Battle royale ---

int RAVLOItemPickUpManager::PickUpWeapon(const std::shared_ptr<ItemWeapon>& weapon) const {
  ItemList carried;
  for (const StorageType type : _playerInventory.GetAvailableStorageTypes(weapon)) {
    if (const int placed = _playerInventory.AddItem(type, weapon)) return placed;
    // A storage that took nothing is treated as occupied, and its first item becomes a candidate
    // for replacement. If the loop ends, carried has an entry, since CanChange requires at least
    // one storage.
    carried.push_back(_playerInventory.GetFirstItem(type));
  }
  ItemPtr replaced = std::ranges::min(carried, {}, &ItemBase::RaryType);
  // Carrying rarities 3 and 1, a new weapon of 2 replaces the 1. Carrying 3 and 2, it is no better
  // than the weakest, so the weapon in his hands goes, or the first one if he holds neither.
  if (!IsWorseThen(replaced->RaryType, weapon->RaryType)) {
    const ItemPtr& selected = _playerInventory.SelectedWeapon();
    replaced = std::ranges::count(carried, selected) > 0 ? selected : carried.front();
  }
  return _playerInventory.ThrowAndAddItem(_playerInventory.GetStorageType(replaced), replaced, weapon);
}

// --- Deathmatch ---

int DeathmatchItemPickUpManager::ChangeEquip(PlayerInventory& inventory, const std::shared_ptr<ItemWeapon>& weapon) {
  const auto* product = dynamic_cast<const ProductWeapon*>(weapon->Prototype.Get());
  if (!product) return 0;
  const StorageType type = DeathMatchEquipManager::Instance().GetStorageTypeBySlotType(
      ProductConfig::GetAllowedSlotTypeForWeapon(product->weaponTypeSpecific));
  weapon->SetCurrAmmo(product->ammo);
  const ItemPtr replaced = inventory.GetFirstItem(type);
  // Nothing here takes the weapon out of `environment`; PickUp does that, so other callers can
  // pass a weapon that never lay there.
  const int placed = replaced ? inventory.ThrowAndAddItem(type, replaced, weapon) : inventory.AddItem(type, weapon);
  if (placed > 0) ItemUtils::SetFullAmmoByWeapon(inventory, *weapon);
  return placed;
}

int DeathmatchItemPickUpManager::PickUpWeapon(const std::shared_ptr<ItemWeapon>& weapon) const {
  return ChangeEquip(_playerInventory, weapon);
}

int DeathmatchItemPickUpManager::PickUpStack(const ItemPtr& item) const {
  const int placed = Add(item);
  // When nothing was placed, the equipped grenade or medicine stays as it was.
  if (placed == 0) return 0;
  if (const auto grenade = ItemAs<ItemGrenade>(item)) _playerInventory.SetEquippedGrenade(grenade);
  if (const auto medicine = ItemAs<ItemConsumableCooldown>(item))
    _playerInventory.SetEquipableItemConsumableCooldown(medicine);
  return placed;
}
