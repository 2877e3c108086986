#pragma once

#include <map>

#include "inventory/items/ItemBase.h"

/// Units by product. Attachments and loaded rounds count as items of their own.
class ItemTally : public std::map<std::string, int> {
 public:
  using map::map;
  explicit ItemTally(const ItemList& items) { Add(items); }

  void Add(const ItemList& items);
  /// What it has more of than the other.
  ItemTally Beyond(const ItemTally& other) const;
  bool Overlaps(const ItemTally& other) const;
  /// So many new items, weapons without any attachment.
  ItemList ToItems() const;
  /// Takes what it counts out of the items, which are taken apart for that, and counts only the rest from then on.
  void CollectFrom(ItemList& items);
};

/// The rounds in its magazine leave a weapon, and are an item again: they do not travel with it. None if there are
/// none.
ItemPtr UnloadWeapon(const ItemPtr& item);
