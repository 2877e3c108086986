/*
 * Keeps the list of players in the match, and finds, orders and removes them. An entry can become
 * null when its character is gone, so lookups skip such entries and sorting erases them first.
 * Changes to the list also refresh the score lists, so that these follow who is there.
 */
#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/network/Room.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/objectives/VictoryPointSource.h"

std::vector<Ref<PlayerBehavior>> GameController::Players() {
  if (!instance) return {};
  // The caller gets a copy, so he can walk over it while players come and go.
  std::vector<Ref<PlayerBehavior>> players = instance->listPlayers;
  std::erase(players, nullptr);
  return players;
}

// --- Coming and going ---

void GameController::addPlayerToList(PlayerBehavior& newPlayer) {
  // A player who is listed already raises no second event and gets no second hit marker, but the
  // score lists are still refreshed.
  if (std::ranges::count(listPlayers, Ref(newPlayer)) == 0) {
    listPlayers.push_back(newPlayer);
    OnAddPlayer(newPlayer);
    if (HitDisplayController::instance) HitDisplayController::instance->AddHitInfo(newPlayer);
  }
  RefreshScoreLists();
}

void GameController::removePlayerFromList(PlayerBehavior& player) {
  if (std::erase(listPlayers, Ref(player)) == 0) return;
  OnRemovePlayer(player);
  if (HitDisplayController::instance) HitDisplayController::instance->RemoveHitInfo(player);
  RefreshScoreLists();
}

void GameController::removePlayerWithID(int idPlayer) {
  removeAllPlayersFromListBezObj();
  const Ref<PlayerBehavior> player = FindPlayer(idPlayer);
  if (!player) return;
  // The points are looked up on the player's object, so this has to come before it is destroyed.
  // The list lets go of him in between, while the events can still use him.
  if (const Ref<VictoryPointSource> points = player->object.Find<VictoryPointSource>()) points->LeaveInRoom();
  removePlayerFromList(*player);
  Destroy(player->object);
}

void GameController::removeAllPlayersFromListBezObj() {
  if (std::erase(listPlayers, nullptr) > 0) RefreshScoreLists();
}

void GameController::RefreshScoreLists() {
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->Refrash();
  if (GameInfoWindow::instance) GameInfoWindow::instance->UpdateScrollForCurrentGameMode();
}

// --- Finding ---

Ref<PlayerBehavior> GameController::FindPlayer(int ownerId) const {
  for (const Ref<PlayerBehavior>& player : listPlayers)
    if (player && player->ownerId() == ownerId) return player;
  return nullptr;
}

Ref<NetPlayer> GameController::OwnerIdToNetPlayer(int ownerId) const {
  // The room is asked only for someone whose character is in the list; a network player without
  // one gives null.
  return FindPlayer(ownerId) ? Room::Player(ownerId) : nullptr;
}

Ref<PlayerBehavior> GameController::FindPlayerViewId(int viewId) const {
  for (const Ref<PlayerBehavior>& player : listPlayers)
    if (player && player->viewId() == viewId) return player;
  return nullptr;
}

Ref<NetView> GameController::GetPlayeNetViewWithID(int viewId) const {
  const Ref<PlayerBehavior> player = FindPlayerViewId(viewId);
  return player ? player->netView() : nullptr;
}

// --- Order ---

int GameController::sortListPlayers() {
  // The sort below reads through each entry, so the null ones have to go first.
  removeAllPlayersFromListBezObj();
  std::ranges::stable_sort(listPlayers, std::greater(), [](const auto& player) { return player->sessionCupsCount(); });
  // The place counts from 1. With cups of 5, 9 and 7, where 7 are his, the order is 9, 7, 5 and he
  // gets 2; if he is not in the list, the result is -1.
  const auto me = std::ranges::find(listPlayers, playerScript);
  return me == listPlayers.end() ? -1 : static_cast<int>(me - listPlayers.begin()) + 1;
}

int GameController::PlayerInfo::SortForTDM(const PlayerInfo& a, const PlayerInfo& b) {
  // Negative puts a first: 10 points against 8 give -1. On equal points the player here goes ahead
  // of the others, and names decide among the rest.
  if (a.points != b.points) return a.points > b.points ? -1 : 1;
  if (a.id == NetPlayer::Me().Number()) return -1;
  if (b.id == NetPlayer::Me().Number()) return 1;
  return CompareNames(a.name, b.name);
}

int GameController::PlayerInfo::SortForFree(const PlayerBehavior& a, const PlayerBehavior& b) {
  // With 10 against 8 this is 0 - 1 = -1, so more points come first; equal points give 0.
  return (a.Points() < b.Points()) - (a.Points() > b.Points());
}
