/*
 * Moves items between players and chests so that the chests stay alike on all games in the room. A
 * player opens a ticket in _ledger and asks the master; the master tests reach and amount and
 * sends the outcome to all in one common order, which each game applies through InOrder. A put
 * whose ticket has a receipt is not carried out twice, so an open one can be asked for again. The
 * loot screen holds chests in one player's name through idPlayer, and for them the order is open,
 * change, close.
 */
#include <algorithm>
#include <ranges>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/pickup/LootController.h"
#include "match/GameController.h"

namespace {

using HandOverKind = ChestLedger::HandOver::Kind;

std::string ItemText(const ItemList& items) { return ItemFactoryRPCExporter::ConvectorListItemsToString(items); }

int MyNumber() { return NetPlayer::Me().Number(); }

/// Chests that refill, and offered weapons, take no items and go on no loot screen.
bool IsSharedLoot(const Ref<BaseChest>& chest) { return dynamic_cast<RAVLOChest*>(chest.Get()) && !chest->isLocal; }

}  // namespace

NetView& ChestController::_netView() const { return *object.Find<NetView>(); }

// --- Taking one item ---

void ChestController::TryGetItem(int idChest, const std::string& idProduct, int countAdd, int place) {
  if (_knowledge != Knowledge::Current) return;
  const std::string ticket = _ledger.Begin({HandOverKind::Take});
  AskForItem(idChest, idProduct, MyNumber(), countAdd, Network::Time(), ticket, place);
}

/// The master knows who can reach it, as with whole chests.
void ChestController::AskForItem(int idChest, const std::string& idProduct, int idPlayer, int count, double,
                                 const std::string& ticket, int place) {
  // An empty result refuses a player who is unknown or too far off, and a chest that is gone. The
  // asker gets no reply.
  if (Room::IsMaster() && WithinReach(idPlayer, {idChest}).empty()) return;
  if (Room::IsMaster()) _onTheWay.insert(ticket);
  // One call serves both roles: a player's game passes the request on to the master, and the
  // master turns it into the order for all. The time handed in is ignored, so the games get the
  // master's time.
  _netView().Call(Room::IsMaster() ? "GetItemFromChest" : "AskForItem", Room::IsMaster() ? To::AllInOrder : To::Master,
                  idChest, idProduct, idPlayer, count, Network::Time(), ticket, place);
}

// Applied in the same order on all games: of two requests for one item the earlier wins, and the
// later finds only what is left.
void ChestController::GetItemFromChest(int idChest, const std::string& idProduct, int idPlayer, int count,
                                       double netTime, const std::string& ticket, int place) {
  // Outside InOrder, since the ticket has arrived even where the message itself is dropped or has
  // to wait.
  _onTheWay.erase(ticket);
  InOrder([=, this] {
    // The asker's ticket is done whether he gets the item or not; a take is not repeated.
    if (idPlayer == MyNumber()) _ledger.open.erase(ticket);
    const Ref<BaseChest> chest = ChestOf(idChest);
    const ItemPtr item =
        chest && !chest->isLocal && !chest->chestIsOpen() ? chest->GetItemWithID(idProduct, count, place) : nullptr;
    if (!item) return;
    UpdateInfo(idChest);
    NoteWord(idChest, netTime);
    // The receipt keeps the item as text. If the taker's link broke before this reached him,
    // SettleHandOvers hands it to him from there.
    _ledger.Confirm(ticket, ItemText({item}));
    if (idPlayer == MyNumber()) chest->HandOver(item);
  });
}

// --- Putting items into the world ---

void ChestController::PutDown(const ItemList& items, Vector3 place) {
  // Takes the first chest that fits, not the nearest.
  const auto near =
      std::ranges::find_if(chestsNear, [](const auto& chest) { return IsSharedLoot(chest) && !chest->chestIsOpen(); });
  if (near == chestsNear.end() || _knowledge != Knowledge::Current) return CreateChest(TypeChest::NONE, place, items);
  // The ticket keeps place and items, so that AskForChest can turn it into a new chest if the
  // addition fails.
  const std::string ticket = _ledger.Begin({.kind = HandOverKind::Put, .position = place, .items = items});
  AskToAddItems((*near)->id, ItemText(items), ticket, MyNumber());
}

