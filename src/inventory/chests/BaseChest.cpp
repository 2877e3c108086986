/*
 * Lets the local player take items from a chest, and keeps its item list and its display in step.
 * TryGetItem checks the player and his room, then takes from this copy at once if the chest is
 * local, or else asks the ChestController, naming the item by product and place. GetItemWithID
 * does the removal and lets the kind of chest react when nothing is left. HandOver passes the item
 * on, after the animation where items lie in the open. A change to the list ends in
 * UpdateChestGraphics.
 */
#include "inventory/chests/BaseChest.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioSource.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/VolumeController.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/pickup/LootController.h"

namespace {

void TellThatItDoesNotFit(const ItemBase& item) {
  const char* term = item.Type == ItemType::backBag ? "Common/backpackTooSmall" : "Common/backpackNoSpace";
  if (GameTopWindow::instance) GameTopWindow::instance->ShowMessages(ScriptLocalization::Get(term));
}

}  // namespace

// --- Taking ---

void BaseChest::TakeByHand(const ItemPtr& item) {
  if (!chestIsOpen()) return TryGetItem(item);
  if (GameTopWindow::instance) GameTopWindow::instance->ShowMessages(ScriptLocalization::Get("Common/lootIsSearched"));
}

void BaseChest::TryGetItem(const ItemPtr& item) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!item || !player || player->tController->isPlayerInSprint() || chestIsOpen()) return;
  if (belongingToTheTeam != Team::None && belongingToTheTeam != player->localTeam()) return;

  const int room = CanPickUpItem(item);
  if (room <= 0) return TellThatItDoesNotFit(*item);
  // The room limits the count, and so does the chest: room for 50 and a stack of 35 give 35.
  const int place = PlaceAmongEquals(*item), count = CanGetItem(item->Id, room, place);
  if (count == 0) return;
  if (isLocal) HandOver(GetItemWithID(item->Id, count, place));
  else ChestController::instance->TryGetItem(id, item->Id, count, place);
}

int BaseChest::CanPickUpItem(const ItemPtr& item) const {
  return InventoryController::instance->PickUpManager->CanPickUp(item);
}

// Counts the items of the same product that come before it: in A, B, A the last has place 1. An
// item that is not in the list gets 0.
int BaseChest::PlaceAmongEquals(const ItemBase& item) const {
  const auto itself = std::ranges::find(listItem, &item, &ItemPtr::get);
  return itself == listItem.end()
             ? 0
             : std::count_if(listItem.begin(), itself, [&](const ItemPtr& other) { return other->Id == item.Id; });
}

ItemPtr BaseChest::FindItem(const std::string& idItem, int place) const {
  ItemPtr found;
  for (const ItemPtr& item : listItem) {
    if (item->Id != idItem) continue;
    // Kept even if the place is never reached: with place 2 and only two matches, the second is
    // the answer. It is null only where nothing matches.
    found = item;
    if (place-- <= 0) break;
  }
  return found;
}

int BaseChest::CanGetItem(const std::string& idItem, int canGetCount, int place) const {
  const ItemPtr item = FindItem(idItem, place);
  return item ? std::clamp(canGetCount, 0, item->Count()) : 0;
}

ItemPtr BaseChest::GetItemWithID(const std::string& idItem, int countAdd, int place) {
  const int count = CanGetItem(idItem, countAdd, place);
  if (count == 0) return nullptr;
  // The shared pointer keeps a single item alive when the chest drops it. A stack is exchanged for
  // a copy with the taken count, so that the chest's own stack can go on with the rest.
  ItemPtr item = FindItem(idItem, place);
  if (const auto stack = ItemAs<ItemConsumable>(item)) item = stack->WithCount(count);
  RemoveItemInChest(item);
  if (listItem.empty()) ActionChestBecameEmpty();
  return item;
}

