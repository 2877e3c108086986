/*
 * Keeps single items and stacks in a limited number of cells, and compares two such stores. Single
 * items are recognised by their pointer, stacks by Equals, so a copy of a stack can stand for its
 * product. CountOf follows that rule for both removal and comparison. The controller gathers its
 * two snapshots through AddItem, and Execute is of use only after both are written.
 */
#include "inventory/carrying/Storage.h"

#include <algorithm>

ItemList Storage::GetAllItems() const {
  ItemList items;
  for (const auto& stack : _consumables) items.push_back(stack->Clone());
  items.insert(items.end(), _equippables.begin(), _equippables.end());
  return items;
}

int Storage::CountOf(const ItemBase& item) const {
  int count = std::ranges::count(_equippables, &item, &ItemPtr::get);
  for (const auto& stack : _consumables)
    if (stack->Equals(item)) count += stack->Count();
  return count;
}

bool Storage::CheckItemType(ItemType type) const {
  return AvailableItemTypes.empty() || std::ranges::count(AvailableItemTypes, type) > 0;
}

bool Storage::CheckCount(const ItemPtr& item) const { return item && (!IsFullCountCell() || StackWithRoom(*item)); }

int Storage::CheckCountAdd(const ItemPtr& item) const {
  const int freeCells = std::max(MaxCountCell - CountCell(), 0);
  const auto incoming = ItemAs<ItemConsumable>(item);
  if (!incoming) return item && freeCells > 0 ? 1 : 0;
  const ItemConsumable* stack = StackWithRoom(*incoming);
  // This is the room there is, not a share of the incoming count: with 30 to a cell, a stack of 20
  // and two free cells it is 10 + 60 = 70, even for an item of 5 units.
  return (stack ? incoming->MaxCountInCell - stack->Count() : 0) + incoming->MaxCountInCell * freeCells;
}

ItemConsumable* Storage::StackWithRoom(const ItemBase& item) const {
  for (const auto& stack : _consumables)
    if (stack->Equals(item) && stack->Count() < stack->MaxCountInCell) return stack.get();
  return nullptr;
}

int Storage::AddItem(const ItemPtr& item) {
  if (!item || item->Count() < 1 || !CheckItemType(item->Type)) return 0;
  if (const auto stack = ItemAs<ItemConsumable>(item))
    return IsInterminable ? AddToOneStack(*stack) : AddToCells(*stack);
  if (IsFullCountCell()) return 0;
  _equippables.push_back(item);
  return 1;
}

int Storage::AddToOneStack(const ItemConsumable& item) {
  const auto stack = std::ranges::find_if(_consumables, [&](const auto& held) { return held->Equals(item); });
  if (stack == _consumables.end()) _consumables.push_back(item.Clone());
  else (*stack)->SetCount((*stack)->Count() + item.Count());
  return item.Count();
}

// Tops up one stack, then opens cells. Of 70 units, with 30 to a cell, a stack of 20 and one free
// cell, 10 go onto the stack and 30 into the cell, so the answer is 40.
int Storage::AddToCells(const ItemConsumable& item) {
  int rest = item.Count();
  if (ItemConsumable* stack = StackWithRoom(item)) {
    const int units = std::min(rest, stack->MaxCountInCell - stack->Count());
    stack->SetCount(stack->Count() + units);
    rest -= units;
  }
  while (rest > 0 && !IsFullCountCell()) {
    _consumables.push_back(item.WithCount(std::min(rest, item.MaxCountInCell)));
    rest -= _consumables.back()->Count();
  }
  return item.Count() - rest;
}

bool Storage::RemoveItem(const ItemPtr& item) {
  if (const auto stack = ItemAs<ItemConsumable>(item)) return RemoveUnits(*stack);
  const auto held = std::ranges::find(_equippables, item);
  if (held == _equippables.end()) return false;
  _equippables.erase(held);
  return true;
}

bool Storage::RemoveUnits(const ItemConsumable& item) {
  int rest = item.Count();
  // Checked before any change, so a request that cannot be met leaves the stacks whole. Even a
  // count of 0 needs one unit to be there.
  if (CountOf(item) < std::max(rest, 1)) return false;
  std::vector<ItemConsumable*> stacks;
  for (const auto& stack : _consumables)
    if (stack->Equals(item)) stacks.push_back(stack.get());
  // Taking 12 from stacks of 30 and 5 empties the 5 and leaves 23. Starting with the smallest also
  // keeps a product from gathering several partly filled stacks, which matters because
  // StackWithRoom finds only the first of them.
  std::ranges::stable_sort(stacks, {}, &ItemConsumable::Count);
  for (ItemConsumable* stack : stacks) {
    const int units = std::clamp(rest, 0, stack->Count());
    stack->SetCount(stack->Count() - units);
    rest -= units;
  }
  // Waits until the loop is done, since stacks holds bare pointers to what is erased here.
  std::erase_if(_consumables, [](const auto& stack) { return stack->Count() < 1; });
  return true;
}

void Storage::RemoveAllItem() {
  _equippables.clear();
  _consumables.clear();
}

namespace {

/// What `storage` holds beyond `other`: single items first.
ItemList Surplus(const Storage& storage, const Storage& other) {
  ItemList surplus;
  for (const ItemPtr& item : storage.Equippables())
    if (other.CountOf(*item) == 0) surplus.push_back(item);
  // Both snapshots are interminable, so a product has one stack in each and the difference is
  // exact: 30 before and 12 after yield 18.
  for (const auto& stack : storage.Consumables())
    if (const int more = stack->Count() - other.CountOf(*stack); more > 0) surplus.push_back(stack->WithCount(more));
  return surplus;
}

}  // namespace

void StorageController::WriteInStorage(bool isOld, const ItemList& items) {
  for (const ItemPtr& item : items) (isOld ? oldStorage : newStorage).AddItem(item);
}

void StorageController::Execute() {
  ListDropItems = Surplus(oldStorage, newStorage);
  ListAddItems = Surplus(newStorage, oldStorage);
}
