/*
 * Keeps the party's state on the player's side: who belongs to it, who leads, and which invitation
 * is taken up. An invitation comes in as an event, becomes a notice with a button, and goes
 * through JoinFriend and JoinGroup to the server component. Member lists come in through
 * UpdateParty and end in SetMembers, which writes them into the player's network properties, asks
 * for details, settles the leader and tells the listeners. LeaveParty takes the same way with an
 * empty list, so outside a party the player counts as his own leader.
 */
#include "social/party/ConnectPartyController.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUINotification.h"
#include "social/party/ServerPartyController.h"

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
  // Relies on Add running Wake before it returns, as Wake is what sets instance.
  if (!instance) SceneObject::Create("party").Add<ConnectPartyController>();
  return *instance;
}

void ConnectPartyController::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  if (!server) server = object.Add<ServerPartyController>();
  NetworkSession::OnMatchLost.Add(this, [this] {
    // Having been in the leader's match counts in Look as having tried it; new Attempts undo that
    // when the match was lost.
    if (_lastRoom == roomName) _attempts = {};  // he has not left it by his own choice
  });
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
  // Until the backend has told a member's user id, his listed playerId decides alone; after that
  // both must fit.
  const bool isKnown = member != listGroupPlayer.end() && !member->userId.empty();
  return std::ranges::count(listGroupPlayerId, id) > 0 && (!isKnown || member->userId == player->UserId());
}

void ConnectPartyController::SetGroupLeader(bool value) {
  // Listeners get the new value while GroupLeader() still gives the old one, so they can tell a
  // change from a repetition.
  ChangeLeader(value);
  _isGroupLeader = value;
}

std::vector<PlayerInfo> ConnectPartyController::UpdateListToMaxPlayer(std::vector<PlayerInfo> players) const {
  // The list can only grow: 2 members with a maximum of 4 get 2 empty places, and 5 would stay 5.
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
  // Comes after the other checks, because asking already marks the invitation as offered: one
  // refused above can still be offered later. The time in the key makes a later invitation from
  // the same friend a new one.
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
  // When JoinFriend is the caller, groupId refers to this very string, so it is empty from here
  // on.
  localPartyID.clear();  // he can take up another one
  if (FriendsUINotification::instance) FriendsUINotification::instance->HideNotification();
  if (AssetBundleTagInfoUi::instance)
    AssetBundleTagInfoUi::instance->OpenPanelWarningBundles(AssetBundleTagInfoUi::TypeWarningBundles::Team);
}

// --- Members ---

void ConnectPartyController::UpdateParty(const std::vector<std::string>& memberIds) {
  // A list with the player alone must not end a party that others have yet to join. So [me] stays,
  // [me, friend] sets _canLeave, and [me] after that leaves.
  if (memberIds.size() >= 2) _canLeave = true;
  const bool isLeftAlone = _canLeave && memberIds.size() < 2;
  if (isLeftAlone || std::ranges::count(memberIds, ZAVServer::idPlayer) == 0) server->LeaveParty();
  SetMembers(memberIds);
}

void ConnectPartyController::SetMembers(const std::vector<std::string>& memberIds) {
  listGroupPlayerId = memberIds;
  TellRooms();
  // Again and again: rooms know members by their user ids, and a game that starts anew has another one.
  if (!memberIds.empty() && FriendsController::instance)
    FriendsController::instance->RequestPlayerInfo(
        memberIds, [self = Ref(this)] { self->UpdatePartyInterface(); }, true);
  SetGroupLeader(memberIds.empty() || memberIds.front() == ZAVServer::idPlayer);
  // Shows at once what playerDB already knows; the request above does it again when its answer
  // comes.
  UpdatePartyInterface();
  PartyStatusChanged();
}

void ConnectPartyController::UpdatePartyInterface() {
  // Members whom playerDB lacks are left out, so places here need not match those in
  // listGroupPlayerId.
  listGroupPlayer.clear();
  for (const std::string& id : listGroupPlayerId)
    if (const auto player = FriendsController::playerDB().find(id); player != FriendsController::playerDB().end())
      listGroupPlayer.push_back(player->second);
  UpdateInterface(listGroupPlayer);
}

/// Also those that the player comes into later: their master keeps parties together, and waits for who comes.
void ConnectPartyController::TellRooms() const {
  const auto tell = [this](std::string_view key, const std::vector<std::string>& members) {
    std::string ids;
    if (InParty())
      for (const std::string& id : members) ids += Join(ids.empty() ? "" : MatchmakingKeys::PARTY_SEPARATOR, id);
    // Member lists come repeatedly, so an unchanged value is not set again. Outside a party ids
    // stays empty, which wipes the old entry.
    if (NetPlayer::Me().Get(key, "") != ids) NetPlayer::Me().Set(std::string(key), ids);
  };
  tell(PlayerPropsKeys::keyPartyIds, listGroupPlayerId);
  tell(PlayerPropsKeys::matesAway, _away);
}

void ConnectPartyController::SendServerLeaveParty() {
  server->WithdrawInvites();
  server->LeaveParty();
  PartyStatusChanged();
}

void ConnectPartyController::LeaveParty() {
  partyID.clear();
  localPartyID.clear();
  CheckRoom("");
  // Otherwise the next party would end at its first list with the player alone.
  _canLeave = false;
  if (NetworkSession::instance) NetworkSession::instance->expectedUsers.clear();
  // Last, since it raises the events: listeners already find the ids, the room and the expected
  // users cleared.
  SetMembers({});
}