// A player's game only forwards this; the master decides. In reach and within the limit of
// NoteLaid, the items go into the chest. Out of reach, the call goes out with -1. Over the limit
// nothing is sent, and RepeatUnheard asks again later.
void ChestController::AskToAddItems(int idChest, const std::string& jsonItems, const std::string& ticket,
                                    int idPlayer) {
  if (!Room::IsMaster()) return _netView().Call("AskToAddItems", To::Master, idChest, jsonItems, ticket, idPlayer);
  constexpr int none = -1;  // he has left it meanwhile, and asks for one of his own
  const bool isInReach = !WithinReach(idPlayer, {idChest}).empty();
  if (isInReach && !NoteLaid(idPlayer, idChest, jsonItems.size())) return;
  _onTheWay.insert(ticket);
  _netView().Call("AddItemsToChest", To::AllInOrder, isInReach ? idChest : none, jsonItems, ticket);
}

void ChestController::AddItemsToChest(int idChest, const std::string& jsonItems, const std::string& ticket) {
  _onTheWay.erase(ticket);
  const auto items = ItemFactoryRPCExporter::ConvectorStringToListItems(jsonItems);
  if (!items) return;
  InOrder([=, this] {
    // A ticket can arrive twice, as RepeatUnheard may ask while the first answer is still under
    // way. The second would double the items.
    if (_ledger.receipts.contains(ticket)) return;
    const Ref<BaseChest> chest = ChestOf(idChest);
    // Refused as a whole, not in part: if the limit were 20, then 18 lying there and 3 coming make
    // 21, and the three need a new chest. Only the asker has the ticket open, so elsewhere
    // AskForChest does nothing.
    if (!IsSharedLoot(chest) || chest->chestIsOpen() ||
        std::ssize(chest->listItem) + std::ssize(*items) > ItemFactoryRPCExporter::MostItems)
      return AskForChest(ticket);  // somebody was faster
    chest->AddItemInChest(*items);
    UpdateInfo(idChest);
    _ledger.Confirm(ticket);
  });
}

// Opens the ticket even if asking is impossible right now; FinishCatchUp comes back to it.
void ChestController::CreateChest(TypeChest chestType, Vector3 position, const ItemList& items,
                                  const Quaternion& rotation) {
  AskForChest(_ledger.Begin({HandOverKind::Put, chestType, position, rotation, items}));
}

/// Nothing for another player's ticket.
void ChestController::AskForChest(const std::string& ticket) {
  const auto found = _ledger.open.find(ticket);
  // The kind is tested here because AskForAllChests passes takes and changes too.
  if (found == _ledger.open.end() || found->second.kind != HandOverKind::Put || _knowledge != Knowledge::Current)
    return;
  const ChestLedger::HandOver put = found->second;
  const std::string items = ItemText(put.items);
  // The master's own chests skip the tests of LayForPlayer.
  if (Room::IsMaster()) return LayChest(put.chestType, put.position, put.rotation, items, ticket);
  _netView().Call("CreateChestForItem", To::Master, -1, put.chestType, put.position, put.rotation, items,
                  Network::Time(), ticket);
}

void ChestController::AskForAllChests() {
  // Walks a copy, because a ticket may leave the ledger while it is being asked for.
  for (const auto& [ticket, handOver] : std::map(_ledger.open)) AskForChest(ticket);
}

/// The master may have refused one of too many at once, or may not have known the player's character yet.
Routine ChestController::RepeatUnheard() {
  constexpr float patience = 5;
  constexpr int atOnce = 5;
  // Only tickets already open in the round before are repeated: one begun at second 2 is noted at
  // 5 and asked for at 10.
  std::set<std::string> before;
  for (;;) {
    co_await Seconds(patience);
    std::set<std::string> open;
    for (const auto& [ticket, handOver] : _ledger.open)
      if (handOver.kind == HandOverKind::Put) open.insert(ticket);
    // The count rises only for tickets seen before. Of eight such tickets five are asked for now,
    // and the others wait for a later round.
    for (int asked = 0; const std::string& ticket : open)
      if (before.contains(ticket) && asked++ < atOnce) AskForChest(ticket);
    before = std::move(open);
  }
}

