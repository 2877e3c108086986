/*
 * Keeps friendships, requests and invitations into matches in the database, and tells players
 * about each other. A friendship is two rows, one for each direction, written and deleted
 * together. A request ends by Accept, by Refuse, or by a request the other way, which counts as
 * consent. Whatever is told about others goes through Records, which decides by friendship and
 * party how much the asking player learns; Whereabouts, Infos and FindByName only reshape its
 * result. Old invitations and refusals are cleared when the tables are next used, not by a timer.
 */
#include "services/backend/Friends.h"

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"
#include "engine/text/Split.h"
#include "services/Budgets.h"
#include "social/friends/ServerResponse.h"

namespace {

// The same 19 to which Records cuts a name, so that names are searched as far as they are shown.
constexpr int longestName = 19;
constexpr int64_t secondsOnline = 45;            // a game says every 15 s where it is
constexpr int64_t secondsUntilInMatch = 45;      // after an invitation into it, a game has said where it is
constexpr int64_t secondsOfRefusal = 24 * 3600;  // then he may ask again

// For aggregate queries, which give one row even over nothing: json_group_array then says [], so
// the row is there to be read.
Json ListIn(const std::optional<std::vector<std::string>>& row) { return ReadJson(row.value().at(0)).value(); }

/// A record on each line. One that cannot be read is left out, and takes no other with it.
Json RecordsIn(const std::optional<std::vector<std::string>>& row) {
  // The line break can part the records because json_object escapes those within a name. Over no
  // players group_concat gives NULL, which arrives as an empty text.
  Json records = Json::array();
  for (const std::string& line : Split(row.value().at(0), '\n'))
    if (std::optional<Json> record = ReadJson(line)) records.push_back(*std::move(record));
  return records;
}

/// Each once, and no more than a player can know.
std::set<int64_t> IdsIn(const std::string& text) {
  constexpr std::size_t most = budgets::friendsOfPlayer + budgets::requestsToPlayer;
  std::set<int64_t> ids;
  for (const std::string& id : Split(text, ','))
    if (ids.size() < most) ids.insert(ReadInt64(id).value_or(0));
  return ids;
}

}  // namespace

Friends::Friends(Database& database, DailyLimits& limits) : _database(database), _limits(limits) {
  _database.Run(R"(CREATE TABLE IF NOT EXISTS friends (
      player INTEGER NOT NULL REFERENCES players, friend INTEGER NOT NULL REFERENCES players,
      PRIMARY KEY (player, friend)) WITHOUT ROWID)");
  // A refused request stays as a row with is_refused set and the time of the refusal; Request
  // reads from it how long the sender must wait.
  _database.Run(R"(CREATE TABLE IF NOT EXISTS friend_requests (
      receiver INTEGER NOT NULL REFERENCES players, sender INTEGER NOT NULL REFERENCES players, time INTEGER NOT NULL,
      is_refused INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (receiver, sender)))");
  // Has a rowid, unlike friends and battle_invites, because Remove tells by it which entries are
  // the oldest.
  _database.Run(R"(CREATE TABLE IF NOT EXISTS removed_friends (
      player INTEGER NOT NULL REFERENCES players, removed INTEGER NOT NULL REFERENCES players,
      PRIMARY KEY (player, removed)))");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS battle_invites (
      receiver INTEGER NOT NULL REFERENCES players, sender INTEGER NOT NULL REFERENCES players, time INTEGER NOT NULL,
      PRIMARY KEY (receiver, sender)) WITHOUT ROWID)");
  // Letters beyond English ones have no case in the database, so names are kept in small letters too.
  _database.Run("CREATE TABLE IF NOT EXISTS names (player INTEGER PRIMARY KEY REFERENCES players, name TEXT NOT NULL)");
  // Serves the range of names that FindByName asks for.
  _database.Run("CREATE INDEX IF NOT EXISTS players_by_name ON names (name)");
}

// --- Friendship ---

bool Friends::Are(int64_t player, int64_t other) {
  // One direction is enough, since Befriend and Remove treat both alike.
  return _database.Row("SELECT 1 FROM friends WHERE player = ?1 AND friend = ?2", {player, other}).has_value();
}

int Friends::Count(int64_t player) {
  return ReadInt(_database.Row("SELECT count(*) FROM friends WHERE player = ?1", {player})->at(0)).value();
}

