#include "social/party/ConnectPartyController.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/windows/GameInfoWindow.h"
#include "lobby/profile/LevelUI.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingController.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUINotification.h"
#include "social/party/ServerPartyController.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(ConnectPartyController, Component) {
  FIELD(server);
  FIELD(maxPlayerInGroup);
}

thread_local Ref<ConnectPartyController> ConnectPartyController::instance;
thread_local std::string ConnectPartyController::partyID, ConnectPartyController::localPartyID;
thread_local Event<> ConnectPartyController::PartyStatusChanged;
thread_local Event<const std::vector<PlayerInfo>&> ConnectPartyController::UpdateInterface;
thread_local Event<bool> ConnectPartyController::ChangeLeader;

ConnectPartyController& ConnectPartyController::Instance() {
  if (!instance) SceneObject::Create("party").Add<ConnectPartyController>();
  return *instance;
}

void ConnectPartyController::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  if (!server) server = object.Add<ServerPartyController>();
  NetworkSession::OnReconnect.Add(this, [this] { StayOutOf(Room::Name()); });
}

void ConnectPartyController::OnEnable() {
  FriendsController::OnInviteGroup.Add(this, &ConnectPartyController::NewGroupInviteEventHandler);
}

void ConnectPartyController::OnDisable() {
  FriendsController::OnInviteGroup.Remove(this, &ConnectPartyController::NewGroupInviteEventHandler);
}

/// Everybody writes his own "playerId". His user id is given by the room server; the backend tells the member's.
bool ConnectPartyController::IsMate(int number) const {
  const Ref<NetPlayer> player = Room::Player(number);
  if (!player || player->IsMe()) return bool(player);
  const std::string id = player->Get(PlayerPropsKeys::playerId, "");
  const auto member = std::ranges::find(listGroupPlayer, id, &PlayerInfo::playerId);
  const bool isKnown = member != listGroupPlayer.end() && !member->userId.empty();
  return std::ranges::count(listGroupPlayerId, id) > 0 && (!isKnown || member->userId == player->UserId());
}

void ConnectPartyController::SetGroupLeader(bool value) {
  ChangeLeader(value);
  _isGroupLeader = value;
}

std::vector<PlayerInfo> ConnectPartyController::UpdateListToMaxPlayer(std::vector<PlayerInfo> players) const {
  players.resize(std::max<std::size_t>(players.size(), maxPlayerInGroup));
  return players;
}

// --- Invitations ---

void ConnectPartyController::SendParty(const std::string& friendId) { server->SendPartyInvite(friendId); }

void ConnectPartyController::NewGroupInviteEventHandler(const std::string& senderId, const std::string&) {
  if (Scenes::Active() != "Lobby" || !localPartyID.empty() || !FriendsUINotification::instance) return;
  const auto sender = FriendsController::playerDB().find(senderId);
  if (sender == FriendsController::playerDB().end() || sender->second.name.empty()) return;
  FriendsUINotification& notices = *FriendsUINotification::instance;
  if (!notices.IsNewOffer(Join(senderId, " ", FriendsController::instance->partyInvites[senderId].time))) return;
  notices.AddInQueueActiveMsg(
      Fill(ScriptLocalization::Get("Common/lobbyPlayerInvite"), {sender->second.name}),
      ScriptLocalization::Get("Friends/src_Notification_JoinMatchButton"),
      [self = Ref(this), senderId] { self->JoinFriend(senderId); }, TypeMessage::Invite,
      [senderId] { FriendsController::instance->DeclineInvitations(senderId); });
}

void ConnectPartyController::JoinFriend(const std::string& senderId) {
  const auto& invites = FriendsController::instance->partyInvites;
  const auto invite = invites.find(senderId);
  if (invite == invites.end()) {  // he has just taken it back
    if (FriendsUINotification::instance)
      FriendsUINotification::instance->AddInQueueAcceptParty(ServerResponse::NoEntity);
    return;
  }
  localPartyID = invite->second.party;
  JoinGroup(senderId, localPartyID);
}

