/*
 * Moves items between the player's `environment` storage and the chests of the world.
 * OpenInventory starts a StorageController, OpenChest records and shows the contents of a chest,
 * and CloseInventory compares them with what lies there at the end and books the difference to the
 * chests. With the screen closed, thrown items are put down at once, unless _isGathering holds
 * them back so that several end up together. UpdateLoot is the step that empties `environment`, so
 * whatever it returns must be passed on or is lost.
 */
#include "inventory/pickup/LootController.h"

#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"

DESCRIBE(LootController, Component) {}

thread_local Ref<LootController> LootController::instance;

namespace {

/// It is hidden while the screen is open.
void CheckCarButton() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->areaBehavior->CheckButton();
}

}  // namespace

void LootController::Start() {
  _playerInventory = InventoryController::Inventory();
  // Once disabled, the component gets no LateUpdate, which uses the inventory without a check.
  if (!_playerInventory) return SetEnabled(false);
  _playerInventory->onThrowItemFromInventory.Add(this, &LootController::ThrowItem);
  InventoryUI::openInventory.Add(this, &LootController::Inventory);
  GameController::OnExitToMenu.Add(this, &LootController::CloseInventory);
  Network::connectionLost.Add(this, [this](const std::string&) { CloseInventory(); });
}

void LootController::LateUpdate() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Not updated after death, so his things land where he last stood alive.
  if (player && !player->isDead()) _lastPlace = player->object.Position();
  if (isOpen() && HasLeftAChest()) InventoryUI::instance->Close();
  // Catches what came into `environment` without a throw event. While the screen is open or items
  // are being gathered, ThrowItem leaves them there.
  if (_playerInventory->GetStorage(StorageType::environment)->CountCell() > 0) ThrowItem(nullptr);
}

/// Who rides may be carried away from it.
bool LootController::HasLeftAChest() const {
  return std::ranges::any_of(myListOpenChest, [&](const Ref<BaseChest>& chest) {
    return chest && Distance(chest->position, _lastPlace) > ChestController::instance->farthestOpenChest;
  });
}

// --- The screen ---

void LootController::OpenInventory() {
  if (isOpen()) return;
  // Leftovers must go before the controller exists, or they would count as something he put into
  // the chests. The controller in turn must exist before OpenNearChests, because OpenChest uses it
  // and isOpen() depends on it.
  PutDown(UpdateLoot());
  storageController.emplace();
  ChestController::instance->OpenNearChests();
  CheckCarButton();
}

void LootController::OpenChest(BaseChest& chest) {
  myListOpenChest.push_back(chest);
  storageController->WriteInStorage(true, chest.listItem);
  Storage& environment = *_playerInventory->GetStorage(StorageType::environment);
  // Each chest adds as many cells as it has items: 20 cells and a chest of 5 make 25. An item
  // missing at the close is taken out of the chest, so all of them must fit.
  environment.MaxCountCell += chest.listItem.size();  // what found no cell would count as taken
  for (const ItemPtr& item : chest.listItem) _playerInventory->AddItem(StorageType::environment, item);
}

void LootController::CloseInventory() {
  if (!isOpen()) return;
  storageController->WriteInStorage(false, UpdateLoot());
  storageController->Execute();
  // Chests that have vanished meanwhile leave null references. If none is left, only what he added
  // is put down.
  std::erase(myListOpenChest, nullptr);
  if (myListOpenChest.empty()) PutDown(storageController->ListAddItems);
  else CommitToChests();
  // Reset only after its lists have been used; from here on isOpen() is false.
  storageController.reset();
  myListOpenChest.clear();
  ChestController::instance->SendChangeChest();
  CheckCarButton();
}

void LootController::CommitToChests() {
  // A stack may have come from several chests. Of 50 rounds taken, the first chest gives up 30,
  // the count drops to 20, and the next chest is asked for those.
  for (const ItemPtr& taken : storageController->ListDropItems)
    for (const Ref<BaseChest>& chest : myListOpenChest) {
      const int removed = chest->RemoveItemInChest(taken);
      if (removed >= taken->Count()) break;
      taken->SetCount(taken->Count() - removed);
    }
  // Whatever he added goes to the chest opened first. CloseInventory makes sure that there is one.
  myListOpenChest.front()->AddItemInChest(storageController->ListAddItems);
}

