/*
 * Answers the signed requests of games from one database. Act checks the signature, reads the form
 * and runs Carry under the mutex; Carry answers the time and the leaderboards without a proof, and
 * hands the rest on to CarryForPlayer and CarryForFriends once the secret fits the id. Act then
 * charges what the database has grown by to the address and the player. The counts of an address
 * live in memory until BeginDay clears them. WriteBack and Find take the mutex themselves, while
 * the handlers count on Act to hold it.
 */
#include "services/backend/Backend.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/HttpForm.h"
#include "engine/text/Split.h"
#include "social/friends/ServerResponse.h"

namespace {

constexpr std::size_t longestList = 16 * budgets::KB;  // the ids of all friends come in one
constexpr int longestText = 200;
constexpr std::array lists{"ids", "friends", "private_messages", "declined", "receipt"};
constexpr int64_t mostCents = 1'000'000;
constexpr int mostStars = 100;  // of one match, which hardly anybody gets
constexpr std::size_t shortestSecret = 32;
constexpr int numbersRemembered = 32;  // requests may overtake each other
constexpr int lastGame = 14;           // the highest number of a game type
constexpr int allGames = -1;           // with the sum of a player's stars

const Backend::Answer done{200, "0"};
/// The game takes any number for the id of a new player, so no refusal is one.
const Backend::Answer refused{200, "fail"};
const Backend::Answer stranger{401, "fail"};

/// None leaves what is stored.
Database::Value TextOrNone(const FormFields& fields, std::string_view name) {
  // A field that was not sent becomes NULL, which coalesce in UpdatePlayer passes over. One that
  // was sent empty stays an empty text: it clears the rank, say, but not the name, where nullif
  // turns it into NULL as well.
  const auto found = fields.find(name);
  return found == fields.end() ? Database::Value() : found->second;
}

}  // namespace

Backend::Backend(const std::filesystem::path& store, std::string key, std::string receiptKey)
    : _database(store), _receipts(_database, std::move(receiptKey)), _key(std::move(key)) {
  // These statements leave what exists as it is, so they run alike on a new store and an old one.
  // AUTOINCREMENT keeps SQLite from giving the id of a deleted player to a later one.
  _database.Run(R"(CREATE TABLE IF NOT EXISTS players (
      id INTEGER PRIMARY KEY AUTOINCREMENT, created INTEGER NOT NULL, name TEXT NOT NULL, device TEXT NOT NULL,
      version TEXT NOT NULL, paying TEXT NOT NULL DEFAULT '', skin TEXT NOT NULL DEFAULT '',
      rank TEXT NOT NULL DEFAULT '', net_version TEXT NOT NULL DEFAULT '', seen INTEGER NOT NULL DEFAULT 0,
      room TEXT NOT NULL DEFAULT '', game_mode TEXT NOT NULL DEFAULT '', map TEXT NOT NULL DEFAULT '',
      net_user TEXT NOT NULL DEFAULT '', party TEXT NOT NULL DEFAULT ''))");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS purchases (
      player INTEGER NOT NULL REFERENCES players, time INTEGER NOT NULL, cents INTEGER NOT NULL, order_id TEXT NOT NULL))");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS stars (
      player INTEGER NOT NULL REFERENCES players, game INTEGER NOT NULL, stars INTEGER NOT NULL,
      PRIMARY KEY (player, game)))");
  _database.Run("CREATE INDEX IF NOT EXISTS leaders ON stars (game, stars DESC, player)");
  // Adds the sum for those who have none: 3 stars in game 0 and 4 in game 2 give a row with 7.
  // Whoever has that row keeps it, as the primary key makes the insert skip him.
  _database.Run("INSERT OR IGNORE INTO stars SELECT player, ?1, sum(stars) FROM stars WHERE game <> ?1 GROUP BY player",
                {allGames});
  _database.Run(
      "CREATE TABLE IF NOT EXISTS secrets (player INTEGER PRIMARY KEY REFERENCES players, hash TEXT NOT NULL UNIQUE)");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS numbers (
      player INTEGER NOT NULL REFERENCES players, number INTEGER NOT NULL, PRIMARY KEY (player, number)))");
  // A purchase that is reported again with its order id hits this index, and AddPurchase skips it.
  // Those without an order id are left out of it, so each of them counts.
  _database.Run("CREATE UNIQUE INDEX IF NOT EXISTS orders ON purchases (player, order_id) WHERE order_id <> ''");
}

