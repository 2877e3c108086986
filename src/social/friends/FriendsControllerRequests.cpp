// What is asked of the backend, and what its answers change.

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Log.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/text/JsonMember.h"
#include "foundation/runtime/RealSeconds.h"
#include "foundation/storage/ZAVStorage.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsStatistics.h"
#include "social/friends/WrittenByOthers.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/ServerPartyController.h"

namespace {

constexpr StoredValue<bool> isFirstLoadDone{"KEY_FIRST_LOAD_FRIEND"};
constexpr int longestName = 19;
constexpr const char* requestFriend = "request_friend";
constexpr const char* acceptInvite = "accept_friendship_invite";
constexpr const char* rejectInvite = "reject_friendship_invite";
constexpr const char* removeFriend = "reject_friend";

std::string JoinIds(const std::vector<std::string>& ids) {
  std::string joined;
  // The comma goes before each id but the first: "5" and "8" become "5,8", and no ids give an
  // empty text.
  for (const std::string& id : ids) joined += (joined.empty() ? "" : ",") + id;
  return joined;
}

// The player's own id goes in unchecked. Callers wait for a valid one, or test for it, before they
// come here.
HttpForm Begin(std::string_view action) { return HttpForm().Add("action", action).Add("id", ZAVServer::idPlayer); }

/// None where the backend gave no answer, or refused.
std::optional<std::string> Answer(const std::shared_ptr<HttpRequest>& request, std::string_view action) {
  std::optional<std::string> answer = ZAVServer::Result(request);
  if (!answer) Log::Debug("Friends: the backend did not answer ", action);
  return answer;
}

// Text that is no JSON and JSON that is no object both end as none, so callers can look for
// members at once.
std::optional<Json> JsonAnswer(const std::shared_ptr<HttpRequest>& request, std::string_view action) {
  const std::optional<std::string> answer = Answer(request, action);
  std::optional<Json> json = answer ? ReadJson(*answer) : std::nullopt;
  return json && json->is_object() ? json : std::nullopt;
}

// The answer is a bare number, cast to ServerResponse as it comes. None means that no number could
// be read, which callers treat differently from a refusal that has a code.
std::optional<ServerResponse> CodeAnswer(const std::shared_ptr<HttpRequest>& request, std::string_view action) {
  const std::optional<int> code = ReadInt(Answer(request, action).value_or(""));
  return code ? std::optional(static_cast<ServerResponse>(*code)) : std::nullopt;
}

// No answer, no "players" and "players" that is no array all give an empty list. Entries that are
// no objects are dropped, so that callers can read members from the rest.
std::vector<Json> PlayersIn(const std::optional<Json>& answer) {
  std::vector<Json> players;
  if (!answer || !answer->contains("players") || !(*answer)["players"].is_array()) return players;
  std::ranges::copy_if((*answer)["players"], std::back_inserter(players), [](const Json& p) { return p.is_object(); });
  return players;
}

}  // namespace

// --- News ---

Routine FriendsController::RequestFriendAndInviteLists() {
  // This wait has no time limit: the routine stays here until the player has an id, and only then
  // collects what it sends.
  co_await Until{[] { return ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer); }};
  constexpr std::string_view action = "update_friends_info";
  HttpForm form = Begin(action);
  // Messages have no request of their own. AddMessage puts them in the queue, and they travel with
  // whichever request for news comes next.
  if (const std::string messages = MessagesToSend(FriendsIds); !messages.empty())
    form.Add("private_messages", messages);
  // Kept from before the request, because ReadChat has to know from which message on this answer
  // was asked for, even if others have been added meanwhile.
  const int64_t lastMessage = LastMessage();
  if (lastMessage > 0) form.Add("last", lastMessage);
  // A copy, as the player may decline more while the answer is on its way. If 5 is sent and 8 is
  // declined during the wait, only 5 is erased below, and 8 goes out with the next request.
  const std::vector<std::string> declined(_declined.begin(), _declined.end());
  if (!declined.empty()) form.Add("declined", JoinIds(declined));
  // ReadParty compares this with the party after the wait, to notice that the player has joined or
  // left one in between.
  const std::string partyBefore = ConnectPartyController::partyID;
  const auto request = ZAVServer::Post(form.Add("app_version", ZAVServer::version));
  co_await request;
  const std::optional<Json> answer = JsonAnswer(request, action);
  if (!answer) co_return;
  // Reached only with a readable answer; after a failure the ids stay and are sent again. They are
  // erased before the answer is read, so an invitation that is still in it counts again.
  for (const std::string& id : declined) _declined.erase(id);
  ReadParty(*answer, partyBefore);
  ReadAnswer(*answer, lastMessage);
}

