/*
 * Sends the player's party actions to the backend and brings the party's state back into
 * ConnectPartyController. The actions run as routines; all but accepting have a handle that keeps
 * a second run from starting beside the first. They share partyID, the party he is in, and
 * localPartyID, the one whose invitation he has accepted. Both may change while a request is under
 * way, so several routines check them again after the answer. Poll asks for the members as long as
 * partyID is set.
 */
#include "social/party/ServerPartyController.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/text/JsonMember.h"
#include "foundation/runtime/RealSeconds.h"
#include "social/friends/FriendsUINotification.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(ServerPartyController, Component) {}

namespace {

HttpForm Begin(std::string_view action) { return HttpForm().Add("action", action).Add("id", ZAVServer::idPlayer); }

HttpForm About(const std::string& party, std::string_view action) {
  return HttpForm()
      .Add("action", action)
      .Add("group_id", party)
      .Add("id", ZAVServer::idPlayer)
      .Add("app_version", ZAVServer::version);
}

std::optional<ServerResponse> Code(const std::optional<std::string>& reply) {
  // A missing reply and one that is no number both give no code, which IsHeard takes as unheard,
  // so that the request is repeated.
  const std::optional<int> code = ReadInt(reply.value_or(""));
  return code ? std::optional(static_cast<ServerResponse>(*code)) : std::nullopt;
}

// What the player has asked for is repeated until somebody has heard it: his link may be broken.
constexpr double pauseOfRepeats = 3;

// A refusal counts as heard too and ends the repeats.
bool IsHeard(std::optional<ServerResponse> code) { return code && code != ServerResponse::ServerFail; }

/// Anything else is a refusal, or comes from somebody in between.
bool IsParty(const std::string& reply) {
  // The new party's id and the codes of failure both arrive as plain numbers. So the value must be
  // positive and must not be one of ServerResponse; text that is no number falls back to 0 and
  // fails the first test.
  return ReadInt64(reply).value_or(0) > 0 && !MembersOf(ServerResponse()).Has(ReadInt(reply).value_or(-1));
}

std::optional<std::string> PartyReply(const std::shared_ptr<HttpRequest>& request, std::string_view action) {
  std::optional<std::string> reply = ZAVServer::Result(request);
  if (!reply) Log::Debug("Party: the backend did not answer ", action);
  return reply;
}

std::optional<Json> ReadParty(std::string_view reply) {
  std::optional<Json> party = ReadJson(reply);
  // A bare number such as 42 is valid JSON too, but has no members to read, so it counts as no
  // party.
  return party && party->is_object() ? party : std::nullopt;
}

std::vector<std::string> IdsIn(const Json& party, const char* name) {
  std::vector<std::string> ids;
  // A missing list gives the same empty result as an empty one.
  if (party.contains(name))
    for (const Json& id : party[name])
      if (id.is_string()) ids.push_back(id);
  return ids;
}

/// Where the leader is, and who of them plays something else.
void TakeOver(const Json& party) {
  ConnectPartyController& mine = ConnectPartyController::Instance();
  // Each part is taken over only if the reply has it. Without "away" the earlier list stays, while
  // an empty one is handed on.
  if (party.contains("room_name")) mine.CheckRoom(MemberAsText(party, "room_name"));
  if (party.contains("away")) mine.SetAway(IdsIn(party, "away"));
}

/// By the times when they joined. Whoever has none is no member yet.
std::vector<std::string> InOrder(const std::vector<std::string>& ids, const Json& times) {
  struct TimeJointParty {
    std::string idPlayer;
    int time;
  };
  std::vector<TimeJointParty> members;
  for (const Json& entry : times) {
    const TimeJointParty member{MemberAsText(entry, "id"), ReadInt(MemberAsText(entry, "time")).value_or(0)};
    // A time that cannot be read is 0 and drops the entry. With ids 5, 7, 9 and times of 100 for 7
    // and 200 for 5, the result is 7, 5.
    if (member.time != 0 && std::ranges::count(ids, member.idPlayer) > 0) members.push_back(member);
  }
  // Stable, so members with equal times keep the order of the reply.
  std::ranges::stable_sort(members, {}, &TimeJointParty::time);
  std::vector<std::string> ordered;
  for (const TimeJointParty& member : members) ordered.push_back(member.idPlayer);
  return ordered;
}

}  // namespace

