// The way into common matches: the leader tells where he is, and the others follow him.

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "hud/windows/GameInfoWindow.h"
#include "lobby/profile/LevelUI.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingController.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/ServerPartyController.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

namespace {

bool IsInRoom() { return Room::IsJoined() && !Network::IsOffline(); }

/// Who plays a round is paid for it first, and has read what a race or a battle royale has brought him.
bool PlaysRound() {
  const auto hasBegun = [](const auto& match) { return match && match->gameIsFinalStarted; };
  return hasBegun(BrawlfieldsController::instance) || hasBegun(RaceController::instance) ||
         (RoomTimer::IsRoundRunning() && NetPlayer::Me().Get<bool>(PlayerPropsKeys::startPVP)) ||
         (RoomTimer::instance && RoomTimer::instance->HasResultsToCome());
}

/// A new level's gifts, while his leader waits for a moment, or why he is here.
bool ReadsNews() {
  return LevelUpUI::IsNews() || (WindowConfirmWindow::instance && WindowConfirmWindow::instance->IsOpen());
}

}  // namespace

void ConnectPartyController::Update() {
  Remember();
  WriteRoomInGroup();
  const Whereabouts now = Look();
  if (!now.IsLeftBehind()) _withoutLeaderSince = Clock::RealTime();
  const NextStep next = now.Next();
  const bool isNewStep = std::exchange(_next, next) != next, mayChoose = MayChooseMatch();
  if (std::exchange(_mayChooseMatch, mayChoose) != mayChoose || isNewStep) PartyStatusChanged();
  if (next == NextStep::ToLobby) GoToLobby();
  if (next == NextStep::ToLeader) JoinLeader();
}

void ConnectPartyController::ConnectInGame() {
  std::vector<std::string>& users = NetworkSession::instance->expectedUsers;
  users.clear();
  if (!GroupLeader()) return;  // nobody follows him
  for (const PlayerInfo& player : listGroupPlayer)
    if (!player.userId.empty()) users.push_back(player.userId);
}

// --- As the leader ---

/// Also where the backend knows his last match: from before his game was started anew, or from another leader.
void ConnectPartyController::WriteRoomInGroup() {
  if (!InParty() || !GroupLeader() || NetworkSession::IsReconnect()) return;
  const std::string room = IsInRoom() && Room::Name() != _closedRoom ? Room::Name() : "";
  if (room == roomName) return;
  CheckRoom(room);
  server->RoomUpdateParty(room, partyID);
}

// --- As one who follows: the facts ---

void ConnectPartyController::CheckRoom(const std::string& room) {
  if (std::exchange(roomName, room) != room) _attempts = {};
}

/// What nobody can see any more once he has left.
void ConnectPartyController::Remember() {
  if (!IsInRoom()) return;
  const std::string& room = _lastRoom = Room::Name();
  if (room == roomName) _attempts.hasBeenThere = true;
  if (InParty() && (room == roomName || IsLeaderHere())) _led = {room, listGroupPlayerId.front()};
  // The scene of his last match may still be there.
  const bool isOpen = !GameController::instance || GameController::instance->CurrentGameMode().TakesLatecomers();
  if (std::exchange(_wasOpen, isOpen) && !isOpen) _closedRoom = room;
}

bool ConnectPartyController::IsLeaderHere() const {
  return std::ranges::any_of(Room::Players(), [this](const Ref<NetPlayer>& player) {
    return player->Get(PlayerPropsKeys::playerId, "") == listGroupPlayerId.front();
  });
}

bool ConnectPartyController::HasFollowedHere() const {
  return InParty() && !GroupLeader() && _led == Led{_lastRoom, listGroupPlayerId.front()};
}

/// In a match that takes nobody any more, or in a training. What was told of him with the party's room counts, and only
/// until he moves on: he may be calling from there.
bool ConnectPartyController::IsLeaderOutOfReach() const {
  constexpr int inTheLobby = 1;
  const std::string leader = InParty() && !GroupLeader() ? listGroupPlayerId.front() : "";
  const auto told = std::ranges::find(listGroupPlayer, leader, &PlayerInfo::playerId);
  const auto now = FriendsController::playerDB().find(leader);
  const bool isOpen = !roomName.empty() && roomName != _closedRoom;
  return !isOpen && told != listGroupPlayer.end() && now != FriendsController::playerDB().end() &&
         (told->gameMode > inTheLobby || !told->roomName.empty()) && now->second.gameMode == told->gameMode &&
         now->second.roomName == told->roomName;
}

bool ConnectPartyController::StaysAway() const {
  const bool isInTraining = Network::IsOffline() && GameController::instance;
  return isInTraining || Network::IsOutdated() || Look().StaysAway();
}

Whereabouts ConnectPartyController::Look() const {
  using enum Whereabouts::Place;
  using enum Whereabouts::LeadersMatch;
  Whereabouts now;
  now.isFollower = InParty() && !GroupLeader();
  if (!now.isFollower) return now;

  constexpr const char* key = MatchmakingKeys::PRIORITY_KEY;
  const bool hasFoundMatch = Room::Get(key, PriorityRoom::Dumb) != PriorityRoom::Dumb;
  if (Scenes::Active() == "Connected" && !hasFoundMatch) now.place = Search;
  else if (Scenes::Active() == "Lobby" && !Room::IsJoined()) now.place = Lobby;
  else if (IsInRoom() && GameController::instance) now.place = Match;

  const double time = Clock::RealTime();
  if (now.place == Lobby && !roomName.empty() && roomName != _closedRoom) {
    constexpr int mostAttempts = 3;
    const std::optional<RoomEntry> entry = NetworkSession::GetRoomInfoByName(roomName);
    now.leadersMatch = entry && entry->properties.Get<PriorityRoom>(key) == PriorityRoom::Dumb ? Sought : Open;
    const bool isDue = time > _attempts.next || (entry && _attempts.count == 0);
    now.isBusy = !Network::IsReady() || !isDue || ReadsNews();
    now.hasTried = _attempts.hasBeenThere || (isDue && _attempts.count >= mostAttempts);
  }
  if (now.place == Match) {
    now.hasFollowedHere = HasFollowedHere();
    now.isLeaderHere = IsLeaderHere();
    now.isLeaderExpected = roomName == Room::Name();
    now.playsRound = PlaysRound();
    now.readsResults = GameInfoWindow::instance && GameInfoWindow::instance->roundEnded;
    now.secondsWithoutLeader = time - _withoutLeaderSince;
  }
  return now;
}

// --- As one who follows: his steps ---

void ConnectPartyController::GoToLobby() {
  if (Scenes::Active() == "Connected") MatchmakingController::instance->LeaveMatchMaking(TypeEndSeartchMatch::Exit);
  else GameController::instance->exitToMenu();
}

void ConnectPartyController::JoinLeader() {
  _attempts = {.count = _attempts.count + 1};
  NetworkSession::instance->JoinRoomName(roomName);
}

void ConnectPartyController::FollowAgain() { _attempts = {}; }

const char* ConnectPartyController::WhatLeaderDoes() const {
  constexpr int inTheLobby = 1;
  if (_next == NextStep::Wait || _next == NextStep::ToLeader) return "Friends/LeaderSearches";
  const auto leader = FriendsController::playerDB().find(InParty() ? listGroupPlayerId.front() : "");
  const bool isPlaying = leader != FriendsController::playerDB().end() && leader->second.gameMode > inTheLobby;
  return isPlaying || IsLeaderOutOfReach() ? "Friends/LeaderPlays" : "Friends/FollowsLeader";
}