// Each list is applied only if it is there as an array: a missing one leaves the former state
// alone, while an empty one clears it. Friends come first, because clearing the old match
// invitations and loading unread messages both go by FriendsIds. OnIdsListsUpdated is raised after
// all of them, so that listeners see the lists, invitations and chat of the same answer.
void FriendsController::ReadAnswer(const Json& answer, int64_t lastMessage) {
  const auto apply = [&](const char* name, const auto& change) {
    if (answer.contains(name) && answer[name].is_array()) change(answer[name]);
  };
  apply("friends", [this](const Json& entries) { UpdateFriendsIds(ParseIdsJson(entries)); });
  apply("invites", [this](const Json& entries) { UpdateInvitesIds(ParseIdsJson(entries)); });
  apply("fight_invites", [this](const Json& ids) { ReadBattleInvites(ids); });
  apply("group_invites", [this](const Json& entries) { ReadPartyInvites(entries); });
  LoadUnreadMessages(FriendsIds);
  if (answer.contains("chat")) ReadChat(answer["chat"], lastMessage);
  OnIdsListsUpdated();
  // The flag is set when the request for all players has ended, even if the backend gave none. If
  // the 25 s limit drops that request, its callback is not called, the flag stays unset, and the
  // next answer tries again.
  if (!isFirstLoadDone) UpdatePlayersDB([] { isFirstLoadDone = true; });
  else AskForUnknownPlayers();
}

/// A game that has started anew does not know its party, nor does one whose invitation was answered by another; who
/// comes back from a long pause is in none any more. What the player has done meanwhile is newer. Where his leader has
/// gone he asks at once: a whole match may wait for him.
void FriendsController::ReadParty(const Json& answer, const std::string& partyBefore) {
  const auto party = Member<int64_t>(answer, "group_id");
  // Without a "group_id" the answer says nothing about parties. If partyID has changed since the
  // request was sent, the answer is older than what the player did, and is ignored.
  if (!party || ConnectPartyController::partyID != partyBefore) return;
  const ConnectPartyController& mine = ConnectPartyController::Instance();
  if (*party == 0 && !partyBefore.empty()) mine.server->LeaveParty();
  // An answer without "group_room" counts as not moved. With party 12 before, an answer of 12 and
  // the same room does nothing; 12 with another room, or 15, leads to BelongTo.
  const bool hasMoved = Member<std::string>(answer, "group_room").value_or(mine.roomName) != mine.roomName;
  if (*party > 0 && (hasMoved || partyBefore != ToText(*party))) mine.server->BelongTo(ToText(*party));
}

std::vector<std::string> FriendsController::ParseIdsJson(const Json& entries) const {
  std::vector<std::string> ids;
  for (const Json& entry : entries) {
    // The id is read as a number and written back, so that it is spelled as ReadPlayer spells the
    // keys of playerDB. Entries without a readable number are skipped.
    const std::optional<int64_t> number = ReadInt64(MemberAsText(entry, "id"));
    if (!number) continue;
    const std::string id = ToText(*number);
    if (ZAVServer::TryParseIdPlayer(id)) ids.push_back(id);
    // Players already known get their new mode with each answer, without a request for their
    // details. For others nothing is created here; AskForUnknownPlayers sees to them.
    if (const auto player = playerDB().find(id); player != playerDB().end())
      player->second.SetGameMode(ReadInt(MemberAsText(entry, "status")).value_or(0));
  }
  return ids;
}

/// Invitations are shown with the name of whoever sends them.
void FriendsController::AskForUnknownPlayers() {
  // An entry without a name is unknown too: ReadBattleInvites may have created it just to hold its
  // mark. Asking contains first keeps the [] from adding an empty entry.
  const auto isUnknown = [](const std::string& id) { return !playerDB().contains(id) || playerDB()[id].name.empty(); };
  std::vector<std::string> unknown;
  for (const auto* ids : {&FriendsIds, &InvitesIds}) std::ranges::copy_if(*ids, std::back_inserter(unknown), isUnknown);
  // Forced, so that names arrive even within the 25 s after an ordinary request. It does not start
  // that pause either.
  if (!unknown.empty()) StartRoutine(RequestsPlayerInfoRoutine(unknown, nullptr, true, true));
}

// --- Who somebody is ---

void FriendsController::RequestPlayerInfo(const std::vector<std::string>& idPlayers, std::function<void()> OnComplete,
                                          bool force) {
  StartRoutine(RequestsPlayerInfoRoutine(idPlayers, std::move(OnComplete), force, false));
}