// Checks neither limits nor consent; Accept does so before. Requests and remembered removals are
// cleared in both directions, so that none outlives the new friendship.
void Friends::Befriend(int64_t player, int64_t other) {
  for (const auto& [one, two] : {std::pair(player, other), std::pair(other, player)}) {
    _database.Run("INSERT OR IGNORE INTO friends VALUES (?1, ?2)", {one, two});
    _database.Run("DELETE FROM friend_requests WHERE receiver = ?1 AND sender = ?2", {one, two});
    _database.Run("DELETE FROM removed_friends WHERE player = ?1 AND removed = ?2", {one, two});
  }
}

ServerResponse Friends::Request(int64_t player, int64_t other) {
  if (player == other) return ServerResponse::SameId;
  if (!_database.Row("SELECT 1 FROM players WHERE id = ?1", {other})) return ServerResponse::NoPlayer;
  if (Are(player, other)) return ServerResponse::EntityExists;
  // Whoever asks takes back his own earlier removal of the other, who may then ask him as well.
  _database.Run("DELETE FROM removed_friends WHERE player = ?1 AND removed = ?2", {player, other});
  if (_database.Row("SELECT 1 FROM friend_requests WHERE receiver = ?1 AND sender = ?2 AND NOT is_refused",
                    {player, other}))
    return Accept(player, other);  // both want it

  const int64_t now = Clock::DeviceTime();
  // Held off are those whom the other has removed, whose request still waits, or who were refused
  // less than a day ago. After a refusal at second 1000 he may ask again from 87400 on, as 1000 >
  // 87400 - 86400 no longer holds. The answer is the same in all three cases.
  if (_database.Row(R"(SELECT 1 FROM removed_friends WHERE player = ?1 AND removed = ?2 UNION ALL
                       SELECT 1 FROM friend_requests WHERE receiver = ?1 AND sender = ?2 AND (NOT is_refused OR time > ?3))",
                    {other, player, now - secondsOfRefusal}))
    return ServerResponse::EntityExists;
  // The count comes first, so that a player with a full list uses up none of his requests for the
  // day.
  if (Count(player) >= budgets::friendsOfPlayer ||
      !_limits.Take(player, "friend requests", budgets::friendRequestsOfDay))
    return ServerResponse::WrongFormat;
  // Replaces a refusal that has run out, which has the same key, by a waiting request.
  _database.Run("INSERT OR REPLACE INTO friend_requests VALUES (?1, ?2, ?3, 0)", {other, player, now});
  // Who has been here longer counts more: whoever makes players up crowds nobody out.
  _database.Run(R"(DELETE FROM friend_requests WHERE receiver = ?1 AND NOT is_refused AND sender NOT IN (
                     SELECT sender FROM friend_requests WHERE receiver = ?1 AND NOT is_refused ORDER BY sender LIMIT ?2))",
                {other, int64_t{budgets::requestsToPlayer}});
  // The exact opposite of the time condition above, so no refusal that still holds somebody off is
  // deleted.
  _database.Run("DELETE FROM friend_requests WHERE receiver = ?1 AND is_refused AND time <= ?2",
                {other, now - secondsOfRefusal});
  return ServerResponse::Successful;
}

ServerResponse Friends::Accept(int64_t player, int64_t other) {
  if (Are(player, other)) return ServerResponse::EntityExists;
  if (!_database.Row("SELECT 1 FROM friend_requests WHERE receiver = ?1 AND sender = ?2 AND NOT is_refused",
                     {player, other}))
    return ServerResponse::NoEntity;
  // The list of either may be full. The request stays in place and can be accepted once both have
  // room.
  if (std::max(Count(player), Count(other)) >= budgets::friendsOfPlayer) return ServerResponse::WrongFormat;
  Befriend(player, other);
  return ServerResponse::Successful;
}

ServerResponse Friends::Refuse(int64_t player, int64_t other) {
  // The time becomes that of the refusal, from which the day of waiting runs. A second refusal
  // finds no waiting row, so it neither prolongs the wait nor succeeds.
  const int refused = _database.Run(
      "UPDATE friend_requests SET is_refused = 1, time = ?3 WHERE receiver = ?1 AND sender = ?2 AND NOT is_refused",
      {player, other, Clock::DeviceTime()});
  return refused > 0 ? ServerResponse::Successful : ServerResponse::NoEntity;
}