Backend::Answer Backend::Act(std::string_view body, std::string_view signature, std::string_view player,
                             const std::string& address) {
  if (!SameSecret(signature, ToHex(HmacSha1(_key, body)))) return {403, "fail"};
  const std::optional<HttpForm::Fields> form = HttpForm::Read(body);
  if (!form) return {400, "fail"};
  FormFields fields;
  for (const auto& [name, value] : *form) {
    const bool isList = std::ranges::count(lists, name) > 0;
    // A value above longestList refuses the whole request, even where it would have been cut, and
    // so does a name that comes twice, for which emplace returns false.
    if (value.size() > longestList || !fields.emplace(name, isList ? value : Cut(value, 0, longestText)).second)
      return {400, "fail"};
  }
  try {
    const std::lock_guard lock(_mutex);
    BeginDay();
    Answer answer;
    _database.AllOrNothing([&] { answer = Carry(fields, ReadProof(player), address); });
    constexpr int64_t newcomer = 0;  // he may name anybody
    const int64_t writer = fields.Text("action") == "create_player" ? newcomer : fields.Number("id");
    // Only growth beyond the highest size of the day is charged. If _bytes is 100 and the database
    // shrinks to 90, _bytes stays; at 104 later, 4 are charged.
    if (const int64_t bytes = _database.Bytes(); bytes > _bytes)
      _addresses[address].stored.Add(writer, bytes - std::exchange(_bytes, bytes));
    return answer;
  } catch (const std::runtime_error& failure) {
    _failures.Add(Clock::SteadyTime(), "The backend could not carry out an action: ", failure.what());
    return {500, "fail"};
  }
}

std::optional<Backend::Proof> Backend::ReadProof(std::string_view player) {
  // The text is the secret, a colon and the number of the request; a secret of fewer than 32
  // characters counts as none. Only its hash goes on from here and into the table. A number that
  // cannot be read becomes 0.
  const std::size_t colon = player.find(':');
  if (colon == player.npos || colon < shortestSecret) return std::nullopt;
  return Proof{ToHex(Sha1(player.substr(0, colon))), ReadInt64(player.substr(colon + 1)).value_or(0)};
}

Backend::Answer Backend::Carry(const FormFields& fields, const std::optional<Proof>& proof,
                               const std::string& address) {
  const std::string action = fields.Text("action");
  const int64_t id = fields.Number("id");
  if (action == "get_time") return {200, ToText(Clock::DeviceTime())};
  if (action == "get_my_stars" || action == "get_my_rank") return Rank(id, fields);
  if (action == "get_top_leaderboards_stars") return {200, WriteJson(Leaders(id, fields, allGames))};
  if (action == "get_leaderboards_stars") return LeadersOfGames(id, fields);

  if (!proof) return stranger;
  if (action == "create_player") return CreatePlayer(fields, proof->secretHash, address);
  if (!_database.Row("SELECT 1 FROM secrets WHERE player = ?1 AND hash = ?2", {id, proof->secretHash})) return stranger;
  TellWhoPlays(id, address);
  // Whoever has an id above _lastOfYesterday came today and is refused beyond 256 MB for his
  // address, others beyond 512 MB. The number is looked at last, so that neither a full address
  // nor a mere question uses one up; a number that was used already gets the same refusal.
  const bool isCarried = _addresses[address].stored.HasRoomFor(id, id > _lastOfYesterday) &&
                         (OnlyAsks(action, fields) || IsFirstUse(id, proof->number));
  return isCarried ? CarryForPlayer(action, id, fields) : refused;
}

/// Every few seconds, for hours: to keep a number for each would wear out the disk of who serves himself.
bool Backend::OnlyAsks(const std::string& action, const FormFields& fields) {
  // With a message or a declined invitation it changes something, and then needs a fresh number so
  // that a repeat is not carried out twice.
  if (action == "update_friends_info")
    return fields.Text("private_messages").empty() && fields.Text("declined").empty();
  return action == "get_players_info" || action == "get_players_by_name";
}

void Backend::TellWhoPlays(int64_t id, const std::string& address) {
  const bool isHere = address.empty() || address.starts_with("127.");  // as in a game that serves itself
  if (isHere || _addresses[address].players.contains(id)) return;
  // The row is there: Carry has just found the secret of this id, and DropNewcomerWhoHardlyPlayed
  // deletes both together.
  const std::string name = _database.Row("SELECT name FROM players WHERE id = ?1", {id})->at(0);
  if (name.empty()) return;  // he is still asked for it
  _addresses[address].players.insert(id);
  // Written as JSON, line breaks in a name are escaped, so that it stays within its line of the
  // log.
  Log::Info("player ", id, " from ", address, " calls himself ", WriteJson(name));
}

