/*
 * Sends star counts to the backend and keeps its replies as text in Preferences. The four public
 * requests differ only in action, friends list, storing function and time key, and they share one
 * routine, Load. It waits for the server's clock and the player's id, posts the form, hands the
 * reply to the storing function and raises onLoaded last, so listeners find the new values in
 * place. Reported stars go another way: Report adds them to LeaderBoardStarsStorage, which is
 * emptied when the player's own figures arrive.
 */
#include "backend/leaderboards/LeaderBoardServer.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "backend/config/JSONManager.h"
#include "backend/leaderboards/LeaderBoardStarsStorage.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/store/Preferences.h"
#include "social/friends/FriendsController.h"

DESCRIBE(LeaderBoardServer, Component) {
  OPERATION(GetPlayerInfo);
  OPERATION(GetPlayerCommonInfo);
  OPERATION(LoadLeaderBoardCommonInfo);
  OPERATION(LoadLeaderBoardTypeGameInfo);
}

thread_local Ref<LeaderBoardServer> LeaderBoardServer::instance;

namespace {

constexpr int refreshTime = 7200;

/// None without a friends service: the backend then answers about all players.
std::string IdsOfPlayerAndFriends() {
  if (!FriendsController::instance) return "";
  // The player's own id comes first, so player 7 with friends 12 and 15 gives "7,12,15". Load
  // calls this after WaitForId, when the id is there.
  std::string ids = ZAVServer::idPlayer;
  for (const std::string& id : FriendsController::instance->FriendsIds) ids += "," + id;
  return ids;
}

bool KeepPlayer(const std::string& reply) {
  Preferences::SetText("keyPlayerInfo", reply);
  // The local counts hold stars reported since the last reply. They go back to zero with each new
  // one, or the same stars could be counted twice.
  LeaderBoardStarsStorage::Reset();
  return true;
}

bool KeepRank(const std::string& reply) {
  Preferences::SetText("keyPlayerCommonInfo", reply);
  LeaderBoardStarsStorage::Reset();
  return true;
}

bool KeepLeaders(const std::string& reply) {
  Preferences::SetText("keyLeadersCommon", reply);
  return true;
}

/// By game type and place.
bool KeepLeadersOfTypes(const std::string& reply) {
  // The reply is nested, so it is parsed twice: {"1":{"2":{...}}} first gives type "1" with the
  // text {"2":{...}}, and that gives place "2" with the player's text.
  const auto types = LeaderBoardServer::CustomParse(reply);
  if (!types) return false;
  for (const auto& [type, text] : *types) {
    const auto places = LeaderBoardServer::CustomParse(text);
    if (!places) return false;
    for (const auto& [place, player] : *places) Preferences::SetText(Join("keyLeaders", type, place), player);
  }
  return true;
}

}  // namespace

// --- Requests ---

void LeaderBoardServer::GetPlayerInfo() {
  StartRoutine(Load("get_my_stars", Friends::Without, &KeepPlayer, "keyTimeLastLoadMy"));
}
void LeaderBoardServer::GetPlayerCommonInfo() {
  StartRoutine(Load("get_my_rank", Friends::With, &KeepRank, "keyTimeLastLoadMyCommon"));
}
void LeaderBoardServer::LoadLeaderBoardCommonInfo() {
  StartRoutine(Load("get_top_leaderboards_stars", Friends::With, &KeepLeaders, "keyTimeLastLoadLeadersCommon"));
}
void LeaderBoardServer::LoadLeaderBoardTypeGameInfo() {
  StartRoutine(Load("get_leaderboards_stars", Friends::With, &KeepLeadersOfTypes, "keyTimeLastLoadLeaders"));
}