ServerResponse Friends::Remove(int64_t player, int64_t other) {
  if (!Are(player, other)) return ServerResponse::NoEntity;
  // Invitations go with the friendship, whichever of the two sent them.
  for (const auto& [one, two] : {std::pair(player, other), std::pair(other, player)}) {
    _database.Run("DELETE FROM friends WHERE player = ?1 AND friend = ?2", {one, two});
    _database.Run("DELETE FROM battle_invites WHERE receiver = ?1 AND sender = ?2", {one, two});
    _database.Run("DELETE FROM party_invites WHERE receiver = ?1 AND sender = ?2", {one, two});
  }
  // Remembered only for the one who removed: he may ask again at once, the other not until then.
  // REPLACE gives the entry a new, highest rowid and so makes it the latest.
  _database.Run("INSERT OR REPLACE INTO removed_friends VALUES (?1, ?2)", {player, other});
  // Keeps the latest removals up to the limit; those who drop out of it may ask this player again.
  _database.Run(R"(DELETE FROM removed_friends WHERE player = ?1 AND rowid NOT IN (
                     SELECT rowid FROM removed_friends WHERE player = ?1 ORDER BY rowid DESC LIMIT ?2))",
                {player, int64_t{budgets::friendsOfPlayer}});
  return ServerResponse::Successful;
}

Json Friends::Of(int64_t player) {
  return Whereabouts(player,
                     ListIn(_database.Row("SELECT json_group_array(friend) FROM friends WHERE player = ?1", {player})));
}

Json Friends::RequestsTo(int64_t player) {
  return Whereabouts(
      player,
      ListIn(_database.Row(
          "SELECT json_group_array(sender) FROM friend_requests WHERE receiver = ?1 AND NOT is_refused", {player})));
}

// --- Invitations into a match ---

ServerResponse Friends::InviteToBattle(int64_t player, const std::string& ids) {
  auto result = ServerResponse::NoPlayer;
  for (const std::string& id : Split(ids, ',')) {
    const int64_t other = ReadInt64(id).value_or(0);
    // Passed over before the limit is touched, so ids of strangers cost nothing. If there is no
    // friend among them, the answer stays NoPlayer.
    if (!Are(player, other)) continue;
    // Each friend invited counts as one. When the day's number runs out within the list, the
    // invitations before that remain.
    if (!_limits.Take(player, "invitations", budgets::invitationsOfDay)) return ServerResponse::WrongFormat;
    // Inviting again renews the time, and with it the delay in BattleInvitesTo.
    _database.Run("INSERT OR REPLACE INTO battle_invites VALUES (?1, ?2, ?3)", {other, player, Clock::DeviceTime()});
    result = ServerResponse::Successful;
  }
  return result;
}

void Friends::DeclineInvitations(int64_t player, const std::string& senders) {
  if (senders.empty()) return;
  // As a JSON array the whole list fits into one bound value, which json_each takes apart again.
  const std::string ids = WriteJson(IdsIn(senders));
  for (const char* statement :
       {"DELETE FROM battle_invites WHERE receiver = ?1 AND sender IN (SELECT value FROM json_each(?2))",
        "DELETE FROM party_invites WHERE receiver = ?1 AND sender IN (SELECT value FROM json_each(?2))"})
    _database.Run(statement, {player, ids});
}

/// Whoever has come needs no invitation any more.
Json Friends::BattleInvitesTo(int64_t player) {
  const int64_t now = Clock::DeviceTime();
  // An invitation goes when both are in the same room, or when it is at least 45 s old and its
  // sender has no room or was not seen for 45 s. One sent at second 100 by somebody without a room
  // is thus listed until 144 and gone at 145, which leaves him time to report his room.
  _database.Run(R"(DELETE FROM battle_invites WHERE receiver = ?1 AND EXISTS (
                     SELECT 1 FROM players AS host, players AS me WHERE host.id = sender AND me.id = ?1 AND
                       ((host.room = me.room AND me.room <> '') OR (time <= ?2 AND (host.room = '' OR host.seen <= ?3)))))",
                {player, now - secondsUntilInMatch, now - secondsOnline});
  return ListIn(_database.Row("SELECT json_group_array(sender) FROM battle_invites WHERE receiver = ?1", {player}));
}

// --- Who others are, and where they play ---