Backend::Answer Backend::CarryForPlayer(const std::string& action, int64_t id, const FormFields& fields) {
  _parties.RemoveSilent();
  if (action == "update_player") return UpdatePlayer(id, fields);
  if (action == "update_player_online") return UpdatePresence(id, fields);
  if (action == "add_purchase") return AddPurchase(id, fields);
  if (action == "update_player_stars") return AddStars(id, fields);
  if (action == "update_friends_info") return News(id, fields);
  if (action == "get_players_info") return {200, WriteJson(_friends.Infos(id, fields.Text("ids")))};
  if (action == "get_players_by_name") return {200, WriteJson(_friends.FindByName(id, fields.Text("name")))};
  if (action == "get_group_info")
    return {200, WriteJson(_parties.Info(id, fields.Number("group_id"), fields.Number("away") == 1))};
  if (action == "create_group") return {200, ToText(_parties.Create(id))};
  if (action == "claim_purchase") {
    // Taken before the receipt is looked at, so a claim that fails counts for the day, too.
    if (!_limits.Take(id, "claims", budgets::purchasesOfDay)) return refused;
    const ServerResponse answer = _receipts.Claim(id, fields.Text("receipt"), fields.Text("signature"));
    return {200, ToText(static_cast<int>(answer))};
  }
  const std::optional<ServerResponse> code = CarryForFriends(action, id, fields);
  return code ? Answer{200, ToText(static_cast<int>(*code))} : refused;
}

std::optional<ServerResponse> Backend::CarryForFriends(const std::string& action, int64_t id,
                                                       const FormFields& fields) {
  const int64_t other = fields.Number("playerId"), party = fields.Number("group_id");
  if (action == "request_friend") return _friends.Request(id, other);
  if (action == "accept_friendship_invite") return _friends.Accept(id, other);
  if (action == "reject_friendship_invite") return _friends.Refuse(id, other);
  if (action == "reject_friend") {
    _messages.Forget(id, other);
    _parties.Part(id, other);
    return _friends.Remove(id, other);
  }
  if (action == "send_fight_invite") return _friends.InviteToBattle(id, fields.Text("ids"));
  if (action == "send_group_invite")
    return _parties.Invite(id, fields.Number("receiver_id"), party, fields.Number("again") != 0);
  if (action == "accept_group_invite") return _parties.Accept(id, fields.Number("sender_id"), party);
  if (action == "leave_group") return _parties.Leave(id, party);
  if (action == "group_room_update") return _parties.SetRoom(id, party, fields.Text("room_name"));
  return std::nullopt;
}

Backend::Answer Backend::News(int64_t id, const FormFields& fields) {
  // Comes first, so that the invitations read below no longer hold the declined ones.
  _friends.DeclineInvitations(id, fields.Text("declined"));
  const Json chat = _messages.Exchange(id, fields.Text("private_messages"), fields.Number("last"));
  const int64_t party = _parties.Of(id);
  return {200, WriteJson({{"friends", _friends.Of(id)},
                          {"invites", _friends.RequestsTo(id)},
                          {"fight_invites", _friends.BattleInvitesTo(id)},
                          {"group_invites", _parties.InvitesTo(id)},
                          {"group_id", party},
                          {"group_room", _parties.RoomOf(party)},
                          {"chat", chat}})};
}

/// Only the highest numbers are remembered; one below all of those is dropped at once, and so counts as used.
bool Backend::IsFirstUse(int64_t id, int64_t number) {
  // If 11 to 42 are remembered, a second 42 inserts nothing and is refused. A late 5 is inserted,
  // but the trimming below deletes it at once, so the last lookup does not find it; 43 pushes out
  // 11 and passes.
  if (_database.Run("INSERT OR IGNORE INTO numbers VALUES (?1, ?2)", {id, number}) == 0) return false;
  _database.Run(R"(DELETE FROM numbers WHERE player = ?1 AND number NOT IN (
                     SELECT number FROM numbers WHERE player = ?1 ORDER BY number DESC LIMIT ?2))",
                {id, numbersRemembered});
  return _database.Row("SELECT 1 FROM numbers WHERE player = ?1 AND number = ?2", {id, number}).has_value();
}