// --- A party of one's own ---

void ServerPartyController::CreateParty() {
  // InviteGuests calls this again about every second until there is a party, so a request under
  // way must not get a second one beside it.
  if (!_createParty.IsRunning()) _createParty = StartRoutine(Create());
}

Routine ServerPartyController::Create() {
  const auto request = ZAVServer::Post(Begin("create_group").Add("app_version", ZAVServer::version));
  co_await request;
  const std::optional<std::string> reply = PartyReply(request, "create_group");
  // If he has got into a party during the request, that one stays and the new id is dropped.
  if (!reply || !IsParty(*reply) || !ConnectPartyController::partyID.empty()) co_return;
  ConnectPartyController::partyID = *reply;
  GetPartyInfo();
}

// --- Invitations ---

void ServerPartyController::SendPartyInvite(const std::string& friendId) {
  // The value is the party to which the guest has been invited, empty for none yet. Clearing it
  // for a known guest makes InviteGuests invite him again.
  _guests[friendId].clear();
  if (!_inviteGuests.IsRunning()) _inviteGuests = StartRoutine(InviteGuests());
}

/// His party may end in a pause, and he may leave it for another one: they are then invited anew.
Routine ServerPartyController::InviteGuests() {
  for (; !_guests.empty(); co_await NextFrame()) {
    const std::string party = ConnectPartyController::partyID;
    if (party.empty()) {
      if (ConnectPartyController::localPartyID.empty()) CreateParty();  // else he is on his way into another one
      co_await RealSeconds(1);
      continue;
    }
    const std::vector<std::string>& members = ConnectPartyController::Instance().listGroupPlayerId;
    // A guest is finished with when he is a member of the same party that his invitation was for.
    std::erase_if(_guests, [&](const auto& guest) {
      return guest.second == party && std::ranges::count(members, guest.first) > 0;
    });
    // An empty value or another party's id means that he still needs an invitation to this one.
    // They go out one at a time; if none is due, the loop goes on each frame until the guests have
    // joined.
    const auto next = std::ranges::find_if(_guests, [&](const auto& guest) { return guest.second != party; });
    if (next != _guests.end()) co_await Invite(next->first, party);
  }
}

Routine ServerPartyController::Invite(std::string guest, std::string party) {
  // Filled only if an earlier invitation went through, so this one is for a new party, and the
  // player gets no second message about it.
  const bool isAgain = !_guests[guest].empty();
  const auto request = ZAVServer::Post(Begin("send_group_invite")
                                           .Add("receiver_id", guest)
                                           .Add("app_version", ZAVServer::version)
                                           .Add("group_id", party)
                                           .Add("again", isAgain ? 1 : 0));
  co_await request;
  const std::optional<ServerResponse> code = Code(PartyReply(request, "send_group_invite"));
  const bool isPartyGone = code == ServerResponse::NoEntity;  // the news will tell him
  // The entry stays as it is, so InviteGuests takes the guest up again after the pause, with
  // whatever party there is by then.
  if (!IsHeard(code) || isPartyGone) co_return co_await RealSeconds(pauseOfRepeats);
  if (!isAgain && FriendsUINotification::instance) FriendsUINotification::instance->AddInQueueWarninMsg(*code);
  // Other refusals drop the guest. A success is noted only where the entry still exists, because
  // operator[] would create it anew.
  if (code != ServerResponse::Successful) _guests.erase(guest);
  else if (_guests.contains(guest)) _guests[guest] = party;
}

// --- Coming and going ---

/// Until the answer the player is in no party; after a refusal he is where he was.
void ServerPartyController::AcceptPartyInvite(const std::string& senderId, const std::string& groupId) {
  StartRoutine(Accept(senderId, groupId));
}

