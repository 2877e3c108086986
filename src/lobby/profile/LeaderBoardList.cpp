/*
 * Shows a leader board from stored data at once, and again whenever the server has loaded newer
 * data. StoredLeaders reads and checks the entries and makes sure that the player is among them;
 * Fill turns them into rows. Fill relies on that: the player's row also feeds myPlace, which
 * stands in for it while it is out of view.
 */
#include "lobby/profile/LeaderBoardList.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "engine/text/Text.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/profile/LeaderBoardPanels.h"
#include "lobby/profile/PlayerProfile.h"

DESCRIBE(LeaderBoardList, Component) {
  FIELD(typeGame);
  FIELD(grid).Required();
  FIELD(rowTemplate).Required();
  FIELD(myPlace).Required();
}

namespace {

constexpr int mostLeaders = 100;

// Anything but an integer under that name gives 0, as does an entry that is no object.
int Number(const Json& entry, const char* name) {
  const Json number = entry.is_object() ? entry.value(name, Json()) : Json();
  return number.is_number_integer() ? number.get<int>() : 0;
}

std::optional<LeaderInfo> ReadLeader(const Json& entry, int place) {
  if (!entry.is_object()) return std::nullopt;
  const Json id = entry.value("id", Json()), nick = entry.value("nick", Json()), stars = entry.value("stars", Json());
  if (!id.is_number_integer() || !nick.is_string() || !stars.is_number_integer()) return std::nullopt;
  // The id is stored as a number but compared as text: 42 becomes "42".
  const bool isMe = id.dump() == PlayerProfile::PlayerID();
  return LeaderInfo{place, isMe ? PlayerProfile::PlayerName() : PlayerProfile::ReceivedName(nick.get<std::string>()),
                    stars.get<int>(), id.dump(), isMe};
}

}  // namespace

std::vector<LeaderInfo> LeaderBoardList::StoredLeaders(TypeGame typeGame) {
  // Missing or unreadable text becomes a null Json, which the checks for an object then turn away.
  const auto stored = [](const std::string& key) { return ReadJson(Preferences::Text(key)).value_or(Json()); };
  const Json common = stored("keyLeadersCommon");
  const auto entry = [&](int place) {
    // A mode has one stored text for each place; the common board is a single object with the
    // places "1" to "100" as its keys.
    if (typeGame != TypeGame::none)
      return stored(Join("keyLeaders", LeaderBoardServer::TypeForLeaderboard(typeGame), place));
    return common.is_object() ? common.value(ToText(place), Json()) : Json();
  };

  std::vector<LeaderInfo> leaders;
  for (int place = 1; place <= mostLeaders; ++place) {
    // The first missing, malformed or repeated entry ends the list, so places have no gaps and
    // each player appears once.
    const std::optional<LeaderInfo> leader = ReadLeader(entry(place), place);
    // Places stay stored after a list has become shorter.
    if (!leader || std::ranges::count(leaders, leader->idPlayer, &LeaderInfo::idPlayer) > 0) break;
    leaders.push_back(*leader);
  }
  if (std::ranges::none_of(leaders, &LeaderInfo::me)) {
    const Json mine = typeGame == TypeGame::none ? stored("keyPlayerCommonInfo") : Json();
    // The player comes last, so the place must lie behind all those listed. After 100 leaders a
    // stored 250 stays, while 57 or nothing becomes 101. A mode has no such record here and gives
    // the next place with 0 stars.
    leaders.push_back({std::max(Number(mine, "place"), static_cast<int>(leaders.size()) + 1),
                       PlayerProfile::PlayerName(), Number(mine, "stars"), PlayerProfile::PlayerID(), true});
  }
  return leaders;
}

void LeaderBoardList::OnEnable() {
  // The stored list fills the time until the server answers, and remains if there is no server.
  Fill();
  const Ref<LeaderBoardServer> server = LeaderBoardServer::instance;
  if (!server) return;
  // Added before the requests, so that no answer can be missed.
  server->onLoaded.Add(this, &LeaderBoardList::Fill);
  if (typeGame != TypeGame::none) return server->LoadLeaderBoardTypeGameInfo();
  server->LoadLeaderBoardCommonInfo();
  server->GetPlayerCommonInfo();
}

void LeaderBoardList::OnDisable() {
  if (LeaderBoardServer::instance) LeaderBoardServer::instance->onLoaded.RemoveAll(this);
}

void LeaderBoardList::Fill() {
  for (const Ref<SceneObject>& row : grid->object.Children()) Destroy(row);
  for (const LeaderInfo& leader : StoredLeaders(typeGame)) {
    PlayerInLeaderBoardPanel& row = Copy(*rowTemplate, {.parent = &grid->object});
    row.Init(leader);
    if (!leader.me) continue;
    myPlace->Init(leader);
    // Ties the separate panel to the row just made; the row from the last filling is destroyed
    // above.
    myPlace->PlaceInGrid = row.object;
  }
  // Has to come before the check below, which reads where the player's row now lies.
  grid->LayOut();
  // A row that has never been in view tells nobody so. One that is takes this back before it is drawn.
  myPlace->object.SetActive(myPlace->PlaceInGrid->Position().y < 0);
}
