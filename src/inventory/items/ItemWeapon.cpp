/*
 * Keeps the magazine, the shooting types and the attachments of a weapon. Listeners are told after
 * the change, so they already see the new state.
 */
#include "inventory/items/ItemWeapon.h"

#include <algorithm>

void ItemWeapon::SetCurrAmmo(int rounds) {
  // Worked out before the old count is lost: going from 5 to 0 fires onEmptyAmmo, setting 0 again
  // does not.
  const bool runsEmpty = _currAmmo >= 1 && rounds == 0;
  _currAmmo = rounds;
  onChangeCurrAmmo();
  if (runsEmpty) onEmptyAmmo(*this);
}

ShootingType ItemWeapon::CurrentShootingType() const {
  return SupportedShootingTypes.empty() ? ShootingType::Default : SupportedShootingTypes.front();
}

void ItemWeapon::ChangeShootingType() {
  // A, B, C becomes C, A, B. The check is needed because an empty list has no last element to
  // rotate to.
  if (!SupportedShootingTypes.empty()) std::ranges::rotate(SupportedShootingTypes, SupportedShootingTypes.end() - 1);
}

bool ItemWeapon::IsAvalibleUpgradeType(WeaponUpgradeType type) const {
  return std::ranges::find(Upgrades, type, &UpgradeSlot::type) != Upgrades.end();
}

ItemWeapon::UpgradePtr ItemWeapon::GetUpgrade(WeaponUpgradeType type) const {
  const auto slot = std::ranges::find(Upgrades, type, &UpgradeSlot::type);
  return slot == Upgrades.end() ? nullptr : slot->upgrade;
}

bool ItemWeapon::AddUpgrade(UpgradePtr upgrade) {
  const auto slot = std::ranges::find(Upgrades, upgrade->WeaponUpgradeType, &UpgradeSlot::type);
  if (slot == Upgrades.end()) return false;
  slot->upgrade = upgrade;
  upgrade->Weapon = this;
  onAddWeaponUpgrade(*this, upgrade);
  return true;
}

bool ItemWeapon::RemoveUpgrade(WeaponUpgradeType type) {
  const auto slot = std::ranges::find(Upgrades, type, &UpgradeSlot::type);
  if (slot == Upgrades.end() || !slot->upgrade) return false;
  // Moving it out empties the slot before the listeners run, and keeps the attachment alive until
  // they are done.
  const UpgradePtr upgrade = std::move(slot->upgrade);
  upgrade->Weapon = nullptr;
  onRemoveWeaponUpgrade(*this, upgrade);
  return true;
}