Routine ServerPartyController::Accept(std::string senderId, std::string groupId) {
  // Names the party he is heading for: while it is set, InviteGuests creates none of his own. It
  // also shows this routine whether another choice has replaced its own.
  ConnectPartyController::localPartyID = groupId;
  const std::string before = std::exchange(ConnectPartyController::partyID, "");
  std::optional<ServerResponse> code;
  while (!IsHeard(code)) {
    const auto request = ZAVServer::Post(Begin("accept_group_invite")
                                             .Add("sender_id", senderId)
                                             .Add("app_version", ZAVServer::version)
                                             .Add("group_id", groupId));
    co_await request;
    code = Code(PartyReply(request, "accept_group_invite"));
    if (!IsHeard(code)) co_await RealSeconds(pauseOfRepeats);
    // Looked at after a heard answer as well, so an overtaken routine shows no message and changes
    // neither id.
    if (ConnectPartyController::localPartyID != groupId) co_return;  // he has thought better of it
  }
  if (FriendsUINotification::instance) FriendsUINotification::instance->AddInQueueAcceptParty(*code);
  const bool isMember = code == ServerResponse::Successful;
  ConnectPartyController::localPartyID = isMember ? groupId : "";
  // After a refusal the old party comes back only if partyID is still empty; one that was set
  // during the wait is kept.
  if (isMember) ConnectPartyController::partyID = groupId;
  else if (ConnectPartyController::partyID.empty()) ConnectPartyController::partyID = before;
  _getPartyInfo.Stop();  // he sees the members at once
  GetPartyInfo();
}

void ServerPartyController::LeaveParty() {
  if (!_leaveParty.IsRunning()) _leaveParty = StartRoutine(Leave());
}

Routine ServerPartyController::Leave() {
  // Both are read before the first wait, since the party may change while the request is repeated.
  const std::string party = ConnectPartyController::partyID;
  const bool hadMates = ConnectPartyController::Instance().InParty();  // else it had only his invitations
  std::optional<ServerResponse> code;
  while (!IsHeard(code)) {
    const auto request = ZAVServer::Post(About(party, "leave_group"));
    co_await request;
    code = Code(PartyReply(request, "leave_group"));
    if (!IsHeard(code)) co_await RealSeconds(pauseOfRepeats);
    // The answer is about the old party only, so nothing below may touch the one he is in now.
    if (ConnectPartyController::partyID != party) co_return;  // he has joined another one
  }
  if (hadMates && FriendsUINotification::instance)
    FriendsUINotification::instance->AddInQueueWarninForLeavePartyMsg(*code);
  // After a refusal he stays in the party here too, and Poll goes on.
  if (code != ServerResponse::Successful) co_return;
  ConnectPartyController::Instance().LeaveParty();
  _getPartyInfo.Stop();
}

void ServerPartyController::OnDestroy() {
  const Ref<ConnectPartyController> party = ConnectPartyController::instance;
  // Only the component that ConnectPartyController still uses takes the player out of his party.
  // The request is sent once, without waiting for the answer or repeating it as Leave does.
  if (party && party->server.Get() == this && !ConnectPartyController::partyID.empty())
    ZAVServer::Post(About(ConnectPartyController::partyID, "leave_group"));
}

// --- Where it is, and who is in it ---

void ServerPartyController::RoomUpdateParty(const std::string& roomId, const std::string& groupId) {
  // Replaces a room not yet told, so the latest one wins. If B comes while A is being sent, the
  // answer for A does not match _untoldRoom, and the loop goes on to send B.
  _untoldRoom = {roomId, groupId};
  if (!roomId.empty()) BelongTo(groupId);  // whether anybody stays away, for whom the match need not wait
  if (!_roomUpdateParty.IsRunning()) _roomUpdateParty = StartRoutine(TellRoom());
}

