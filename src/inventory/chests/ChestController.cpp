/*
 * Keeps the chests of a match in slots, finds them by id, and declares the messages about them
 * with their senders and limits. A shared chest gets its slot from SlotFor, a record under its id,
 * and its contents through Place. When it goes, the slot is marked free but the record stays, so
 * ChestOf has to compare ids. Local chests have slots and no records. Start prepares the id
 * counter and the rehearsal's chests before it calls ReconnectChest and starts the routines.
 */
#include "inventory/chests/ChestController.h"

#include "engine/core/content/Describe.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/picture/Texture.h"
#include "engine/picture/renderers/Line.h"
#include "engine/sound/AudioClip.h"
#include "inventory/chests/PreviewBetterWeapon.h"
#include "inventory/generation/ChestPointController.h"
#include "inventory/generation/SettingsChest.h"
#include "match/GameController.h"

namespace {

// Argument is the ticket's position among the method's parameters, counted from 0: 5 in
// AskForItem, 2 in AddItemsToChest. Whoever changes a signature must adapt the REMOTE lines too.
template <int Argument>
bool HasTicketIn(const CallInfo&, Arguments arguments) {
  return ChestLedger::IsTicket(arguments[Argument].Or(std::string()));
}

/// Only the master tells of more.
bool IsOneLootScreen(const CallInfo& info, Arguments arguments) {
  // The message as such may be as long as largestMessage, so it is this check that holds senders
  // other than the master to 100,000 letters.
  constexpr std::size_t longest = 100'000;
  return info.isFromMaster || arguments[0].Or(std::string()).size() <= longest;
}

}  // namespace

DESCRIBE(ChestController, Component) {
  FIELD(rehearsesRoyale);
  FIELD(isRehearsalEndless);
  FIELD(_settings);
  FIELD(chanceTables);
  FIELD(_listChestPointController);
  FIELD(layersMaskChest);
  FIELD(layersMaskItemPreview);
  FIELD(chestItemsPresetNames);
  FIELD(itemGloss);
  FIELD(arrowLineForPickUpUI);
  FIELD(soundPickUpItem);

  constexpr int oneChest = 30'000, manyChests = largestMessage;
  REMOTE(AskForItem, From::PlayerIn(2).If(&HasTicketIn<5>));
  REMOTE(GetItemFromChest, From::Master.If(&HasTicketIn<5>).AtAnyRate());
  REMOTE(AskToAddItems, From::PlayerIn(3).If(&HasTicketIn<2>).UpTo(oneChest));
  REMOTE(AddItemsToChest, From::Master.If(&HasTicketIn<2>).AtAnyRate().UpTo(oneChest));
  REMOTE(CreateChestForItem, From::Anyone.If(&HasTicketIn<6>).AtMost(2).UpTo(oneChest));
  REMOTE(SendPositionAndListItems, From::Master.If(&HasTicketIn<6>).AtAnyRate().UpTo(oneChest));
  REMOTE(TryOpenChests, From::PlayerIn(0));
  REMOTE(OpenChests, From::Master.AtAnyRate());
  REMOTE(CloseChests, (From::PlayerIn(0) | From::Master).AtAnyRate());
  REMOTE(GetInfoChestAfterReconnect, From::PlayerIn(1).AtAnyRate());
  REMOTE(SendInfoChestAfterReconnect, From::Anyone.If(&IsOneLootScreen).AtAnyRate().UpTo(manyChests));

  REMOTE(CreatePVPChestForItem, From::Master.UpTo(oneChest));  // one who has just ceased to be it
  REMOTE(RefreshPVPChestItems, From::Master.UpTo(oneChest));
  REMOTE(SendPositionsAndListItemsForPVPChest, From::Master.UpTo(oneChest));
  REMOTE(SendNewListItemsForPVPChest, From::Master.UpTo(oneChest));
  REMOTE(SendInfoPVPChestToNewPlayer, From::Master.UpTo(manyChests));
}

thread_local Ref<ChestController> ChestController::instance;
thread_local Event<int> ChestController::OnPVPChestCreated;

namespace {

constexpr int FirstIdAbovePlaces = 1000;

std::shared_ptr<BaseChest> NewChest(TypeChest chestType) {
  if (chestType == TypeChest::PreviewBetterWeapon) return std::make_shared<PreviewBetterWeaponChest>();
  if (chestType == TypeChest::PVPChest) return std::make_shared<PVPChest>();
  return std::make_shared<RAVLOChest>();
}

// Must agree with NewChest: SlotFor turns a free chest of one such type into another just by a new
// chestType, so all types below PVPChest have to be made as RAVLOChest.
bool IsOfRAVLOClass(TypeChest chestType) { return chestType < TypeChest::PVPChest; }

}  // namespace

bool ChestController::IsRoyaleLoot() {
  return GameController::IsPlaying(TypeGame::Brawlfields) ||
         (GameController::IsPlaying(TypeGame::TestScene) && !IsEndless());
}

// In the test scene, only rehearsesRoyale without isRehearsalEndless lets the loot run out, and it
// makes IsRoyaleLoot true as well. With other settings, or without an instance, the chests are
// endless.
bool ChestController::IsEndless() {
  return GameController::IsPlaying(TypeGame::TestScene) &&
         !(instance && instance->rehearsesRoyale && !instance->isRehearsalEndless);
}

void ChestController::Wake() {
  instance = this;
  Room::playerLeft.Add(this, &ChestController::DestroyPlayer);
  Room::masterChanged.Add(this, &ChestController::OnMasterChanged);
  Network::connectionLost.Add(this, [this](const std::string&) {
    _knowledge = Knowledge::Lost;
    _lastWords.clear();  // the services may come back with another clock, and other numbers for players
    _laid.clear();
    _onTheWay.clear();
  });
  Network::roomJoined.Add(this, &ChestController::ReconnectChest);
}

