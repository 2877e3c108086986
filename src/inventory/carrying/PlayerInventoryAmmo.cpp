/*
 * Counts and removes the ammunition of one type in the inventory's stored storage. AmmoStacks
 * picks the stacks; counting and removing work from its pointers, and a removal passes RemoveItem
 * a copy that carries the wanted count.
 */
#include "catalogue/products/ProductWeapon.h"
#include "inventory/carrying/PlayerInventory.h"

std::vector<const ItemAmmo*> PlayerInventory::AmmoStacks(WeaponAmmoType type) const {
  std::vector<const ItemAmmo*> stacks;
  if (const Storage* stored = GetStorage(StorageType::stored))
    for (const auto& stack : stored->Consumables())
      if (const auto* ammo = dynamic_cast<const ItemAmmo*>(stack.get()); ammo && ammo->WeaponAmmoType == type)
        stacks.push_back(ammo);
  return stacks;
}

int PlayerInventory::GetCountAmmo(WeaponAmmoType type) const {
  int rounds = 0;
  for (const ItemAmmo* stack : AmmoStacks(type)) rounds += stack->Count();
  return rounds;
}

// Adds up maxAmmo over the weapons of the type: two with 30 and one with 10 give 70. Rounds
// already loaded or stored are not subtracted.
int PlayerInventory::LackForBoolets(WeaponAmmoType type) const {
  int rounds = 0;
  for (const auto& weapon : Weapons()) {
    const auto* product = dynamic_cast<const ProductWeapon*>(weapon->Prototype.Get());
    if (product && weapon->WeaponAmmoType == type) rounds += product->maxAmmo;
  }
  return rounds;
}

bool PlayerInventory::RemoveAmmo(WeaponAmmoType type, int rounds) {
  for (const ItemAmmo* stack : AmmoStacks(type))
    if (stack->Count() >= rounds) return RemoveItem(StorageType::stored, stack->WithCount(rounds));
  return false;
}

int PlayerInventory::TakeAmmo(WeaponAmmoType type, int rounds) {
  const int taken = std::min(rounds, GetCountAmmo(type));
  // The test of taken comes first because front() needs a stack: a count above 0 means that
  // AmmoStacks finds one.
  return taken > 0 && RemoveItem(StorageType::stored, AmmoStacks(type).front()->WithCount(taken)) ? taken : 0;
}
