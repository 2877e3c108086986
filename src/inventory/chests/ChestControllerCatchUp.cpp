/*
 * Brings a game that lost its link back to the state of the others. ReconnectChest sets _knowledge
 * to Lost and sends a request, the return of that request sets Answered, and the last part of the
 * master's answer leads to FinishCatchUp, which sets Current. InOrder drops, queues or runs each
 * message by this state. On the other side the master gathers the parts in _answers and sends them
 * at a limited pace.
 */
#include "engine/core/Clock.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/pickup/LootController.h"

// A game that has missed messages asks all, in order. The master answers with the chests as they are at that point of
// the order; the asker forgets what came before it, and keeps what comes after it until he has the answer.

static constexpr double secondsBetweenAnswers = 3;

void ChestController::InOrder(std::function<void()> apply) {
  // Queued when Answered, dropped when Lost, since the answer will contain the outcome. _lastHeard
  // moves only with messages carried out, so the next request reaches back far enough.
  if (_knowledge == Knowledge::Answered) _waitingMessages.push_back(std::move(apply));
  if (_knowledge != Knowledge::Current) return;
  _lastHeard = Network::Time();
  apply();
}

void ChestController::ReconnectChest() {
  if (!IsRoyaleLoot() || Room::IsMaster()) {  // nobody knows better
    // Here the game's own chests count, with its changes already in them. Left in the ledger, such
    // a change would be undone by SettleHandOvers.
    std::erase_if(_ledger.open,
                  [](const auto& entry) { return entry.second.kind == ChestLedger::HandOver::Kind::Change; });
    for (const Ref<BaseChest>& chest : Chests())
      if (chest->chestIsOpen() && !Room::Player(chest->idPlayer)) Release(*chest);
    return FinishCatchUp();
  }
  _knowledge = Knowledge::Lost;
  _waitingMessages.clear();
  _netView().Call("GetInfoChestAfterReconnect", To::AllInOrder, _lastHeard, NetPlayer::Me().Number());
  AwaitAnswer();
}

void ChestController::AwaitAnswer() {
  _askingAgain.Stop();
  _askingAgain = StartRoutine(AskAgain());
}

Routine ChestController::AskAgain() {
  // Nine seconds, well beyond the three in which SendCatchUp ignores the same player. Each part
  // that arrives starts the wait anew.
  co_await Seconds(3 * secondsBetweenAnswers);
  if (_knowledge != Knowledge::Current && Room::IsJoined()) ReconnectChest();
}

void ChestController::GetInfoChestAfterReconnect(double timeReconnect, int idPlayer) {
  if (idPlayer != NetPlayer::Me().Number()) {
    if (Room::IsMaster()) InOrder([=, this] { SendCatchUp(timeReconnect - DELTA_TIME_FROM_RECONNECT, idPlayer); });
  } else if (_knowledge != Knowledge::Current) {
    _knowledge = Knowledge::Answered;
    // After a repeated request the later point counts, and the new answer covers what has waited
    // so far.
    _waitingMessages.clear();
  }
}

void ChestController::SendCatchUp(double since, int idPlayer) {
  const auto [last, isFirst] = _answered.try_emplace(idPlayer, Network::Time());
  // A player answered at second 10 is ignored at 12 and heard again at 13.
  if (!isFirst && Network::Time() < last->second + secondsBetweenAnswers) return;
  last->second = Network::Time();
  if (!IsRoyaleLoot()) return void(StartRoutine(SendCreatedPVPChests(idPlayer)));

  // Parts of an older answer would mix with the new one, and its last part could end the catching
  // up too early.
  std::erase_if(_answers, [&](const Answer& former) { return former.player == idPlayer; });
  ChestStructForJSON body{.isLast = false};
  size_t size = 0;
  const auto sendIfFull = [&] {
    if (size < fullMessage) return;
    _answers.push_back({idPlayer, "SendInfoChestAfterReconnect", std::exchange(body, {.isLast = false}).ToJson()});
    size = 0;
  };
  for (const auto& [id, record] : _dictionatyChest) {
    const Ref<BaseChest> chest = ChestOf(id);
    // An open chest is sent however old its last change is. A record whose chest is gone goes out
    // as a bare id.
    if (record.netTimeLastChange < since && !(chest && chest->chestIsOpen())) continue;
    body.listChestInfo.push_back(chest ? ChestInfo::Of(*chest) : ChestInfo{.id = id});
    size += SizeOf(body.listChestInfo.back());
    sendIfFull();
  }
  for (const auto& [ticket, receipt] : _ledger.receipts) {
    if (receipt.time < since) continue;
    body.receipts[ticket] = receipt.takenItem;
    size += sizeOfEntry + receipt.takenItem.size();
    sendIfFull();
  }
  // Sent even with nothing in it, as only isLast ends the asker's waiting.
  body.isLast = true;
  _answers.push_back({idPlayer, "SendInfoChestAfterReconnect", body.ToJson()});
  if (!_answering.IsRunning()) _answering = StartRoutine(SendAnswers());
}