/// Who is alone is in no party.
Json Friends::Records(int64_t player, const Json& ids) {
  // Friends and members of the same party are near: only for them are room and netUserId filled
  // in, and the room only while the player is online. The status is 0 for whoever is offline,
  // otherwise the game mode held within 1 to 14, so that "20" gives 14 and an empty one 1, never
  // the 0 of offline. The CROSS JOIN makes SQLite begin with the wanted ids and look up each
  // player by key; ids without a player give no record.
  return RecordsIn(_database.Row(
      R"(SELECT group_concat(json_object('id', id, 'name', substr(name, 1, 19), 'rank', CAST(rank AS INTEGER),
           'skin', substr(skin, 1, 50), 'status', iif(is_online, max(1, min(14, CAST(game_mode AS INTEGER))), 0),
           'room', iif(is_online AND is_near, substr(room, 1, 200), ''), 'netVersion', substr(net_version, 1, 50),
           'netUserId', iif(is_near, substr(net_user, 1, 50), ''),
           'group_id', coalesce((SELECT CAST(party AS TEXT) FROM party_members AS me WHERE player = id AND EXISTS (
             SELECT 1 FROM party_members AS mate WHERE mate.party = me.party AND mate.player <> id)), '')), char(10))
         FROM (SELECT players.*, seen > ?2 AS is_online,
                 players.id IN (SELECT friend FROM friends WHERE player = ?3 UNION ALL
                                SELECT mate.player FROM party_members AS me JOIN party_members AS mate USING (party)
                                WHERE me.player = ?3) AS is_near
               FROM json_each(?1) AS wanted CROSS JOIN players ON players.id = wanted.value))",
      {WriteJson(ids), Clock::DeviceTime() - secondsOnline, player}));
}

Json Friends::Whereabouts(int64_t player, const Json& ids) {
  Json entries = Json::array();
  for (const Json& record : Records(player, ids))
    entries.push_back({{"id", record["id"]}, {"status", record["status"]}});
  return entries;
}

Json Friends::Infos(int64_t player, const std::string& ids) {
  Json infos = Json::array();
  for (Json& record : Records(player, IdsIn(ids))) {
    record["nick"] = record["name"];
    // Here the status is a text, while Whereabouts and FindByName give it as a number.
    record["status"] = ToText(record["status"].get<int>());
    record.erase("name");
    infos.push_back(std::move(record));
  }
  return {{"players", std::move(infos)}};
}

/// Of very many with one name only the first are looked at.
Json Friends::FindByName(int64_t player, const std::string& beginning) {
  // The first 300 names in order are looked at; of these, 30 are kept, and among equal names those
  // seen last come first.
  constexpr int most = 30, mostLookedAt = 300;
  // Brought into the same form as in KnowName, or nothing would match. The query then takes the
  // range from this text up to the same text with the highest code point behind it: "ann" finds
  // "ann" and "anna", but not "bob". Unlike with LIKE, a % in it is an ordinary letter.
  const std::string wanted = LowerCase(Trim(beginning));
  Json found = Json::array();
  if (!wanted.empty())
    found = ListIn(_database.Row(
        R"(SELECT json_group_array(player) FROM (
             SELECT player FROM (SELECT * FROM names WHERE name >= ?1 AND name < ?2 AND player <> ?3 ORDER BY name LIMIT ?5) AS named
             JOIN players ON id = player ORDER BY named.name, seen DESC LIMIT ?4))",
        {wanted, wanted + "\U0010FFFF", player, int64_t{most}, int64_t{mostLookedAt}}));
  // A number may be a name as well as an id, so that player is added to those found by name.
  if (const auto id = ReadInt64(wanted); id && *id != player) found.push_back(*id);
  Json players = Json::array();
  for (const Json& record : Records(player, found)) {
    Json& entry = players.emplace_back();
    // Room and netUserId are left out, even where Records filled them in for a friend.
    for (const char* member : {"id", "name", "rank", "skin", "status", "group_id"}) entry[member] = record[member];
  }
  return {{"players", std::move(players)}};
}

void Friends::KnowName(int64_t player, const std::string& name) {
  // An empty name leaves the earlier one to be found. Otherwise the player's single row is
  // replaced, so he is no longer found by his old name.
  if (!name.empty())
    _database.Run("INSERT OR REPLACE INTO names VALUES (?1, ?2)", {player, LowerCase(Cut(Trim(name), 0, longestName))});
}