void BaseChest::HandOver(const ItemPtr& item) {
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(ChestController::instance->soundPickUpItem);
  if (!showLootPreviews()) return PickUpItem(item);
  _listItemsForPickUp.push_back(item);
  // Only the first item starts the routine; those that follow while it waits join the list and
  // arrive together with it.
  if (_listItemsForPickUp.size() == 1) CoroutineRunner::Instance().StartRoutine(PickUpAfterBending(shared_from_this()));
}

// Holds a shared pointer, so the chest outlives the waits even if the controller lets go of it. If
// the player vanishes, the waiting ends and the items are still passed on.
Routine BaseChest::PickUpAfterBending(std::shared_ptr<BaseChest> chest) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player) player->animatorWrapper->PickUpLoot();
  co_await Seconds(1);
  while (player && player->animatorWrapper->IsInPickUpAnimation()) co_await NextFrame();
  if (player) player->animatorWrapper->ResetPickUpBool();
  // The list is emptied before anything is passed on, so an item queued from now on starts a
  // routine of its own.
  for (const ItemPtr& item : std::exchange(chest->_listItemsForPickUp, {})) chest->PickUpItem(item);
}

void BaseChest::PickUpItem(const ItemPtr& item) {
  if (LootController::instance) LootController::instance->Receive(item);
}

// --- Filling and emptying ---

void BaseChest::AddItemInChest(const ItemList& items) {
  for (const ItemPtr& item : items) {
    // Looked up anew for each item, so two stacks of one product within items merge as well. The
    // sum stops at MostUnits, and units beyond that are dropped.
    const ItemPtr stack = ItemAs<ItemConsumable>(item) ? FindItem(item->Id) : nullptr;
    if (stack) stack->SetCount(std::min(stack->Count() + item->Count(), ItemFactoryRPCExporter::MostUnits));
    else if (item->Count() > 0) listItem.push_back(item);
  }
  UpdateChestGraphics();
}

void BaseChest::RefreshListItems(const ItemList& items) {
  // The argument must not be the chest's own listItem, which is emptied first.
  listItem.clear();
  AddItemInChest(items);
}

int BaseChest::RemoveItemInChest(const ItemPtr& item) {
  const auto found = std::ranges::find_if(listItem, [&](const ItemPtr& held) { return ItemBase::Equal(held, item); });
  if (found == listItem.end()) return 0;
  ItemBase& held = **found;
  const int removed = std::min(held.Count(), item->Count());
  // The trip through a string makes a separate object, so the old one can leave with its taker.
  // The count is worked out before this, as held may not outlive the replacement.
  if (!isLocal && ChestController::IsEndless()) {  // a twin takes its place
    *found = ItemFactoryRPCExporter::ConvectorStringToItem(ItemFactoryRPCExporter::ConvectorItemToString(*found));
    UpdateChestGraphics();
    return removed;
  }
  if (removed < held.Count()) {
    held.SetCount(held.Count() - removed);
  } else {
    // The index belongs to this chest's model and would mislead in another chest.
    held.chestPreviewPointIndex = -1;
    listItem.erase(found);
  }
  UpdateChestGraphics();
  return removed;
}

bool BaseChest::GetItem(const ItemPtr& item) {
  if (std::ranges::count(listItem, item) == 0) return false;
  UpdateChestGraphics();
  return true;
}

// --- The kinds ---

std::string RAVLOChest::GetChestItemsPresetName() {
  // Where items lie in the open, the random choice is made once and kept, so the chest has the
  // same model each time it is shown again.
  if (!showLootPreviews()) return Join("RAVLOChest_", chestType);
  if (_chestItemsPresetName.empty())
    _chestItemsPresetName = Random::Shared().Pick(ChestController::instance->chestItemsPresetNames);
  return _chestItemsPresetName;
}

void RAVLOChest::ActionChestBecameEmpty() {
  BaseChest::ActionChestBecameEmpty();
  ChestController::instance->ReturnChestInPool(*this);
}

std::string PVPChest::GetChestItemsPresetName() { return Join("PVPChest_", uiType); }
