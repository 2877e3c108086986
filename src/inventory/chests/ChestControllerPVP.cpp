#include "combatants/player/PlayerBehavior.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestManager.h"
#include "inventory/items/ItemFactoryRPCExporter.h"

Ref<PVPChest> ChestController::GetPVPChestWithID(int id) const { return dynamic_cast<PVPChest*>(ChestOf(id).Get()); }

void ChestController::PutPVPChestWithItems(const ChestInfo& info, bool isLocal) {
  if (!ChestOf(info.id)) PutChestWithItems(info).isLocal = isLocal;
  OnPVPChestCreated(info.id);
}

void ChestController::CreatePVPChestForItem(int idNet, TypeChest chestType, Vector3 position, Quaternion rotation,
                                            const std::string& items, double netTime, Team belongingToTeam) {
  if (!Room::IsMaster())
    return _netView().Call("CreatePVPChestForItem", To::Master, idNet, chestType, position, rotation, items, netTime,
                           belongingToTeam);
  _netView().Call("SendPositionsAndListItemsForPVPChest", To::AllInOrder, idNet, chestType, position, rotation, items,
                  Network::Time(), belongingToTeam);
}

void ChestController::SendPositionsAndListItemsForPVPChest(int id, TypeChest chestType, Vector3 position,
                                                           Quaternion rotation, const std::string& items,
                                                           double netTime, Team belongingToTeam) {
  std::optional<ChestInfo> info = ChestInfo::Read(id, chestType, position, rotation, items);
  if (!info) return;
  info->belongingToTeam = belongingToTeam;
  info->netTime = netTime;
  TakeFromMaster({*info});
}

/// What was said last holds, whatever comes last: a master tells a newcomer only what he has heard himself, and one who
/// has just ceased to be it may have filled a chest meanwhile.
bool ChestController::IsLatestWord(int id, double netTime) {
  if (netTime < _lastWords[id]) return false;
  NoteWord(id, netTime);
  return true;
}

void ChestController::NoteWord(int id, double netTime) {
  _lastWords[id] = std::max(_lastWords[id], std::min(netTime, Network::Time()));
}

/// He may have made one anew because he had not heard of it.
void ChestController::TakeFromMaster(const std::vector<ChestInfo>& chests) {
  for (const ChestInfo& info : chests) {
    if (!IsLatestWord(info.id, info.netTime)) continue;
    if (const Ref<PVPChest> chest = GetPVPChestWithID(info.id)) chest->RefreshListItems(info.listItems);
    PutPVPChestWithItems(info, false);
  }
  if (PVPChestManager::instanse) PVPChestManager::instanse->HandleReconnectedPlayer();
}

void ChestController::RefreshPVPChestItems(int idNet, Vector3 position, const std::string& items, double netTime) {
  if (Room::IsMaster())
    _netView().Call("SendNewListItemsForPVPChest", To::AllInOrder, idNet, position, items, Network::Time());
  else _netView().Call("RefreshPVPChestItems", To::Master, idNet, position, items, netTime);
}

void ChestController::SendNewListItemsForPVPChest(int id, Vector3, const std::string& items, double netTime) {
  const auto listItems = ItemFactoryRPCExporter::ConvectorStringToListItems(items);
  if (!listItems || !IsLatestWord(id, netTime)) return;
  if (const Ref<PVPChest> chest = GetPVPChestWithID(id)) chest->RefreshListItems(*listItems);
}

// --- Who comes late ---

void ChestController::AskForPVPChests() {
  if (!Room::IsMaster()) _netView().Call("GetInfoChestAfterReconnect", To::Master, 0.0, NetPlayer::Me().Number());
}

void ChestController::HandleConnectedPlayer(PlayerBehavior& connectedPlayer) {
  if (!connectedPlayer.isMine()) StartRoutine(TellNewcomer(connectedPlayer.netView()->Owner()));
}

/// The master may have lost his link without anybody knowing it yet. Then his successor does it.
Routine ChestController::TellNewcomer(int idPlayer) {
  constexpr float longestSilence = 15;
  co_await Seconds(3);
  for (float waited = 0; !Room::IsMaster(); waited += 0.5f) {
    if (waited > longestSilence) co_return;
    co_await Seconds(0.5);
  }
  co_await SendCreatedPVPChests(idPlayer);
}

/// Also what players have put down. What is on its way to all reaches him before this, when he does not know the chest:
/// so it has to be done here first.
Routine ChestController::SendCreatedPVPChests(int idPlayer) {
  constexpr double patience = 2;  // somebody may take on and on
  const double end = Network::Time() + patience;
  co_await Until{[=, this] { return _onTheWay.empty() || Network::Time() > end; }};
  if (std::ranges::count(_answers, idPlayer, &Answer::player) > 0) co_return;  // he keeps his place
  PVPChestStructForJSON body;
  std::size_t size = 0;
  const auto send = [&] {
    _answers.push_back({idPlayer, "SendInfoPVPChestToNewPlayer", std::exchange(body, {}).ToJson()});
    size = 0;
  };
  for (const Ref<BaseChest>& chest : Chests()) {
    if (chest->isLocal) continue;
    body.listPvpChestInfo.push_back(ChestInfo::Of(*chest));
    body.listPvpChestInfo.back().netTime = _lastWords[chest->id];
    size += SizeOf(body.listPvpChestInfo.back());
    if (size >= fullMessage) send();
  }
  if (!body.listPvpChestInfo.empty()) send();
  if (!_answering.IsRunning()) _answering = StartRoutine(SendAnswers());
}

void ChestController::SendInfoPVPChestToNewPlayer(const std::string& jsonChestInfo) {
  if (const auto body = PVPChestStructForJSON::FromJson(jsonChestInfo)) TakeFromMaster(body->listPvpChestInfo);
}