/// One who is no longer master is asked in vain: the next one is asked anew.
void ChestController::CreateChestForItem(int, TypeChest chestType, Vector3 position, Quaternion rotation,
                                         const std::string& jsonItems, double, const std::string& ticket,
                                         const CallInfo& info) {
  // The player's number comes from the call and not from an argument, so the request counts for
  // the one who sent it.
  if (Room::IsMaster()) LayForPlayer(info.sender, chestType, position, rotation, jsonItems, ticket);
}

/// Where he is: nobody heaps something up at the feet of others far away.
void ChestController::LayForPlayer(int number, TypeChest chestType, Vector3 position, Quaternion rotation,
                                   const std::string& jsonItems, const std::string& ticket) {
  constexpr float farthest = 50;  // on the map: one may fall, or ride
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(number);
  if (!player || (chestType != TypeChest::NONE && chestType != TypeChest::LOOTBOX)) return;
  const Vector3 his = player->object.Position();
  // Height is left out: 30 one way and 40 across make exactly 50 and may stay. Anything farther is
  // laid on the ground below him.
  if (ProjectOnPlane(position - his, Vector3::Up).Length() > farthest) position = GroundBelow(his);
  if (!ChestInfo::Read(0, chestType, position, rotation, jsonItems)) return;
  // Notes the letters under the id that LayChest is about to give away, so nothing may raise
  // currentID between the two.
  if (NoteLaid(number, currentID, sizeOfEntry + jsonItems.size()))
    LayChest(chestType, position, rotation, jsonItems, ticket);
}

/// Nobody heaps up without end: whoever comes late has to hear of all that lies there. Says no where it is too much.
bool ChestController::NoteLaid(int player, int idChest, std::size_t letters) {
  constexpr std::size_t most = 60'000;  // a full bag has 23,000
  if (player == MyNumber()) return true;
  // The new letters count before the comparison: with 50,000 noted, 10,000 more pass and 10,001 do
  // not. A refusal changes no note.
  std::size_t all = letters;
  for (const auto& [id, laid] : _laid)
    if (laid.player == player) all += laid.letters;
  if (all > most) return false;
  _laid.emplace(idChest, Laid{player, letters});
  return true;
}

void ChestController::LayChest(TypeChest chestType, Vector3 position, Quaternion rotation, const std::string& jsonItems,
                               const std::string& ticket) {
  // The id rises at sending, so two chests laid before the first call comes back still differ.
  _netView().Call("SendPositionAndListItems", To::AllInOrder, currentID++, chestType, position, rotation, jsonItems,
                  Network::Time(), ticket);
}

void ChestController::SendPositionAndListItems(int id, TypeChest chestType, Vector3 position, Quaternion rotation,
                                               const std::string& jsonItems, double, const std::string& ticket) {
  constexpr int most = 5000;  // in a match, whoever leads it
  const std::optional<ChestInfo> info = ChestInfo::Read(id, chestType, position, rotation, jsonItems);
  if (!info) return;
  InOrder([=, this] {
    // A receipt means that this ticket was carried out already, perhaps by adding to a chest, so
    // it gets no second one.
    const bool hasPlace = !_ledger.receipts.contains(ticket) && std::ssize(Chests()) < most;
    if (hasPlace && !_dictionatyChest.contains(id)) {
      PutChestWithItems(*info);
      return _ledger.Confirm(ticket);
    }
    _laid.erase(id);
    // Asked again only because the id was taken; a settled ticket or a full match ends here.
    if (hasPlace) AskForChest(ticket);  // two masters gave one id
  });
}

/// What was asked of the old one may have gone with him.
void ChestController::OnMasterChanged(NetPlayer&) {
  // A game still catching up starts over, as it takes an answer only from the present master. If
  // it has become master itself, ReconnectChest ends the catching up at once.
  if (_knowledge == Knowledge::Current) AskForAllChests();
  else if (Room::IsJoined()) ReconnectChest();
}

