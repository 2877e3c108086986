/*
 * Brings the weapon in the character's hands in line with the inventory's selection, attachments
 * and rounds. A selection goes through EquipWeapon, which passes a product and its item to the
 * character's weapon manager. The handlers for attachments and rounds on the held weapon look it
 * up through HeldAs or HeldWeaponThatFires and stop if the change concerns another one. Rounds
 * taken out of a magazine go to the `stored` storage through Unload.
 */
#include "buffs/sources/BuffController.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

namespace {

/// The weapon in the hands, if it is that item's.
Ref<BaseWeapon> HeldAs(const ItemWeapon& item) {
  const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
  // Compared by address: a second weapon of the same kind is a different item and does not match.
  return weapon && weapon->ItemWeapon().get() == &item ? weapon : nullptr;
}

/// The weapon in the hands, if the item is ammunition for it.
Ref<BaseWeapon> HeldWeaponThatFires(const ItemPtr& item) {
  const auto ammo = ItemAs<ItemAmmo>(item);
  const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
  // A weapon may come without an item, so that is tested here and callers can use ItemWeapon() of
  // the result unchecked.
  const bool fits =
      ammo && weapon && weapon->ItemWeapon() && weapon->ItemWeapon()->WeaponAmmoType == ammo->WeaponAmmoType;
  return fits ? weapon : nullptr;
}

}  // namespace

Ref<BaseWeapon> InventoryController::WeaponInHands() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player ? player->Weapon() : nullptr;
}

void InventoryController::ReloadWeaponInHands() {
  const Ref<BaseWeapon> weapon = WeaponInHands();
  if (weapon && weapon->ItemWeapon() && weapon->ItemWeapon()->CurrAmmo() != weapon->MaxChargerAmmo()) weapon->Reload();
}

// --- Taking one ---

bool InventoryController::CanHoldWeapon() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && !player->waitingResurrection &&
         !(player->tController && player->tController->playerState == PlayerState::Swimming);
}

bool InventoryController::EquipWeapon(const ItemPtr& item) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->weaponManager) return false;
  // Without an item the flag is cleared and the call goes on, even in water. With an item that
  // cannot be held now, the flag records it and the hands stay as they are.
  _isChoicePending = item && !CanHoldWeapon();
  if (_isChoicePending) return false;
  if (BuffController::instance) BuffController::instance->CancelBuff();
  // Bare hands are a product too, so the same path equips them, with no item attached.
  const Ref<Product> product = item && item->Prototype ? item->Prototype : ProductConfig::knuckles["RAVLO"];
  if (!dynamic_cast<const ProductEquippableWeapon*>(product.Get())) return false;
  player->weaponManager->equipedManager->EquipWeapon(product->id, item, false);
  return true;
}

bool InventoryController::EquipCurrentWeapon() { return EquipWeapon(PlayerInventory->SelectedWeapon()); }

void InventoryController::PickNextWeaponWithAmmo() {
  for (const auto& weapon : PlayerInventory->Weapons()) {
    const WeaponAmmoType kind = weapon->WeaponAmmoType;
    // An empty magazine is no obstacle while there is a reserve: 0 loaded and 30 carried
    // qualifies, 0 and 0 does not. Weapons of kind `none` need no rounds. The order of the weapon
    // storages decides between several.
    if (kind == WeaponAmmoType::none || weapon->CurrAmmo() > 0 || PlayerInventory->GetCountAmmo(kind) > 0)
      return PlayerInventory->SetSelectedWeapon(weapon);
  }
  PlayerInventory->SetSelectedWeapon(nullptr);
}

void InventoryController::ClickMeleeItem(const ItemPtr& item, const ClickParams&) {
  if (!item) PlayerInventory->SetSelectedWeapon(nullptr);
}

bool InventoryController::ChangeCurrentWeaponShootingType(const ItemPtr& item) {
  const auto selected = ItemAs<ItemWeapon>(PlayerInventory->SelectedWeapon());
  if (!selected || selected != item || selected->SupportedShootingTypes.empty()) return false;
  const Ref<BaseWeapon> weapon = HeldAs(*selected);
  // A held weapon implies a player, so it has to be tested before MyPlayer() is dereferenced.
  if (!weapon || PlayerBehavior::MyPlayer()->tController->playerState == PlayerState::Stun) return false;
  selected->ChangeShootingType();
  weapon->RefreshItemWeapon();
  return true;
}