void FriendsController::UpdatePlayersDB(std::function<void()> OnComplete) {
  std::vector<std::string> ids = FriendsIds;
  ids.insert(ids.end(), InvitesIds.begin(), InvitesIds.end());
  // Not forced, so within the pause this is dropped, and OnComplete with it. With nobody to ask
  // about, OnComplete is called at once, before this function returns.
  if (!ids.empty()) return void(StartRoutine(RequestsPlayerInfoRoutine(ids, std::move(OnComplete), false, true)));
  if (OnComplete) OnComplete();
  FriendsPlayerStorage::GetInstance().Save();
}

Routine FriendsController::RequestsPlayerInfoRoutine(std::vector<std::string> playersIds,
                                                     std::function<void()> OnComplete, bool force, bool saveInStorage) {
  // One step both tests and closes the gate, so a second unforced call is turned away while the
  // first still waits for its answer. A forced call does not touch the gate. Whoever is turned
  // away here gets no OnComplete.
  if (!force && !std::exchange(canRequestInfo, false)) co_return;
  if (ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer)) {
    constexpr std::string_view action = "get_players_info";
    const auto request =
        ZAVServer::Post(Begin(action).Add("ids", JoinIds(playersIds)).Add("app_version", ZAVServer::version));
    co_await request;
    if (const std::optional<Json> answer = JsonAnswer(request, action); answer && answer->contains("players")) {
      // All players are read before the event is raised, so listeners are told once for each
      // answer and not once for each player.
      for (const Json& player : PlayersIn(answer)) ReadPlayer(player);
      OnUpdatePlayerDB();
    }
  }
  // Outside the check of the id, because only the timer opens the gate again: without it, one call
  // before the player has an id would block all later unforced ones. The 25 s begin after the
  // answer, so a reply that takes 2 s puts 27 s between two requests.
  if (!force) StartRoutine(RequestTimer());
  if (OnComplete) OnComplete();
  if (saveInStorage) FriendsPlayerStorage::GetInstance().Save();
}

Routine FriendsController::RequestTimer() {
  co_await Seconds(_updatePlayerDBTime);
  canRequestInfo = true;
}

void FriendsController::ReadPlayer(const Json& entry) {
  const auto number = Member<int64_t>(entry, "id");
  if (!number || *number <= 0) return;
  const auto text = [&](const char* name) { return Member<std::string>(entry, name).value_or(""); };
  const std::string id = ToText(*number);
  // The entry is built anew and replaces the old one, so a text the backend leaves out becomes
  // empty. The match invitation is not part of this answer and is carried over from the old entry;
  // without that, each refresh would wipe it.
  PlayerInfo player{.playerId = id,
                    .name = WrittenByOthers(text("nick"), longestName),
                    .skinId = PlayerInfo::SkinIdOf(text("skin")),
                    .roomName = text("room"),
                    .netVersion = text("netVersion"),
                    .isNew = std::ranges::count(_newFriendsIds, id) > 0,
                    .inviteToBattle = playerDB()[id].inviteToBattle,
                    .userId = text("netUserId"),
                    .groupId = text("group_id"),
                    .rank = ToText(Member<int64_t>(entry, "rank").value_or(0))};
  player.SetGameMode(ReadInt(text("status")).value_or(0));
  playerDB()[id] = std::move(player);
}

void FriendsController::FindPlayer(const std::string& request,
                                   std::function<void(const std::vector<PlayerInfo>&)> OnComplete) {
  // While one search runs, another is dropped together with its callback, so results of two
  // searches cannot arrive in the wrong order.
  if (!findPlayer.IsRunning()) findPlayer = StartRoutine(Search(request, std::move(OnComplete)));
}

// Taken by value, like the arguments of the other routines here: the routine goes on after its
// caller has returned, when a reference to the caller's text might be dangling.
Routine FriendsController::Search(std::string name, std::function<void(const std::vector<PlayerInfo>&)> OnComplete) {
  std::vector<PlayerInfo> found;
  if (ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer)) {
    constexpr std::string_view action = "get_players_by_name";
    const auto request = ZAVServer::Post(Begin(action).Add("name", name).Add("app_version", ZAVServer::version));
    co_await request;
    for (const Json& entry : PlayersIn(JsonAnswer(request, action))) {
      // A missing id becomes 0 and is left to the check at the end of the loop. Players found stay
      // out of playerDB, and go only to the callback.
      PlayerInfo player{.playerId = ToText(Member<int64_t>(entry, "id").value_or(0)),
                        .name = WrittenByOthers(Member<std::string>(entry, "name").value_or(""), longestName),
                        .skinId = PlayerInfo::SkinIdOf(Member<std::string>(entry, "skin").value_or("")),
                        .groupId = MemberAsText(entry, "group_id"),
                        .rank = MemberAsText(entry, "rank")};
      player.SetGameMode(ReadInt(MemberAsText(entry, "status")).value_or(0));
      if (ZAVServer::TryParseIdPlayer(player.playerId)) found.push_back(std::move(player));
    }
  }
  // Also called with an empty list when the player has no id yet or the backend did not answer, so
  // the caller cannot tell these from a search without a match.
  if (OnComplete) OnComplete(found);
}

