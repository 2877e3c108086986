#include <algorithm>

#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/Log.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"

// --- The number ---

/// Whom he asks may not be there yet, or be gone before he answers: so he asks until he has it.
Routine PartyManager::WaitPlayer() {
  while (!PlayerBehavior::MyPlayer()) co_await Seconds(0.5);
  const ConnectPartyController& party = ConnectPartyController::Instance();
  for (int second = 0; _partyId == -1 && !_isDisbanded && party.InParty(); ++second) {
    // A leader's id may still be on its way, and so may the answer to a mate who was here before him.
    const int patience = party.GroupLeader() ? 2 : 4;
    AskForNumber(second >= patience);
    co_await Seconds(1);
  }
}

void PartyManager::AskForNumber(bool mayAskMaster) {
  const int source = FindWhoHasMyNumber(), me = NetPlayer::Me().Number();
  if (source == me && mayAskMaster) GetIndexFromMaster(me);
  if (source != me && GameController::instance->FindPlayer(source))
    object.Find<NetView>()->Call("GetPartyIndexFromLeader", source, me);
}

/// Mostly the leader. Without him some of the others may have chosen the same match.
int PartyManager::FindWhoHasMyNumber() {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  int first = 0;
  if (!party.InParty()) return first;
  for (const std::string& id : party.listGroupPlayerId)
    for (const Ref<NetPlayer>& player : Room::Players()) {
      if (player->Get(PlayerPropsKeys::playerId, "") != id || !party.IsMate(player->Number())) continue;
      if (!player->IsMe() && player->Get(PlayerPropsKeys::partyId, -1) >= 1) return player->Number();
      if (first == 0) first = player->Number();
    }
  return first;
}

void PartyManager::GetIndexFromMaster(int idPlayer) {
  NetView& view = *object.Find<NetView>();
  if (Room::IsMaster()) view.Call("SendIndexParty", idPlayer, IncrementId());
  else view.Call("GetIndexFromMaster", To::Master, idPlayer);
}

/// A new master has not counted those of the one before.
int PartyManager::IncrementId() {
  const std::vector<Ref<NetPlayer>> players = Room::Players();
  const auto isTaken = [&](int number) {
    return std::ranges::any_of(
        players, [&](const Ref<NetPlayer>& player) { return player->Get(PlayerPropsKeys::partyId, -1) == number; });
  };
  while (isTaken(incrementId)) ++incrementId;
  return incrementId++;
}

void PartyManager::GetPartyIndexFromLeader(int idPlayer) {
  if (_partyId != -1) object.Find<NetView>()->Call("SendIndexParty", idPlayer, _partyId);
}

/// Of several answers the first one counts: the members may have it already.
void PartyManager::SendIndexParty(int number) {
  if (_partyId != -1 || _isDisbanded || number < 1 || !ConnectPartyController::Instance().InParty()) return;
  Log::Debug("Party: its number in this match is ", number);
  ChooseParty(number);
}

// --- Who is left ---

void PartyManager::UpdateList() {
  if (_hasBegun && std::ranges::any_of(FindMembers(), [this](const Ref<PlayerBehavior>& player) {
        return !partyMembers.contains(player->props->playerId);
      }))
    InitParty();
  const ConnectPartyController& party = ConnectPartyController::Instance();
  if (!party.InParty()) return;
  playerInMyTeam.clear();
  alivePlayersInMyTeam.clear();
  playerParties.clear();
  alivePlayerParties.clear();
  const auto addOnce = [](std::vector<int>& numbers, int number) {
    if (std::ranges::count(numbers, number) == 0) numbers.push_back(number);
  };
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    if (!player->isMine() && party.IsMate(player->ownerId())) {
      playerInMyTeam.push_back(player);
      if (!player->isDead()) alivePlayersInMyTeam.push_back(player);
    }
    if (!player->props->IsInParty()) continue;
    addOnce(playerParties, player->props->partyId);
    if (!player->isDead()) addOnce(alivePlayerParties, player->props->partyId);
  }
  if (GameInfoWindow::instance) GameInfoWindow::instance->UpdateScrollForCurrentGameMode();
  if (SpectatorController::instance && GameController::IsPlaying(TypeGame::Brawlfields))
    SpectatorController::instance->UpdateCameraTargets(alivePlayersInMyTeam);
}

std::vector<Ref<PlayerBehavior>> PartyManager::activePlayersInMyTeam() const {
  const std::vector<Ref<PlayerBehavior>> present = GameController::Players();  // who leaves still has his character
  std::vector<Ref<PlayerBehavior>> players;
  for (const auto& [id, member] : partyMembers)
    if (std::ranges::count(present, member.player) > 0 && !member.player->isDead() &&
        !member.player->waitingResurrection && id != ZAVServer::idPlayer)
      players.push_back(member.player);
  return players;
}