std::size_t ChestController::SizeOf(const ChestInfo& chest) {
  return sizeOfEntry + ItemFactoryRPCExporter::ConvectorListItemsToString(chest.listItems).size();
}

/// However much lies there, and however many ask: who leads would lose his link if he said it all at once.
Routine ChestController::SendAnswers() {
  constexpr double lettersPerSecond = 80'000, secondsAtOnce = 5;
  while (Room::IsMaster() && !_answers.empty()) {
    const Answer next = std::move(_answers.front());
    _answers.pop_front();
    if (!Room::Player(next.player)) continue;  // he may come again and again
    _netView().Call(next.call, next.player, next.json);
    const double now = Clock::GameTime();
    // The time by which all that was sent would be through at this pace; idle time earns no
    // credit. With nothing pending at second 100, 480,000 letters reach to 106, one more than the
    // five allowed ahead, so the routine waits one second.
    _answersUntil = std::max(_answersUntil, now) + static_cast<double>(next.json.size()) / lettersPerSecond;
    if (_answersUntil > now + secondsAtOnce) co_await Seconds(static_cast<float>(_answersUntil - now - secondsAtOnce));
    co_await Until{[] { return !Network::IsCutOff(); }};  // after a moment he may still lead
  }
  _answers.clear();
}

void ChestController::SendInfoChestAfterReconnect(const std::string& json, const CallInfo& info) {
  const std::optional<ChestStructForJSON> body = ChestStructForJSON::FromJson(json);
  if (!body) return;
  // A change may come from any player and takes its place in the order. The master's answer is
  // applied directly, because InOrder would only queue it.
  if (body->timers == ChestStructForJSON::ChangeTimers)
    InOrder([=, this, sender = info ? info.sender : NetPlayer::Me().Number()] { ApplyChange(*body, sender); });
  else if (Room::Master() && info.sender == Room::Master()->Number() && _knowledge == Knowledge::Answered)
    ApplyCatchUp(*body);  // of a former master's answer the rest may still come
}

void ChestController::ApplyCatchUp(const ChestStructForJSON& body) {
  for (const ChestInfo& info : body.listChestInfo) PutChestWithRefreshItem(info);
  for (const auto& [ticket, takenItem] : body.receipts) _ledger.receipts[ticket] = {takenItem, Network::Time()};
  if (body.isLast) FinishCatchUp();
  else AwaitAnswer();
}

void ChestController::FinishCatchUp() {
  // The order matters: settling goes by the answer alone, before later messages run. Current must
  // be set before the loop, or InOrder would queue them all again. Asking comes last, when the
  // waiting messages may have settled some puts.
  SettleHandOvers();
  _knowledge = Knowledge::Current;
  for (auto& apply : std::exchange(_waitingMessages, {})) InOrder(std::move(apply));
  AskForAllChests();
}

/// What the player began before his link broke has either taken place by now, or never will.
void ChestController::SettleHandOvers() {
  using enum ChestLedger::HandOver::Kind;
  ItemList received;
  ItemTally owed;
  for (const auto& [ticket, handOver] : std::map(_ledger.open)) {
    const auto receipt = _ledger.receipts.find(ticket);
    if (receipt != _ledger.receipts.end()) {
      if (const ItemPtr item = ItemFactoryRPCExporter::ConvectorStringToItem(receipt->second.takenItem))
        received.push_back(item);
    } else if (handOver.kind == Change) {  // the chests are as he found them
      // An unconfirmed change is turned back: he owes what he took and gets again what he put in.
      for (const auto& [id, units] : handOver.taken) owed[id] += units;
      std::ranges::copy(handOver.put.ToItems(), std::back_inserter(received));
    } else if (handOver.kind == Put) {
      // An unconfirmed put stays open and is asked for again by FinishCatchUp.
      continue;
    }
    _ledger.open.erase(ticket);
  }

  // Only puts are left here. A debt is first sought in what he was putting down: if he owes 30 and
  // 10 are found there, 20 remain for GiveBack. A put left without items is dropped.
  for (auto& [ticket, put] : _ledger.open) owed.CollectFrom(put.items);
  std::erase_if(_ledger.open, [](const auto& entry) { return entry.second.items.empty(); });
  // Giving back comes first, so the debt is not paid out of what he receives next.
  if (!owed.empty()) LootController::instance->GiveBack(owed);
  for (const ItemPtr& item : received) LootController::instance->Receive(item);
}