// --- Attachments ---

/// A new weapon gets the best that lie in the backpack.
void InventoryController::EquipUpgradeOnWeapon(const ItemPtr& item) {
  const auto weapon = ItemAs<ItemWeapon>(item);
  if (!weapon) return;
  ItemList stored = PlayerInventory->GetAllItems(StorageType::stored);
  // Best first, so the first fitting candidate of a type takes its place and ContainsUpgrade turns
  // down the later ones. Equals keep their order in the backpack.
  std::ranges::stable_sort(stored, IsBetterThen, &ItemBase::RaryType);
  for (const ItemPtr& candidate : stored) {
    const auto upgrade = ItemAs<ItemWeaponUpgrade>(candidate);
    if (!upgrade || !weapon->IsAvalibleUpgradeType(upgrade->WeaponUpgradeType)) continue;
    if (weapon->ContainsUpgrade(upgrade->WeaponUpgradeType)) continue;
    // Taken out of the backpack first, so that it does not lie in both places. The loop walks its
    // own list and is not disturbed.
    PlayerInventory->RemoveItem(StorageType::stored, upgrade);
    weapon->AddUpgrade(upgrade);
  }
}

void InventoryController::AddWeaponUpgrade(ItemWeapon& item, const ItemWeapon::UpgradePtr& upgrade) {
  const Ref<BaseWeapon> weapon = HeldAs(item);
  if (!weapon) return;
  if (weapon->WeaponUpgradesContainer()) weapon->WeaponUpgradesContainer()->AddUpgrade(upgrade);
  if (upgrade->WeaponUpgradeType == WeaponUpgradeType::sight && OpticalAimerController::instance) {
    OpticalAimerController::instance->LoadAim(weapon->name);
    OpticalAimerController::instance->LoadAim(upgrade->Id);
  }
  weapon->RefreshItemWeapon();
  weapon->myPlayer->weaponManager->equipedManager->SendAttachments();
}

void InventoryController::RemoveWeaponUpgrade(ItemWeapon& item, const ItemWeapon::UpgradePtr& upgrade) {
  const Ref<BaseWeapon> weapon = HeldAs(item);
  if (!weapon) return;
  if (weapon->WeaponUpgradesContainer()) weapon->WeaponUpgradesContainer()->RemoveUpgrade(upgrade);
  weapon->RefreshItemWeapon();
  // The capacity is read after the refresh. With 40 rounds loaded and a capacity of 30, 10 are
  // unloaded; a difference of zero or less makes Unload do nothing.
  Unload(item, item.CurrAmmo() - weapon->MaxChargerAmmo());
  weapon->myPlayer->weaponManager->equipedManager->SendAttachments();
}

// --- Rounds ---

void InventoryController::LeaveWeaponAmmo(const ItemPtr& item) {
  if (const auto weapon = ItemAs<ItemWeapon>(item)) Unload(*weapon, weapon->CurrAmmo());
}

/// Only those that the backpack takes leave the magazine.
void InventoryController::Unload(ItemWeapon& item, int rounds) {
  if (rounds <= 0) return;
  const auto ammo = ProductItemConverter::GetItemAmmo(item.WeaponAmmoType, rounds);
  // If 30 are offered and 20 placed, 10 stay loaded.
  if (const int placed = PlayerInventory->AddItem(StorageType::stored, ammo))
    item.SetCurrAmmo(item.CurrAmmo() - placed);
}

void InventoryController::UpdateCurrentWeaponAmmo(const ItemPtr& item) {
  const Ref<BaseWeapon> weapon = HeldWeaponThatFires(item);
  // Counts the whole reserve anew, because the item may be just one stack of it.
  if (weapon) weapon->SetAmmoNew(PlayerInventory->GetCountAmmo(weapon->ItemWeapon()->WeaponAmmoType));
}

void InventoryController::StopWeaponReloading(const ItemPtr& item) {
  const Ref<BaseWeapon> weapon = HeldWeaponThatFires(item);
  if (!weapon || PlayerInventory->GetCountAmmo(weapon->ItemWeapon()->WeaponAmmoType) > 0) return;
  weapon->SetIsReloading(false);
}