Routine ServerPartyController::TellRoom() {
  while (_untoldRoom) {
    // A copy, because RoomUpdateParty may replace the value during the request.
    const RoomOfParty told = *_untoldRoom;
    const auto request = ZAVServer::Post(Begin("group_room_update")
                                             .Add("app_version", ZAVServer::version)
                                             .Add("group_id", told.party)
                                             .Add("room_name", told.room));
    co_await request;
    const std::optional<ServerResponse> code = Code(PartyReply(request, "group_room_update"));
    // Also where he no longer leads that party.
    if (IsHeard(code) && _untoldRoom == told) _untoldRoom.reset();
    if (!IsHeard(code)) co_await RealSeconds(pauseOfRepeats);
    // Once he is no longer in that party, its room is not worth another attempt.
    if (_untoldRoom && _untoldRoom->party != ConnectPartyController::partyID) _untoldRoom.reset();
  }
}

void ServerPartyController::GetPartyInfo() {
  if (!_getPartyInfo.IsRunning()) _getPartyInfo = StartRoutine(Poll());
}

void ServerPartyController::BelongTo(const std::string& party) {
  ConnectPartyController::partyID = party;
  // GetPartyInfo starts nothing while Poll runs, so without the stop the new party might wait out
  // the rest of a pause of 15 seconds.
  _getPartyInfo.Stop();
  GetPartyInfo();
}

Routine ServerPartyController::Poll() {
  constexpr double period = 15;
  while (!ConnectPartyController::partyID.empty()) {
    const std::string party = ConnectPartyController::partyID;
    // Kept to notice a change: the pause below ends early when it differs, and the next request
    // carries the new value.
    const bool staysAway = ConnectPartyController::Instance().StaysAway();
    const auto request = ZAVServer::Post(About(party, "get_group_info").Add("away", staysAway ? 1 : 0));
    co_await request;
    // A missing or unreadable reply leaves the members as they were until the next round.
    const std::optional<std::string> reply = PartyReply(request, "get_group_info");
    // An answer about a party that he has left meanwhile would bring it back.
    if (reply && party == ConnectPartyController::partyID)
      if (const auto members = ParsePlayerId(*reply)) ConnectPartyController::Instance().UpdateParty(*members);
    // The period counts from the answer and not from the request: if that took 2 seconds, the next
    // one goes out after 17.
    co_await Until{[=, next = Clock::RealTime() + period] {
      return Clock::RealTime() >= next || ConnectPartyController::Instance().StaysAway() != staysAway;
    }};
  }
}

std::optional<std::vector<std::string>> ServerPartyController::ParsePlayerId(std::string_view reply) {
  const std::optional<Json> party = ReadParty(reply);
  // No value means a reply that cannot be used; an empty list is an answer and goes on to
  // UpdateParty.
  if (!party) return std::nullopt;
  std::vector<std::string> ids = IdsIn(*party, "player_ids");
  if (party->contains("ctime")) ids = InOrder(ids, (*party)["ctime"]);
  // Reading the ids thus also changes the room and who is away, before Poll passes the members on.
  TakeOver(*party);
  return ids;
}

std::vector<PlayerInfo> ServerPartyController::ParsePlayerInfo(std::string_view reply) {
  const std::optional<Json> party = ReadParty(reply);
  std::vector<PlayerInfo> players;
  // Unlike in ParsePlayerId, a useless reply looks the same as one without players. TakeOver is
  // skipped then.
  if (!party) return players;
  if (party->contains("players"))
    for (const Json& entry : (*party)["players"]) {
      const auto id = Member<int64_t>(entry, "id"), rank = Member<int64_t>(entry, "rank");
      // An entry needs both as integers, else it is left out; the texts below may be missing and
      // are then empty.
      if (!id || !rank) continue;
      const auto text = [&](const char* name) { return Member<std::string>(entry, name).value_or(""); };
      PlayerInfo player{.playerId = ToText(*id),
                        .name = text("nick"),
                        .skinId = PlayerInfo::usualSkin,
                        .roomName = text("room"),
                        .netVersion = text("netVersion"),
                        .rank = ToText(*rank)};
      player.SetGameMode(ReadInt(text("status")).value_or(0));
      players.push_back(std::move(player));
    }
  TakeOver(*party);
  return players;
}
