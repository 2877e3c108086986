/*
 * Takes items out of chests near the local player without a key press. Two routines run side by
 * side and share _newPoolChests: UpdateChestList queues the chests that have come into reach since
 * its last scan, and SearchChests works them off from the front. For a battle royale chest, Search
 * asks for one item at a time and waits until the inventory reports an addition or the time runs
 * out. IsWorthTaking holds the rules of choice and needs no state of the component.
 */
#include "inventory/pickup/ItemAutoPickUpManager.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ItemAutoPickUpManager, Component) {}

namespace {

constexpr float ScanSeconds = 0.1f;
constexpr float AnswerSeconds = 3;

bool IsClothes(ItemType type) {
  using enum ItemType;
  return type == clothesHead || type == clothesBoby || type == clothesLeg || type == clothesFoot;
}

/// The first weapon with such a slot decides.
bool ImprovesAWeapon(const ItemWeaponUpgrade& upgrade, const PlayerInventory& inventory) {
  for (const auto& weapon : inventory.Weapons()) {
    if (!weapon->IsAvalibleUpgradeType(upgrade.WeaponUpgradeType)) continue;
    const auto fitted = weapon->GetUpgrade(upgrade.WeaponUpgradeType);
    // An empty slot is enough. A fitted attachment gives way only to a rarer one, and a fitted
    // sight to none.
    return !fitted ||
           (upgrade.WeaponUpgradeType != WeaponUpgradeType::sight && IsWorseThen(fitted->RaryType, upgrade.RaryType));
  }
  return false;
}

/// The rarest first; attachments last, when the weapons for them are there.
ItemList InOrderOfTaking(ItemList items) {
  // False sorts before true, and the negated rarity puts high values first: a weapon of rarity 3
  // gives (false, -3) and precedes (false, -1), while an attachment of rarity 4 gives (true, -4)
  // and follows both. Equals keep the order of the chest.
  std::ranges::stable_sort(items, {}, [](const ItemPtr& item) {
    return std::pair(item->Type == ItemType::weaponUpgrade, -static_cast<int>(item->RaryType));
  });
  return items;
}

}  // namespace

bool ItemAutoPickUpManager::IsWorthTaking(const ItemPtr& item, const PlayerInventory& inventory) {
  if (ItemAs<ItemConsumable>(item)) return true;
  if (const auto upgrade = ItemAs<ItemWeaponUpgrade>(item)) return ImprovesAWeapon(*upgrade, inventory);
  if (IsClothes(item->Type)) return false;
  return std::ranges::any_of(inventory.GetAvailableStorageTypes(item), [&](StorageType type) {
    // A weapon needs a free cell here. Other things may also go to a full storage if they are
    // rarer than its first item.
    if (!inventory.GetStorage(type)->IsFullCountCell()) return true;
    return !ItemAs<ItemWeapon>(item) && IsWorseThen(inventory.GetFirstItem(type)->RaryType, item->RaryType);
  });
}

void ItemAutoPickUpManager::OnEnable() {
  _player = object.Find<PlayerBehavior>();
  InventoryController::Inventory()->onAddItemToStorage.Add(this, &ItemAutoPickUpManager::EndWaitResponce);
  StartRoutine(UpdateChestList());
  StartRoutine(SearchChests());
}

void ItemAutoPickUpManager::OnDisable() {
  StopAllRoutines();
  if (const auto inventory = InventoryController::Inventory()) inventory->onAddItemToStorage.RemoveAll(this);
}

Routine ItemAutoPickUpManager::UpdateChestList() {
  co_await Until{[] { return bool(ChestController::instance); }};
  for (;;) {
    std::vector<int> inReach;
    for (const Ref<PoolChest>& slot : ChestController::instance->listActualChests) {
      if (slot->isFree || !IsInReach(*slot->chest)) continue;
      const bool isNew = std::ranges::count(_lastActualChests, slot->chest->id) == 0;
      // Left out of inReach, the chest still counts as new at the next scan. A chest already known
      // stays listed even while he is blocked, or it would be queued a second time.
      if (isNew && IsBlocked()) continue;  // it is reached once his hands are free
      inReach.push_back(slot->chest->id);
      if (isNew) _newPoolChests.push_back(*slot->chest);
    }
    // A chest that he has left is forgotten here, so it is queued again when he comes back.
    _lastActualChests = std::move(inReach);
    co_await Seconds(ScanSeconds);
  }
}

bool ItemAutoPickUpManager::IsInReach(const BaseChest& chest) const {
  return (chest.position - object.Position()).Length() <= DISTANCE_AUTO_PICK_UP;
}

bool ItemAutoPickUpManager::IsBlocked() const {
  return _player->isDead() || _player->waitingResurrection || _player->CurrentCar() ||
         _player->tController->isPlayerInSprint() || (_player->Weapon() && _player->Weapon()->isShoting());
}

Routine ItemAutoPickUpManager::SearchChests() {
  for (;;) {
    co_await Seconds(ScanSeconds);
    for (; !_newPoolChests.empty(); _newPoolChests.pop_front()) {
      const Ref<BaseChest> chest = _newPoolChests.front();
      // The next chest waits until this search has ended. The loop for zombies walks a copy, so it
      // stays valid if TryGetItem changes the chest's list.
      if (dynamic_cast<RAVLOChest*>(chest.Get())) co_await Search(chest);
      else if (dynamic_cast<PVPChest*>(chest.Get()) && _player->isZombie)
        for (const ItemPtr& item : ItemList(chest->listItem)) chest->TryGetItem(item);
    }
  }
}

Routine ItemAutoPickUpManager::Search(Ref<BaseChest> chest) {
  const ItemList items = InOrderOfTaking(chest->listItem);
  for (const ItemPtr& item : items) {
    co_await Until{[this] { return !IsBlocked(); }};
    const PlayerInventory& inventory = *InventoryController::Inventory();
    // Much may have changed during the waits: the chest may be gone, he may have walked off, or
    // the item may be his already. The loop goes on rather than stops, so later items still get
    // their chance if he returns.
    if (!chest || !IsInReach(*chest) || inventory.saveItemUniqueIds.contains(item->UniqueId())) continue;
    if (InventoryController::instance->PickUpManager->CanPickUp(item) <= 0 || !IsWorthTaking(item, inventory)) continue;
    // Set before the request, because an answer that came during the call would otherwise be
    // overwritten and the full time waited out.
    _isWaitResponce = true;
    chest->TryGetItem(item);
    const double timeOut = Clock::GameTime() + AnswerSeconds;
    co_await Until{[this, timeOut] { return !_isWaitResponce || Clock::GameTime() >= timeOut; }};
  }
}