void ChestController::Start() {
  if (!IsRoyaleLoot()) {
    // Leaves the ids below 1000 to the chests that are numbered by their places. It comes before
    // the generation because this assignment could also lower the counter, which UpdateInfo can
    // only raise.
    currentID = FirstIdAbovePlaces;
    GameController::OnAddPlayer.Add(this, &ChestController::HandleConnectedPlayer);
  }
  if (rehearsesRoyale) GenerateChestFromSettings();
  ReconnectChest();
  StartRoutine(ManageChestGraphics());
  StartRoutine(ReleaseWhatWasLeft());
  StartRoutine(RepeatUnheard());
}

Ref<BaseChest> ChestController::ChestOf(int id) const {
  const auto record = _dictionatyChest.find(id);
  if (record == _dictionatyChest.end()) return nullptr;
  // When chest 5 is gone and its slot serves chest 9, the record of 5 still points to that slot;
  // the ids differ, and the answer is null.
  const Ref<PoolChest>& slot = record->second.slot;
  return slot && !slot->isFree && slot->chest->id == id ? slot->chest.get() : nullptr;  // it may be another by now
}

std::vector<Ref<BaseChest>> ChestController::Chests() const {
  std::vector<Ref<BaseChest>> chests;
  for (const auto& slot : _listAllChests)
    if (!slot->isFree) chests.push_back(*slot->chest);
  return chests;
}

// --- Placing ---

BaseChest& ChestController::PutChestWithItems(const ChestInfo& info) {
  PoolChest& slot = SlotFor(info.id, info.chestType);
  _dictionatyChest[info.id].slot = slot;
  UpdateInfo(info.id);
  Place(slot, info);
  return *slot.chest;
}

void ChestController::PutChestWithRefreshItem(const ChestInfo& info) {
  const Ref<BaseChest> chest = ChestOf(info.id);
  // Without this, PutChestWithItems would add the new items to the old ones.
  if (chest) chest->listItem.clear();
  if (!info.listItems.empty()) PutChestWithItems(info);
  else if (chest) ReturnChestInPool(*chest);
  // Done even if the chest is gone or was not here, so that the time of the change is on record
  // and the id is not handed out again.
  UpdateInfo(info.id);
}

BaseChest& ChestController::PutLocalChestWithItems(TypeChest chestType, Vector3 position, const ItemList& items) {
  // It gets a new slot and no record, so ChestOf does not find it under -1. SlotFor may reuse the
  // slot once it is free, and then resets isLocal.
  PoolChest& slot = InstantiateChest(chestType);
  slot.chest->isLocal = true;
  Place(slot, {-1, chestType, position, Quaternion::Identity, items});
  return *slot.chest;
}

PoolChest& ChestController::SlotFor(int id, TypeChest chestType) {
  if (ChestOf(id)) return *_dictionatyChest[id].slot;
  if (IsOfRAVLOClass(chestType))
    for (const auto& slot : _listAllChests | std::views::reverse)
      if (slot->isFree && IsOfRAVLOClass(slot->chest->chestType)) {
        slot->chest->HideChestGraphics();  // an air drop has kept its model
        slot->chest->isLocal = false;
        return *slot;
      }
  return InstantiateChest(chestType);
}

PoolChest& ChestController::InstantiateChest(TypeChest chestType) {
  // The vector holds pointers to the slots, so references to a slot stay valid when it grows.
  PoolChest& slot = *_listAllChests.emplace_back(std::make_unique<PoolChest>());
  slot.chest = NewChest(chestType);
  return slot;
}

void ChestController::Place(PoolChest& slot, const ChestInfo& info) {
  BaseChest& chest = *slot.chest;
  slot.isFree = false;
  chest.id = info.id;
  chest.chestType = info.chestType;
  chest.position = info.chestPosition;
  chest.rotation = info.chestRotation;
  chest.idPlayer = info.idPlayer;
  chest.belongingToTheTeam = info.belongingToTeam;
  chest.alwaysShow = info.chestType == TypeChest::PVPChest;
  // Follows the other fields because it redraws the chest, and what is drawn depends on chestType.
  chest.AddItemInChest(info.listItems);
  _forceRefreshActualChests = true;
}

/// Whoever becomes master must not hand the id out again.
void ChestController::UpdateInfo(int id) {
  _dictionatyChest[id].netTimeLastChange = Network::Time();
  // With the counter at 12, id 41 raises it to 42, and a later id 7 leaves it there.
  currentID = std::max(currentID, id + 1);
}

// --- Removing ---

void ChestController::ReturnChestInPool(BaseChest& chest) {
  const auto slot = std::ranges::find_if(_listAllChests, [&](const auto& slot) { return slot->chest.get() == &chest; });
  if (slot == _listAllChests.end()) return;
  (*slot)->isFree = true;
  _laid.erase(chest.id);
  // Comes before the items go: it gives back the HUD list and takes the chest out of chestsNear,
  // so the emptying has no list to refresh.
  chest.ShowChestUI(false);
  chest.RefreshListItems({});
  chest.position = {0, 1000, 0};
  // An air drop's model is not hidden here; SlotFor does that before the slot serves another
  // chest.
  if (chest.chestType != TypeChest::AIRDROP) chest.HideChestGraphics();
}

void ChestController::RemoveAllChestsFromScene() {
  for (const auto& slot : _listAllChests) {
    // Models and HUD lists are borrowed, and have to go back before the chests are destroyed
    // below. The records in _dictionatyChest are kept, with the times of their last changes.
    slot->chest->ShowChestUI(false);
    slot->chest->HideChestGraphics();
  }
  listActualChests.clear();
  _listAllChests.clear();
  _laid.clear();
  _answers.clear();
}
