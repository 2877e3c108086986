#pragma once

#include "inventory/items/ItemConsumable.h"

/// So many cells, each for a single item or for a stack. It raises no events; the inventory does.
class Storage {
 public:
  explicit Storage(int cells, std::vector<ItemType> accepted = {}, bool isInterminable = false)
      : MaxCountCell(cells), IsInterminable(isInterminable), AvailableItemTypes(std::move(accepted)) {}

  int MaxCountCell;                          // lowering it removes nothing
  bool IsInterminable;                       // stacks ignore cells and sizes: there is one for each product
  std::vector<ItemType> AvailableItemTypes;  // none: all

  int CountCell() const { return _equippables.size() + _consumables.size(); }
  bool IsFullCountCell() const { return CountCell() >= MaxCountCell; }
  /// Copies of the stacks, then the single items themselves.
  ItemList GetAllItems() const;
  /// The units of a stack's product, or 1 for a single item that is here.
  int CountOf(const ItemBase& item) const;
  /// To look at without copying.
  const std::vector<std::shared_ptr<ItemConsumable>>& Consumables() const { return _consumables; }
  const ItemList& Equippables() const { return _equippables; }

  bool CheckItemType(ItemType type) const;
  /// Whether anything of it would fit, and how many units. Neither minds its kind or `IsInterminable`.
  bool CheckCount(const ItemPtr& item) const;
  int CheckCountAdd(const ItemPtr& item) const;

  /// The units that were placed. The item keeps its count: the rest is the caller's care.
  int AddItem(const ItemPtr& item);
  /// All its units, from the smallest stacks first, or nothing.
  bool RemoveItem(const ItemPtr& item);
  void RemoveAllItem();

 private:
  ItemConsumable* StackWithRoom(const ItemBase& item) const;
  int AddToOneStack(const ItemConsumable& item);
  int AddToCells(const ItemConsumable& item);
  bool RemoveUnits(const ItemConsumable& item);

  ItemList _equippables;
  std::vector<std::shared_ptr<ItemConsumable>> _consumables;
};

/// Tells what a player took from his surroundings and what he put down, between opening and closing the loot screen.
class StorageController {
 public:
  ItemList ListDropItems;  // left the surroundings
  ItemList ListAddItems;   // came into them

  /// Adds to the snapshot of the opening, or to that of the closing.
  void WriteInStorage(bool isOld, const ItemList& items);
  void Execute();

 private:
  static constexpr int Cells = 1000;
  Storage oldStorage{Cells, {}, true};
  Storage newStorage{Cells, {}, true};
};