void ConnectPartyController::JoinGroup(const std::string& senderId, const std::string& groupId) {
  if (AssetBundleTagManager::IsDownloadedNeedBundles(TypeGame::Brawlfields)) {
    server->AcceptPartyInvite(senderId, groupId);
    return PartyStatusChanged();
  }
  localPartyID.clear();  // he can take up another one
  if (FriendsUINotification::instance) FriendsUINotification::instance->HideNotification();
  if (AssetBundleTagInfoUi::instance)
    AssetBundleTagInfoUi::instance->OpenPanelWarningBundles(AssetBundleTagInfoUi::TypeWarningBundles::Team);
}

// --- Members ---

void ConnectPartyController::UpdateParty(const std::vector<std::string>& memberIds) {
  const bool hasLed = InParty() && GroupLeader(), hasFollowed = !GroupLeader();
  if (memberIds.size() >= 2) _canLeave = true;
  const bool isLeftAlone = _canLeave && memberIds.size() < 2;
  if (isLeftAlone || std::ranges::count(memberIds, ZAVServer::idPlayer) == 0) server->LeaveParty();
  SetMembers(memberIds);
  // The room came before the members: only now does a new one know that it is his leader's.
  if (!hasFollowed) Follow();
  // The backend may know where he was before his game was started anew, or where another leader is.
  const bool takesOthers = Room::IsJoined() && !Network::IsOffline() && Room::Name() != _closedRoom;
  if (!hasLed) WriteRoomInGroup(takesOthers ? Room::Name() : "");
}

void ConnectPartyController::SetMembers(const std::vector<std::string>& memberIds) {
  listGroupPlayerId = memberIds;
  TellRooms();
  listGroupPlayer.clear();
  for (const std::string& id : memberIds)
    if (const auto player = FriendsController::playerDB().find(id); player != FriendsController::playerDB().end())
      listGroupPlayer.push_back(player->second);
  // Again and again: rooms know members by their user ids, and a game that starts anew has another one.
  if (!memberIds.empty() && FriendsController::instance)
    FriendsController::instance->RequestPlayerInfo(
        memberIds, [self = Ref(this)] { self->UpdatePartyInterface(); }, true);
  SetGroupLeader(memberIds.empty() || memberIds.front() == ZAVServer::idPlayer);
  UpdateInterface(listGroupPlayer);
  PartyStatusChanged();
}

void ConnectPartyController::UpdatePartyInterface() {
  listGroupPlayer.clear();
  for (const std::string& id : listGroupPlayerId)
    if (const auto player = FriendsController::playerDB().find(id); player != FriendsController::playerDB().end())
      listGroupPlayer.push_back(player->second);
  UpdateInterface(listGroupPlayer);
}

/// Also those that the player comes into later: their master keeps parties together.
void ConnectPartyController::TellRooms() const {
  std::string ids;
  if (InParty())
    for (const std::string& id : listGroupPlayerId)
      ids += Join(ids.empty() ? "" : MatchmakingKeys::PARTY_SEPARATOR, id);
  const std::string key(PlayerPropsKeys::keyPartyIds);
  if (NetPlayer::Me().Get(key, "") != ids) NetPlayer::Me().Set(key, ids);
}

void ConnectPartyController::SendServerLeaveParty() {
  server->WithdrawInvites();
  server->LeaveParty();
  PartyStatusChanged();
}

void ConnectPartyController::LeaveParty() {
  partyID.clear();
  localPartyID.clear();
  roomName.clear();
  _canLeave = false;
  if (NetworkSession::instance) NetworkSession::instance->expectedUsers.clear();
  SetMembers({});
}

// --- Rooms ---

void ConnectPartyController::ConnectInGame() {
  std::vector<std::string>& users = NetworkSession::instance->expectedUsers;
  users.clear();
  for (const PlayerInfo& player : listGroupPlayer)
    if (!player.userId.empty()) users.push_back(player.userId);
}

void ConnectPartyController::WriteRoomInGroup(const std::string& room) {
  if (GroupLeader() && InParty()) server->RoomUpdateParty(room, partyID);
}