/// A game that never heard the answer asks again, and gets the same id.
Backend::Answer Backend::CreatePlayer(const FormFields& fields, const std::string& secretHash,
                                      const std::string& address) {
  if (const auto known = _database.Row("SELECT player FROM secrets WHERE hash = ?1", {secretHash}))
    return {200, known->at(0)};
  // A record without a secret is from before there were any, or was cut off: it goes to its device.
  const auto unclaimed = _database.Row(
      "SELECT id FROM players WHERE device = ?1 AND device <> '' AND id NOT IN (SELECT player FROM secrets)",
      {fields.Text("device")});
  if (!unclaimed && !MayBringPlayer(address)) return refused;
  if (!unclaimed)
    _database.Run("INSERT INTO players (created, name, device, version) VALUES (?1, ?2, ?3, ?4)",
                  {Clock::DeviceTime(), fields.Text("name"), fields.Text("device"), fields.Text("version")});
  // LastId has to be read before the calls below can insert rows of their own.
  const int64_t id = unclaimed ? ReadInt64(unclaimed->at(0)).value() : _database.LastId();
  if (!unclaimed) _addresses[address].newPlayers.push_back(id);
  _friends.KnowName(id, fields.Text("name"));
  // Neither key can be taken: the lookup above did not find the hash, and the id is new or was
  // picked for having no secret.
  _database.Run("INSERT INTO secrets VALUES (?1, ?2)", {id, secretHash});
  return {200, ToText(id)};
}

/// Else whoever has the games' key could fill the store, or keep his neighbours from coming.
bool Backend::MayBringPlayer(const std::string& address) {
  Json& newPlayers = _addresses[address].newPlayers;
  // Below 1000 the list is taken as it is, old entries and all. At 1000 it is cut to those who
  // still exist and came within the last hour; if that frees nothing, dropping one newcomer leaves
  // 999 and lets this one in.
  if (newPlayers.size() < budgets::newPlayersOfAddress) return true;
  constexpr int64_t newFor = 3600;
  const auto row = _database.Row(
      "SELECT json_group_array(id) FROM players WHERE id IN (SELECT value FROM json_each(?1)) AND created > ?2",
      {WriteJson(newPlayers), Clock::DeviceTime() - newFor});
  newPlayers = ReadJson(row->at(0)).value();
  if (newPlayers.size() >= budgets::newPlayersOfAddress) DropNewcomerWhoHardlyPlayed(newPlayers);
  return newPlayers.size() < budgets::newPlayersOfAddress;
}

/// Of those who are away the one who was here for the shortest time. Whoever has paid, or is in a party, stays.
void Backend::DropNewcomerWhoHardlyPlayed(Json& newPlayers) {
  constexpr int64_t secondsToBeAway = 60;  // a game says every 15 s where it is
  // Somebody who never told where he is has seen at 0, so created stands in for it when asking who
  // is away. In the order he comes first: created at 1000, he has -1000, while one last seen at
  // 1300 has 300.
  const auto idle = _database.Row(
      R"(SELECT id FROM players WHERE id IN (SELECT value FROM json_each(?1)) AND max(seen, created) < ?2
           AND id NOT IN (SELECT player FROM receipts UNION ALL SELECT player FROM party_members)
         ORDER BY seen - created, id LIMIT 1)",
      {WriteJson(newPlayers), Clock::DeviceTime() - secondsToBeAway});
  if (!idle) return;
  const int64_t id = ReadInt64(idle->at(0)).value();
  newPlayers.erase(std::ranges::find(newPlayers, Json(id)));
  _database.Run("DELETE FROM players WHERE id = ?1", {id});
  // A new table with a column for players belongs in one of these lists, else its rows outlive
  // him. The tables receipts and party_members are not here because the query above passes over
  // those who are in them.
  for (const char* table : {"secrets", "names", "numbers", "daily", "stars", "purchases", "friends", "removed_friends"})
    _database.Run(Join("DELETE FROM ", table, " WHERE player = ?1").c_str(), {id});
  _database.Run("DELETE FROM friends WHERE friend = ?1", {id});
  for (const char* table : {"friend_requests", "battle_invites", "party_invites", "messages"})
    _database.Run(Join("DELETE FROM ", table, " WHERE sender = ?1 OR receiver = ?1").c_str(), {id});
}