// --- The loot screen ---

void ChestController::OpenNearChests() {
  constexpr std::size_t most = 10;  // somebody may have heaped them up
  std::vector<Ref<BaseChest>> nearest = chestsNear;
  std::erase_if(nearest, [](const Ref<BaseChest>& chest) {  // his own may not have been released yet
    return !IsSharedLoot(chest) || (chest->chestIsOpen() && chest->idPlayer != MyNumber());
  });
  const Vector3 me = PlayerBehavior::MyPlayer() ? PlayerBehavior::MyPlayer()->object.Position() : Vector3();
  std::ranges::stable_sort(nearest, {}, [&](const auto& chest) { return Distance(chest->position, me); });
  std::vector<int32_t> ids;
  for (const Ref<BaseChest>& chest : nearest | std::views::take(most)) ids.push_back(chest->id);
  if (!ids.empty() && _knowledge == Knowledge::Current) TryOpenChests(MyNumber(), ids);
}

void ChestController::TryOpenChests(int idPlayer, const std::vector<int32_t>& listChestsId) {
  if (Room::IsMaster()) _netView().Call("OpenChests", To::AllInOrder, idPlayer, WithinReach(idPlayer, listChestsId));
  else if (idPlayer == MyNumber()) _netView().Call("TryOpenChests", To::Master, idPlayer, listChestsId);
}

std::vector<int32_t> ChestController::WithinReach(int idPlayer, std::vector<int32_t> ids) const {
  // An unknown player reaches nothing, and ids without a chest fall out. ReleaseWhatWasLeft
  // therefore also frees the chests of a holder who cannot be found.
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(idPlayer);
  std::erase_if(ids, [&](int id) {
    const Ref<BaseChest> chest = ChestOf(id);
    return !player || !chest || Distance(chest->position, player->object.Position()) > farthestOpenChest;
  });
  return ids;
}

/// His own game lets go of what he leaves behind at once, unless it is a changed one.
Routine ChestController::ReleaseWhatWasLeft() {
  constexpr float patience = 2;
  // A chest must be out of reach in two rounds running before it is closed. The pair names the
  // player too, so a new holder starts afresh.
  std::set<std::pair<int, int>> leftBefore;
  for (;;) {
    co_await Seconds(patience);
    std::set<std::pair<int, int>> left;
    if (Room::IsMaster() && _knowledge == Knowledge::Current)
      for (const Ref<BaseChest>& chest : Chests())
        if (chest->chestIsOpen() && WithinReach(chest->idPlayer, {chest->id}).empty())
          left.emplace(chest->idPlayer, chest->id);
    for (const auto& [player, id] : left)
      if (leftBefore.contains({player, id}))
        _netView().Call("CloseChests", To::AllInOrder, player, std::vector<int32_t>{id});
    leftBefore = std::move(left);
  }
}

void ChestController::OpenChests(int idPlayer, const std::vector<int32_t>& listChestsId) {
  if (idPlayer != MyNumber() && !Room::Player(idPlayer)) return;  // he would never let go
  InOrder([=, this] {
    const bool isMine = idPlayer == MyNumber();
    std::vector<int32_t> unwanted;
    for (const int id : listChestsId) {
      const Ref<BaseChest> chest = ChestOf(id);
      // If two players open one chest, the first in the common order gets it and the second goes
      // without.
      if (!IsSharedLoot(chest) || chest->chestIsOpen()) continue;
      chest->idPlayer = idPlayer;
      UpdateInfo(id);
      if (isMine && LootController::instance->isOpen()) {
        // Text and tally are taken before the loot screen can move anything, since SendChangeChest
        // compares with them.
        listOpenedChest.push_back({chest, ItemText(chest->listItem)});
        _tallyAtOpening.Add(chest->listItem);
        LootController::instance->OpenChest(*chest);
      } else if (isMine) {
        // He has closed the screen meanwhile. The other games have the chest in his name as well,
        // so it is given back by a call to all.
        unwanted.push_back(id);
      }
    }
    if (!unwanted.empty()) _netView().Call("CloseChests", To::AllInOrder, idPlayer, unwanted);
  });
}