ItemList LootController::UpdateLoot() {
  ItemList items = _playerInventory->GetAllItems(StorageType::environment);
  _playerInventory->RemoveAllItem(StorageType::environment);
  // Walks a copy, because adding the unloaded rounds to items could invalidate the iterators.
  for (const ItemPtr& item : ItemList(items))
    if (const ItemPtr rounds = UnloadWeapon(item)) items.push_back(rounds);
  return items;
}

// --- From the player into the world ---

void LootController::ThrowItem(const ItemPtr&) {
  if (!isOpen() && !_isGathering) PutDown(UpdateLoot());
}

void LootController::PutDown(const ItemList& items) {
  const bool vanishes = GameController::IsPlaying(GameTypes::Deathmatches) || ChestController::IsEndless();
  // UpdateLoot has already emptied the storage, so where items vanish, skipping this call is what
  // removes them.
  if (!items.empty() && !vanishes) ChestController::instance->PutDown(items, PositionForCreateChest());
}

void LootController::ThorwAllItems() {
  if (!ChestController::IsRoyaleLoot()) return;
  // Closed first, so that the contents of open chests go back to them and do not end up in his
  // box.
  CloseInventory();
  // ThrowAllItems may report each item to ThrowItem; the flag keeps those calls from putting
  // things down one by one.
  _isGathering = true;
  _playerInventory->ThrowAllItems();
  _isGathering = false;
  if (const ItemList items = UpdateLoot(); !items.empty())
    ChestController::instance->CreateChest(TypeChest::LOOTBOX, PositionForCreateChest(), items);
}

/// On the ground or afloat, where it is drawn, also when he falls or stands at the edge of a roof.
Vector3 LootController::PositionForCreateChest() const {
  return ChestController::instance->GroundBelow(FreeSpotNearby());
}

Vector3 LootController::FreeSpotNearby() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return _lastPlace;
  const Vector3 place = player->isDead() ? _lastPlace : player->object.Position();
  const Vector3 forward = player->object.Forward(), right = player->object.Right();
  // Tries one unit ahead, left, behind and right, in that order. If all are blocked, his own place
  // has to do.
  for (const Vector3 spot : {place + forward, place - right, place - forward, place + right})
    if (!CollisionWithProps(place, spot)) return spot;
  return place;
}

/// From the knee up: the ground, a slope and a step do not count.
bool LootController::CollisionWithProps(Vector3 place, Vector3 spot) {
  constexpr LayerMask solid = GameLayers::Of(GameLayers::Default, GameLayers::Level, GameLayers::Walls);
  constexpr Vector3 middle = Vector3::Up * 1.1f;
  constexpr float radius = 0.6f;
  // The ray finds a wall between the two places, and the sphere finds what stands around the spot.
  // At a height of 1.1 with a radius of 0.6, the sphere covers 0.5 to 1.7; for a spot 1 away, the
  // ray is 1.6 long.
  return Physics::CastRay(place + middle, spot - place, Distance(place, spot) + radius, solid) ||
         !Physics::OverlapSphere(spot + middle, radius, solid).empty();
}

// --- From the world to the player ---

void LootController::Receive(const ItemPtr& item) {
  // It has to lie in `environment` first, because PickUp takes it from there.
  _playerInventory->AddItem(StorageType::environment, item);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->isDead()) {
    // A weapon that makes room is thrown during PickUp. The flag holds it back, so that it is put
    // down together with what he could not carry.
    _isGathering = true;
    InventoryController::instance->PickUpManager->PickUp(item);
    _isGathering = false;
  }
  ThrowItem(item);
}

void LootController::GiveBack(ItemTally& owed) {
  ItemList items;
  // Matching stacks come out whole, as owed does not shrink before CollectFrom. Owing 30 with two
  // stacks of 50, both come out and 70 go back through Receive. That happens after the loop,
  // because Receive changes the storages walked here.
  for (const auto& [type, storage] : _playerInventory->Storages())
    for (const ItemPtr& item : storage.GetAllItems())
      if (owed.Overlaps(ItemTally(ItemList{item})) && _playerInventory->RemoveItem(type, item)) items.push_back(item);
  owed.CollectFrom(items);
  for (const ItemPtr& item : items) Receive(item);
}