void ConnectPartyController::CheckRoom(const std::string& room) {
  const bool isNew = std::exchange(roomName, room) != room;
  const bool isInLobby = Scenes::Active() == "Lobby" && Network::IsReady();
  if (!room.empty() && isInLobby) WriteRoomInGroup("");  // where he leads: his last game ended in that match
  if (isNew) Follow();
}

void ConnectPartyController::CloseRoom() {
  _closedRoom = Room::Name();
  WriteRoomInGroup("");
}

void ConnectPartyController::StayOutOf(const std::string& room) {
  if (roomName.empty()) roomName = room;  // forgotten when the link broke
  if (roomName == room) _following.Stop();
}

void ConnectPartyController::Follow() {
  _following.Stop();
  if (HasPlaceWithLeader()) _following = StartRoutine(ConnectToDumb(roomName));
}

/// Who still plays elsewhere comes after that. While the leader waits for a match with strangers, the others do so in
/// the lobby. The match that he has found may stand in no list, but its places are kept.
Routine ConnectPartyController::ConnectToDumb(std::string room) {
  constexpr const char* key = MatchmakingKeys::PRIORITY_KEY;
  constexpr int mostLooks = 6, mostTries = 3;
  for (int looks = 0, tries = 0; tries < mostTries;) {
    co_await Seconds(0.5);
    if (room != roomName || (Room::IsJoined() && Room::Name() == room)) co_return;
    if (Scenes::Active() == "Connected") MatchmakingController::instance->LeaveMatchMaking(TypeEndSeartchMatch::Exit);
    if (Scenes::Active() != "Lobby" || !Network::IsReady() || LevelUpUI::IsActive()) continue;  // his gifts come first
    const std::optional<RoomEntry> entry = NetworkSession::GetRoomInfoByName(room);
    if (entry ? entry->properties.Get<PriorityRoom>(key) == PriorityRoom::Dumb : ++looks < mostLooks) continue;
    NetworkSession::instance->JoinRoomName(room);
    ++tries;
    co_await Seconds(3);
  }
}

const char* ConnectPartyController::WhatLeaderDoes() const {
  constexpr int inTheLobby = 1;
  if (_following.IsRunning()) return "Friends/LeaderSearches";
  const bool isPlaying = !listGroupPlayer.empty() && listGroupPlayer.front().gameMode > inTheLobby;
  return isPlaying ? "Friends/LeaderPlays" : "Friends/FollowsLeader";
}

bool ConnectPartyController::MayFollowAgain() const {
  return InParty() && HasPlaceWithLeader() && !_following.IsRunning() && !Room::IsJoined();
}

void ConnectPartyController::FollowAgain() {
  Follow();
  PartyStatusChanged();
}

// --- What the leader breaks off, all leave ---

/// Who plays a round is paid for it first, and has read what a race or a battle royale has brought him.
static bool PlaysRound() {
  const auto hasBegun = [](const auto& match) { return match && match->gameIsFinalStarted; };
  return hasBegun(BrawlfieldsController::instance) || hasBegun(RaceController::instance) ||
         (RoomTimer::IsRoundRunning() && NetPlayer::Me().Get<bool>(PlayerPropsKeys::startPVP));
}

bool ConnectPartyController::IsLeftBehind() const {
  if (!InParty() || GroupLeader() || !GameController::instance || !Room::IsJoined() || Network::IsOffline())
    return false;
  const auto isLeader = [this](const Ref<NetPlayer>& player) {
    return player->Get(PlayerPropsKeys::playerId, "") == listGroupPlayerId.front();
  };
  return std::ranges::none_of(Room::Players(), isLeader) && !PlaysRound();
}

void ConnectPartyController::Update() {
  constexpr double patience = 20, shortPatience = 5;
  const double now = Clock::RealTime();
  if (!IsLeftBehind()) _leftBehindSince = now;
  const bool mayComeBack = Room::IsJoined() && roomName == Room::Name();  // his link is broken
  const bool readsResults = GameInfoWindow::instance && GameInfoWindow::instance->roundEnded;
  if (now - _leftBehindSince > (mayComeBack || readsResults ? patience : shortPatience))
    GameController::instance->exitToMenu();
}
