/*
 * Replaces the carried ammunition of a weapon's kind by one stack of its product's maxAmmo, or
 * does nothing if that kind has no ammunition item.
 */
#include "inventory/items/ItemUtils.h"

#include "catalogue/products/ProductWeapon.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ProductItemConverter.h"

void ItemUtils::SetFullAmmoByWeapon(PlayerInventory& inventory, const ItemWeapon& weapon) {
  const auto* product = dynamic_cast<const ProductWeapon*>(weapon.Prototype.Get());
  const auto ammo =
      ProductItemConverter::GetItemAmmo(weapon.WeaponAmmoType, inventory.GetCountAmmo(weapon.WeaponAmmoType));
  if (!ammo || !product) return;
  // Removed while its count is still the carried one; the same stack then returns with the new
  // count.
  inventory.RemoveItem(ammo);
  ammo->SetCount(product->maxAmmo);
  inventory.AddItem(StorageType::stored, ammo);
}