// Ends what OpenChests began. If this game is not up to date, nothing is sent: the change stays
// open in the ledger until SettleHandOvers undoes it.
void ChestController::SendChangeChest() {
  ChestStructForJSON body{.timers = ChestStructForJSON::ChangeTimers};
  std::vector<int32_t> ids;
  ItemTally now;
  for (const auto& [chest, itemsAtOpening] : std::exchange(listOpenedChest, {})) {
    if (!chest) continue;
    ids.push_back(chest->id);
    now.Add(chest->listItem);
    // By the text: a weapon may have been put back without its sight.
    if (ItemText(chest->listItem) != itemsAtOpening) body.listChestInfo.push_back(ChestInfo::Of(*chest));
    // Comes last, as id and contents must be read before the chest goes back to the pool.
    if (chest->listItem.empty()) ReturnChestInPool(*chest);
  }
  const ItemTally before = std::exchange(_tallyAtOpening, {});
  // The difference is taken over all the chests together, so what moved from one opened chest to
  // another counts neither as taken nor as put. With 30 units at opening and 10 now, 20 are taken.
  if (!body.listChestInfo.empty())
    body.receipts[_ledger.Begin(
        {.kind = HandOverKind::Change, .taken = before.Beyond(now), .put = now.Beyond(before)})];

  if (ids.empty() || _knowledge != Knowledge::Current) return;
  // The change goes before the close, for ApplyChange accepts it only while the chests are in the
  // sender's name.
  if (!body.listChestInfo.empty()) _netView().Call("SendInfoChestAfterReconnect", To::AllInOrder, body.ToJson());
  _netView().Call("CloseChests", To::AllInOrder, MyNumber(), ids);
}

/// Anybody may send it, so it says what lies in chests that he has open, and no more.
void ChestController::ApplyChange(const ChestStructForJSON& body, int sender) {
  const bool isMine = sender == MyNumber();
  const auto isOpenForHim = [&](const ChestInfo& info) {
    const Ref<BaseChest> chest = ChestOf(info.id);
    return IsSharedLoot(chest) && chest->idPlayer == sender;
  };
  // One chest that is not his refuses the whole message, receipts included.
  if (!isMine && !std::ranges::all_of(body.listChestInfo, isOpenForHim)) return;
  for (const ChestInfo& change : body.listChestInfo) {
    // The sender's chests hold the new contents already. The other games take over only the items;
    // type and place stay as they know them.
    if (isMine) {
      UpdateInfo(change.id);
      continue;
    }
    ChestInfo info = ChestInfo::Of(*ChestOf(change.id));
    info.listItems = change.listItems;
    PutChestWithRefreshItem(info);
  }
  for (const auto& [ticket, takenItem] : body.receipts) _ledger.Confirm(ticket);
}

// A late or repeated close does not take the chest from its next holder.
void ChestController::CloseChests(int idPlayer, const std::vector<int32_t>& listChestsId) {
  InOrder([=, this] {
    for (const int id : listChestsId)
      if (const Ref<BaseChest> chest = ChestOf(id); chest && chest->idPlayer == idPlayer) Release(*chest);
  });
}

// Keeps the number and not the player, who may be gone by the time a waiting message is applied.
void ChestController::DestroyPlayer(NetPlayer& player) {
  InOrder([this, number = player.Number()] {
    for (const Ref<BaseChest>& chest : Chests())
      if (chest->idPlayer == number) Release(*chest);
  });
}

void ChestController::Release(BaseChest& chest) {
  chest.idPlayer = BaseChest::Nobody;
  UpdateInfo(chest.id);
}

bool ChestController::FindAndGetItemInChest(const ItemPtr& item) {
  // Stops at the first opened chest that yields the item, so no second one is asked.
  return std::ranges::any_of(listOpenedChest,
                             [&](const auto& opened) { return opened.chest && opened.chest->GetItem(item); });
}
