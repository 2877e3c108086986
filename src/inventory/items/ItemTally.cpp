/*
 * Counts units by product, compares such counts, and turns them into items or takes them out of a
 * list. A weapon counts together with its rounds and attachments, so it must be taken apart before
 * these can be removed one by one.
 */
#include "inventory/items/ItemTally.h"

#include <algorithm>

#include "inventory/items/ItemWeapon.h"
#include "inventory/items/ProductItemConverter.h"

namespace {

ItemPtr RoundsIn(const ItemWeapon& weapon) {
  return weapon.CurrAmmo() > 0 ? ProductItemConverter::GetItemAmmo(weapon.WeaponAmmoType, weapon.CurrAmmo()) : nullptr;
}

/// The parts that come off it.
ItemList TakeApart(const ItemPtr& item) {
  ItemList parts;
  if (const ItemPtr rounds = UnloadWeapon(item)) parts.push_back(rounds);
  if (const auto weapon = ItemAs<ItemWeapon>(item))
    for (const auto& slot : weapon->Upgrades)
      if (slot.upgrade) {
        // The list holds the attachment before the slot lets go of it. RemoveUpgrade only empties
        // the slot and leaves it in the vector, so the loop can go on.
        parts.push_back(slot.upgrade);
        weapon->RemoveUpgrade(slot.type);
      }
  return parts;
}

}  // namespace

ItemPtr UnloadWeapon(const ItemPtr& item) {
  const auto weapon = ItemAs<ItemWeapon>(item);
  const ItemPtr rounds = weapon ? RoundsIn(*weapon) : nullptr;
  // Only after the stack was made from the old count. This also fires onEmptyAmmo.
  if (rounds) weapon->SetCurrAmmo(0);
  return rounds;
}

void ItemTally::Add(const ItemList& items) {
  for (const ItemPtr& item : items) {
    if (!item) continue;
    (*this)[item->Id] += item->Count();
    const auto weapon = ItemAs<ItemWeapon>(item);
    if (!weapon) continue;
    // Weapons without rounds and empty slots pass none here, which the check above skips.
    Add({RoundsIn(*weapon)});
    for (const auto& slot : weapon->Upgrades) Add({slot.upgrade});
  }
}

ItemTally ItemTally::Beyond(const ItemTally& other) const {
  ItemTally surplus;
  // 60 against 40 leaves 20; a product that the other lacks counts as 0 there.
  for (const auto& [id, units] : *this)
    if (const int more = units - (other.contains(id) ? other.at(id) : 0); more > 0) surplus[id] = more;
  return surplus;
}

bool ItemTally::Overlaps(const ItemTally& other) const {
  return std::ranges::any_of(*this, [&](const auto& entry) { return other.contains(entry.first); });
}

ItemList ItemTally::ToItems() const {
  ItemList items;
  // A stack takes all the rest at once, while a single item counts 1, so 3 helmets take three
  // rounds of the loop. Parts that come with a weapon are thrown away, as the tally counts them
  // separately.
  for (const auto& [id, units] : *this)
    for (int rest = units; rest > 0; rest -= items.back()->Count()) {
      items.push_back(ProductItemConverter::Make(id, rest));
      TakeApart(items.back());
    }
  return items;
}

void ItemTally::CollectFrom(ItemList& items) {
  // Walks over a copy, because the parts are appended to the list itself. Items that share nothing
  // with the tally stay whole.
  for (const ItemPtr& item : ItemList(items))
    if (Overlaps(ItemTally(ItemList{item}))) std::ranges::copy(TakeApart(item), std::back_inserter(items));

  std::erase_if(items, [&](const ItemPtr& item) {
    const auto owed = find(item->Id);
    if (owed == end()) return false;
    const int units = std::min(owed->second, item->Count());
    // Settled before the count changes. With 30 owed, a stack of 50 stays with 20; with 50 owed, a
    // stack of 20 goes and 30 are still owed.
    const bool isAll = units == item->Count();
    item->SetCount(item->Count() - units);
    if ((owed->second -= units) == 0) erase(owed);
    return isAll;
  });
}