void Backend::BeginDay() {
  const int64_t today = Clock::DeviceTime() / (24 * 3600);
  // Any other day will do, even an earlier one, so a clock that was set back also starts the
  // counts anew.
  if (std::exchange(_today, today) == today) return;
  _addresses.clear();
  _lastOfYesterday = ReadInt64(_database.Row("SELECT coalesce(max(id), 0) FROM players", {})->at(0)).value();
  // Else the map would keep an entry for each player who ever finished a match; their allowances
  // are whole again with this.
  _matches.clear();
  // If the clock was ahead, these would keep players online, and requests refused, until that day has come.
  for (const char* statement :
       {"UPDATE players SET seen = ?1 WHERE seen > ?1", "UPDATE players SET created = ?1 WHERE created > ?1",
        "UPDATE friend_requests SET time = ?1 WHERE time > ?1", "UPDATE battle_invites SET time = ?1 WHERE time > ?1",
        "UPDATE party_invites SET time = ?1 WHERE time > ?1", "UPDATE party_members SET seen = ?1 WHERE seen > ?1"})
    _database.Run(statement, {Clock::DeviceTime()});
  // Measured after the updates, so that Act does not charge what they added to the first player of
  // the day.
  _bytes = _database.Bytes();
}

void Backend::WriteBack() {
  const std::lock_guard lock(_mutex);
  // The loop of ./serve calls this each minute, and an exception that got out would end the
  // services and all matches with them.
  try {
    _database.WriteBack();
  } catch (const std::runtime_error& failure) {  // matches need no store
    _failures.Add(Clock::SteadyTime(), "What players did lately is not kept yet: ", failure.what());
  }
}

Backend::Answer Backend::UpdatePlayer(int64_t id, const FormFields& fields) {
  _friends.KnowName(id, fields.Text("name"));
  // A player may have no name or skin yet; that takes nothing back.
  _database.Run(
      R"(UPDATE players SET name = coalesce(nullif(?2, ''), name), skin = coalesce(nullif(?3, ''), skin), rank = coalesce(?4, rank),
         net_version = coalesce(?5, net_version), paying = coalesce(?6, paying), device = coalesce(?7, device),
         version = coalesce(?8, version) WHERE id = ?1)",
      {id, TextOrNone(fields, "name"), TextOrNone(fields, "skin"), TextOrNone(fields, "rank"),
       TextOrNone(fields, "netVersion"), TextOrNone(fields, "paying"), TextOrNone(fields, "device"),
       TextOrNone(fields, "version")});
  return done;
}

Backend::Answer Backend::UpdatePresence(int64_t id, const FormFields& fields) {
  // Unlike UpdatePlayer this sets all its columns each time, so a room that he has left does not
  // stay with him. DropNewcomerWhoHardlyPlayed goes by seen to tell who is away.
  _database.Run(
      R"(UPDATE players SET seen = ?2, room = ?3, game_mode = ?4, map = ?5, net_user = ?6, party = ?7 WHERE id = ?1)",
      {id, Clock::DeviceTime(), fields.Text("roomName"), fields.Text("game_mode"), fields.Text("map"),
       fields.Text("netUserId"), fields.Text("group_id")});
  return done;
}

Backend::Answer Backend::AddPurchase(int64_t id, const FormFields& fields) {
  const std::optional<int64_t> cents = ReadInt64(fields.Text("inapp"));
  if (!cents || *cents < 0 || *cents > mostCents) return refused;
  if (!_limits.Take(id, "purchases", budgets::purchasesOfDay)) return refused;
  _database.Run("INSERT OR IGNORE INTO purchases (player, time, cents, order_id) VALUES (?1, ?2, ?3, ?4)",
                {id, Clock::DeviceTime(), *cents, fields.Text("transaction_id")});
  return done;
}

// --- Leaderboards ---

Backend::Answer Backend::AddStars(int64_t id, const FormFields& fields) {
  const int stars = ReadInt(fields.Text("stars")).value_or(-1), game = ReadInt(fields.Text("game")).value_or(-1);
  if (stars < 0 || stars > mostStars || game < 0 || game > lastGame) return refused;
  // An allowance that exists is kept. Each match costs 60 s of 300 s, so five can come in a row
  // and then one a minute.
  Allowance& matches =
      _matches.try_emplace(id, "matches", budgets::matchesOfMinute / 60, budgets::minutesOfMatchesAtOnce * 60)
          .first->second;
  if (!matches.TrySpend(1, static_cast<double>(Clock::DeviceTime()))) return refused;
  if (!_limits.Take(id, "matches", budgets::matchesOfDay)) return refused;
  // The game's row and the sum have to grow together, as Rank and the overall list read just the
  // sum: 5 stars in game 3 turn 12 there and 40 in all into 17 and 45.
  for (const int list : {game, allGames})
    _database.Run(R"(INSERT INTO stars (player, game, stars) VALUES (?1, ?2, ?3)
                     ON CONFLICT (player, game) DO UPDATE SET stars = stars + excluded.stars)",
                  {id, list, stars});
  return done;
}

