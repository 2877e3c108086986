/*
 * Compares and copies stacks, and opens the universal ammunition box. A copy starts with the
 * fields that CopyTo shares among all stacks; Clone of each class then adds its own, so a new
 * field must be added in one of the two or copies lose it.
 */
#include "inventory/items/ItemConsumable.h"

#include "catalogue/products/ProductComsumable.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ProductItemConverter.h"

bool ItemConsumable::Equals(const ItemBase& other) const {
  return Id == other.Id && dynamic_cast<const ItemConsumable*>(&other);
}

std::shared_ptr<ItemConsumable> ItemConsumable::WithCount(int count) const {
  auto clone = Clone();
  clone->SetCount(count);
  return clone;
}

void ItemConsumable::CopyTo(ItemConsumable& clone) const {
  // UniqueId() first gives this stack an id if it has none. Copying the empty text instead would
  // let the two get different ids later.
  clone.SetUniqueId(UniqueId());
  clone.Id = Id;
  clone.Prototype = Prototype;
  clone.Type = Type;
  clone.Texture = Texture;
  clone.listBuffs = listBuffs;
  clone.MaxCountInCell = MaxCountInCell;
  clone._count = _count;
}

std::shared_ptr<ItemConsumable> ItemAmmo::Clone() const {
  auto clone = CloneFields<ItemAmmo>();
  clone->WeaponAmmoType = WeaponAmmoType;
  return clone;
}

void ItemAmmo::AddItemInInventory(PlayerInventory& inventory) {
  using enum ::WeaponAmmoType;
  if (WeaponAmmoType != allAmmo) return;
  // The old ammunition leaves before the lack is asked for, and a kind with a lack of 0 gets no
  // stack.
  for (const ItemPtr& item : inventory.GetAllItems(StorageType::stored))
    if (item->Type == ItemType::ammo) inventory.RemoveItem(StorageType::stored, item);
  for (const auto kind : {pistol, shotgun, rifle, sniperRifle})
    if (const int rounds = inventory.LackForBoolets(kind))
      inventory.AddItem(StorageType::stored, ProductItemConverter::GetItemAmmo(kind, rounds));
}

std::shared_ptr<BuffBase> ItemConsumableCooldown::Buff() const {
  // Needs a Prototype of just this class: for another one the cast throws std::bad_cast.
  return dynamic_cast<const ProductConsumableCooldown&>(*Prototype).Buff();
}

const BuffSettings& ItemConsumableCooldown::Settings() const {
  return dynamic_cast<const ProductConsumableCooldown&>(*Prototype).buffSettings;
}

std::shared_ptr<ItemConsumable> ItemConsumableCooldown::Clone() const {
  auto clone = CloneFields<ItemConsumableCooldown>();
  clone->BuffEnum = BuffEnum;
  clone->timeToApplication = timeToApplication;
  clone->nameIconBoost = nameIconBoost;
  return clone;
}