// --- Making and ending friendships ---

void FriendsController::InviteFriend(const std::string& idPlayer, OnAnswer OnComplete) {
  StartRoutine(FriendManagementTemplate(idPlayer, requestFriend, std::move(OnComplete)));
}
void FriendsController::AcceptInvite(const std::string& idPlayer, OnAnswer OnComplete) {
  StartRoutine(FriendManagementTemplate(idPlayer, acceptInvite, std::move(OnComplete)));
}
void FriendsController::RejectInvite(const std::string& idPlayer, OnAnswer OnComplete) {
  StartRoutine(FriendManagementTemplate(idPlayer, rejectInvite, std::move(OnComplete)));
}
void FriendsController::RemoveFriend(const std::string& idPlayer, OnAnswer OnComplete) {
  StartRoutine(FriendManagementTemplate(idPlayer, removeFriend, std::move(OnComplete)));
}

Routine FriendsController::FriendManagementTemplate(std::string idPlayer, std::string action, OnAnswer OnComplete) {
  // WrongFormat remains if either id is invalid, and then nothing is sent. ServerFail stands for a
  // request that brought no number. OnComplete hears of each outcome, but the lists change only on
  // Successful.
  auto result = ServerResponse::WrongFormat;
  if (ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer) && ZAVServer::TryParseIdPlayer(idPlayer)) {
    const auto request =
        ZAVServer::Post(Begin(action).Add("playerId", idPlayer).Add("app_version", ZAVServer::version));
    co_await request;
    result = CodeAnswer(request, action).value_or(ServerResponse::ServerFail);
  }
  if (result == ServerResponse::Successful) ChangeLists(idPlayer, action);
  if (OnComplete) OnComplete(result);
}

void FriendsController::ChangeLists(const std::string& idPlayer, const std::string& action) {
  // The lists are changed here at once, and need not wait for the next regular answer to show what
  // the player did.
  if (action == acceptInvite || action == rejectInvite) std::erase(InvitesIds, idPlayer);
  if (action == removeFriend) std::erase(FriendsIds, idPlayer);
  // News that arrived during the request may already have brought the new friend, and he must not
  // be listed twice.
  if (action == acceptInvite && !IsFriend(idPlayer)) FriendsIds.push_back(idPlayer);

  FriendsStatistics& statistics = FriendsStatistics::Mine();
  // Each comparison adds 1 or 0, so exactly the counter of this action grows: accepting an
  // invitation raises friendsAdded and leaves the other three.
  statistics.friendsRequested += action == requestFriend;
  statistics.friendsAdded += action == acceptInvite;
  statistics.friendsRejected += action == rejectInvite;
  statistics.friendsDeleted += action == removeFriend;
}

// --- Messages and invitations ---

bool FriendsController::AddMessage(const std::string& idPlayer, const std::string& text, int64_t messageId) {
  // A message that the queue refuses is neither counted nor sent. One that it takes is counted
  // now, before the backend has it, and the request for news below carries it off.
  if (!Queue(idPlayer, text, messageId)) return false;
  ++FriendsStatistics::Mine().messagesSent;
  StartRoutine(RequestFriendAndInviteLists());
  return true;
}

void FriendsController::InviteFriendToBattle(const std::vector<std::string>& idPlayers, OnAnswer OnComplete) {
  StartRoutine(SendBattleInvites(JoinIds(idPlayers), std::move(OnComplete)));
}

Routine FriendsController::SendBattleInvites(std::string ids, OnAnswer OnComplete) {
  co_await Until{[] { return ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer); }};
  constexpr std::string_view action = "send_fight_invite";
  constexpr double pause = 3;
  std::optional<ServerResponse> result;
  // Only a missing number leads to another try, after 3 s, and there is no limit to the tries. A
  // refusal that has a code ends the loop like a success does, and is handed to OnComplete.
  while (!result) {  // his link may be broken
    const auto request = ZAVServer::Post(Begin(action).Add("ids", ids).Add("app_version", ZAVServer::version));
    co_await request;
    result = CodeAnswer(request, action);
    if (!result) co_await RealSeconds(pause);
  }
  // Counts calls and not friends: three ids sent together add 1.
  if (result == ServerResponse::Successful) ++FriendsStatistics::Mine().matchInvites;
  if (OnComplete) OnComplete(*result);
}