/// The player and the friends that he names, as the SQL for a condition on "player" and its parameter ?1. Everybody, if
/// he names nobody, not even himself.
static std::pair<std::string, Database::Value> Circle(int64_t id, const std::string& friends) {
  // True for each row, yet it uses ?1, so that callers can bind the same parameters in both cases.
  if (friends.empty()) return {"?1 IS NULL", nullptr};
  Json ids{id};
  for (const std::string& text : Split(friends, ',')) ids.push_back(ReadInt64(text).value_or(0));
  return {"player IN (SELECT value FROM json_each(?1))", WriteJson(ids)};
}

Json Backend::Leaders(int64_t id, const FormFields& fields, int game) {
  constexpr int most = 100;
  // The condition that Join puts in is one of two fixed texts; the ids themselves go in as a
  // parameter. CROSS JOIN makes SQLite go through stars first, which lets it follow the index
  // leaders and stop after a hundred.
  const auto [belongs, circle] = Circle(id, fields.Text("friends"));
  // The game that reads a name takes every quotation mark for its end.
  const auto row = _database.Row(
      Join(
          R"(SELECT json_group_array(json_object('id', player, 'nick', replace(name, char(34), char(39)), 'stars', stars))
              FROM (SELECT player, substr(name, 1, 19) AS name, stars FROM stars CROSS JOIN players ON player = id
                    WHERE game = ?2 AND )",
          belongs, " ORDER BY stars DESC, player LIMIT ?3)")
          .c_str(),
      {circle, game, most});
  const Json leaders = ReadJson(row->at(0)).value();
  Json places = Json::object();
  // The keys are the places as text, from "1" on. Without leaders the object stays empty, and
  // LeadersOfGames leaves the game out.
  for (const Json& leader : leaders) places[ToText(places.size() + 1)] = leader;
  return places;
}

Backend::Answer Backend::Rank(int64_t id, const FormFields& fields) {
  const auto [belongs, circle] = Circle(id, fields.Text("friends"));
  // The place is one more than the number of those ahead, who have more stars, or as many and a
  // lower id, as in Leaders. With 9, 7 and 7 stars for the players 4, 2 and 6, player 6 is third.
  // The test stars >= mine.stars changes no result, but gives SQLite a range of the index to
  // search.
  const auto row = _database.Row(Join(R"(SELECT json_object('place', 1 + (SELECT count(*) FROM stars
                WHERE game = ?2 AND stars >= mine.stars AND (stars > mine.stars OR player < mine.player) AND )",
                                      belongs, "), 'stars', stars) FROM stars AS mine WHERE player = ?3 AND game = ?2")
                                     .c_str(),
                                 {circle, allGames, id});
  // Without a row for the sum nothing was ever added for him, and place 0 says that he has none.
  return {200, row ? row->at(0) : R"({"place":0,"stars":0})"};
}

Backend::Answer Backend::LeadersOfGames(int64_t id, const FormFields& fields) {
  Json games = Json::object();
  for (int game = 0; game <= lastGame; ++game)
    if (Json leaders = Leaders(id, fields, game); !leaders.empty()) games[ToText(game)] = std::move(leaders);
  return {200, WriteJson(games)};
}

std::optional<Backend::Player> Backend::Find(int64_t id) {
  const std::lock_guard lock(_mutex);
  // A player without purchases still gives one row, with count 0 and total 0.0, where sum would be
  // NULL. GROUP BY matters as well: without it SQLite would return a row even for an unknown id,
  // and the check below would not notice.
  const auto row = _database.Row(
      R"(SELECT name, skin, rank, net_version, room, game_mode, map, count(cents), total(cents)
         FROM players LEFT JOIN purchases ON player = id WHERE id = ?1 GROUP BY id)",
      {id});
  if (!row) return std::nullopt;
  const auto& texts = *row;
  return Player{texts[0],
                texts[1],
                texts[2],
                texts[3],
                texts[4],
                texts[5],
                texts[6],
                ReadInt(texts[7]).value(),
                static_cast<int>(ReadDouble(texts[8]).value())};
}