Routine LeaderBoardServer::Report(int stars, TypeGame game) {
  co_await ZAVServer::WaitForId();
  const auto request = ZAVServer::Post(HttpForm()
                                           .Add("action", "update_player_stars")
                                           .Add("app_version", ZAVServer::version)
                                           .Add("id", ZAVServer::idPlayer)
                                           .Add("rank", 0)
                                           .Add("stars", stars)
                                           .Add("game", TypeForLeaderboard(game)));
  co_await request;
  // Counted here only once the backend has accepted them; a failed report leaves the local sum as
  // it was.
  if (ZAVServer::Result(request)) LeaderBoardStarsStorage::AddStars(game, stars);
}

Routine LeaderBoardServer::Load(std::string action, Friends friends, Keep keep, std::string timeKey) {
  // Three checks with half a second between them, so a request gives up after about one second
  // without the clock.
  for (int checksLeft = 3; !JSONManager::Instance().ServerTimeLoad(); co_await Seconds(0.5))
    if (--checksLeft == 0) co_return;
  co_await ZAVServer::WaitForId();

  HttpForm form;
  form.Add("action", action).Add("app_version", ZAVServer::version).Add("id", ZAVServer::idPlayer).Add("rank", 0);
  if (friends == Friends::With) form.Add("friends", IdsOfPlayerAndFriends());
  const auto request = ZAVServer::Post(form);
  co_await request;
  const std::optional<std::string> reply = ZAVServer::Result(request);
  // A storing function that returns false ends the routine here: the time key keeps its former
  // value and onLoaded stays silent.
  if (!reply || !keep(*reply)) co_return;
  // The key holds the time when the answer grows old, not when it came: an answer at 1000 stores
  // 8200.
  Preferences::SetInt(timeKey, JSONManager::Instance().GetServerTime() + refreshTime);
  onLoaded();
}

// --- The backend's forms ---

int LeaderBoardServer::TypeForLeaderboard(TypeGame game) {
  // The numbers have a gap at 10, so they cannot be derived from the order of the cases. A type
  // without a case is sent as 0.
  switch (game) {
    case TypeGame::TDM:
      return 1;
    case TypeGame::normal:
      return 2;
    case TypeGame::race:
      return 3;
    case TypeGame::tanks:
      return 4;
    case TypeGame::Zombie:
      return 5;
    case TypeGame::CopsAndRobbers:
      return 6;
    case TypeGame::Offline:
      return 7;
    case TypeGame::SkyBlock:
      return 8;
    case TypeGame::Boostball:
      return 9;
    case TypeGame::Critterra:
      return 11;
    case TypeGame::WalkingRobots:
      return 12;
    case TypeGame::MechdropV2:
      return 13;
    case TypeGame::Brawlfields:
      return 14;
    default:
      return 0;
  }
}

// Walks the text once, counting brackets outside quotes. In {"1":{"a":2}} the first bracket makes
// depth 1, where the quoted 1 is added to the name. The second makes depth 2 and starts the value,
// which grows until its closing bracket brings depth back to 1 and stores "1" with {"a":2}. Deeper
// objects stay inside the value as text. A text without brackets gives an empty list, not none.
std::optional<LeaderBoardServer::Members> LeaderBoardServer::CustomParse(std::string_view text) {
  Members members;
  std::string name, value;
  int depth = 0;
  bool isQuoted = false;
  for (const char c : Trim(text)) {
    if (depth >= 2) value += c;
    // True for an opening quote and for each character inside the quotes, but not for the closing
    // quote, which falls through and ends the quoted part. Brackets inside quotes therefore never
    // change the depth.
    if (depth >= 1 && (c == '"') != isQuoted) {  // a quote begins, or goes on
      if (depth == 1 && isQuoted) name += c;
      isQuoted = true;
      continue;
    }
    isQuoted = false;
    if (c == '{' || c == '[') {
      if (++depth == 2) value = c;
    } else if (c == '}' || c == ']') {
      if (--depth != 1) continue;
      if (std::ranges::find(members, name, &Members::value_type::first) != members.end()) return std::nullopt;
      members.emplace_back(std::exchange(name, ""), std::exchange(value, ""));
    }
  }
  return members;
}
