#include "services/backend/Backend.h"

#include <ctime>

#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/HttpForm.h"

namespace {

constexpr std::size_t longestField = 1000;
constexpr int64_t mostCents = 1'000'000;

const Backend::Answer done{200, "0"};
/// The game takes any number for the id of a new player, so no refusal is one.
const Backend::Answer refused{200, "fail"};

template <typename Fields>
std::string Text(const Fields& fields, std::string_view name) {
  const auto found = fields.find(name);
  return found == fields.end() ? "" : found->second;
}

/// None leaves what is stored.
template <typename Fields>
Database::Value TextOrNone(const Fields& fields, std::string_view name) {
  const auto found = fields.find(name);
  return found == fields.end() ? Database::Value() : found->second;
}

}  // namespace

Backend::Backend(const std::filesystem::path& store, std::string key) : _database(store), _key(std::move(key)) {
  _database.Run(R"(CREATE TABLE IF NOT EXISTS players (
      id INTEGER PRIMARY KEY AUTOINCREMENT, created INTEGER NOT NULL, name TEXT NOT NULL, device TEXT NOT NULL,
      version TEXT NOT NULL, paying TEXT NOT NULL DEFAULT '', skin TEXT NOT NULL DEFAULT '',
      rank TEXT NOT NULL DEFAULT '', net_version TEXT NOT NULL DEFAULT '', seen INTEGER NOT NULL DEFAULT 0,
      room TEXT NOT NULL DEFAULT '', game_mode TEXT NOT NULL DEFAULT '', map TEXT NOT NULL DEFAULT '',
      net_user TEXT NOT NULL DEFAULT '', party TEXT NOT NULL DEFAULT ''))");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS purchases (
      player INTEGER NOT NULL REFERENCES players, time INTEGER NOT NULL, cents INTEGER NOT NULL, order_id TEXT NOT NULL))");
  _database.Run("CREATE UNIQUE INDEX IF NOT EXISTS orders ON purchases (player, order_id) WHERE order_id <> ''");
}

Backend::Answer Backend::Act(std::string_view body, std::string_view signature) {
  if (!SameSecret(signature, ToHex(HmacSha1(_key, body)))) return {403, "fail"};
  const std::optional<HttpForm::Fields> form = HttpForm::Read(body);
  if (!form) return {400, "fail"};
  Fields fields;
  for (const auto& [name, value] : *form)
    if (value.size() > longestField || !fields.emplace(name, value).second) return {400, "fail"};
  try {
    const std::lock_guard lock(_mutex);
    return Carry(fields);
  } catch (const std::runtime_error& failure) {
    Log::Error("The backend could not carry out an action: ", failure.what());
    return {500, "fail"};
  }
}

Backend::Answer Backend::Carry(const Fields& fields) {
  const std::string action = Text(fields, "action");
  if (action == "get_time") return {200, ToText(std::time(nullptr))};
  if (action == "create_player") return CreatePlayer(fields);
  const int64_t id = ReadInt64(Text(fields, "id")).value_or(0);
  if (action == "update_player") return UpdatePlayer(id, fields);
  if (action == "update_player_online") return UpdatePresence(id, fields);
  if (action == "add_purchase") return AddPurchase(id, fields);
  return refused;
}

Backend::Answer Backend::CreatePlayer(const Fields& fields) {
  _database.Run("INSERT INTO players (created, name, device, version) VALUES (?1, ?2, ?3, ?4)",
                {std::time(nullptr), Text(fields, "name"), Text(fields, "device"), Text(fields, "version")});
  return {200, ToText(_database.LastId())};
}

Backend::Answer Backend::UpdatePlayer(int64_t id, const Fields& fields) {
  // A change of name or look comes with an empty skin: that says nothing about it.
  const int changed = _database.Run(
      R"(UPDATE players SET name = coalesce(?2, name), skin = coalesce(nullif(?3, ''), skin), rank = coalesce(?4, rank),
         net_version = coalesce(?5, net_version), paying = coalesce(?6, paying), device = coalesce(?7, device),
         version = coalesce(?8, version) WHERE id = ?1)",
      {id, TextOrNone(fields, "name"), TextOrNone(fields, "skin"), TextOrNone(fields, "rank"),
       TextOrNone(fields, "netVersion"), TextOrNone(fields, "paying"), TextOrNone(fields, "device"),
       TextOrNone(fields, "version")});
  return changed > 0 ? done : refused;
}

Backend::Answer Backend::UpdatePresence(int64_t id, const Fields& fields) {
  const int changed = _database.Run(
      R"(UPDATE players SET seen = ?2, room = ?3, game_mode = ?4, map = ?5, net_user = ?6, party = ?7 WHERE id = ?1)",
      {id, std::time(nullptr), Text(fields, "roomName"), Text(fields, "game_mode"), Text(fields, "map"),
       Text(fields, "netUserId"), Text(fields, "group_id")});
  return changed > 0 ? done : refused;
}

Backend::Answer Backend::AddPurchase(int64_t id, const Fields& fields) {
  const std::optional<int64_t> cents = ReadInt64(Text(fields, "inapp"));
  if (!cents || *cents < 0 || *cents > mostCents) return refused;
  if (!_database.Row("SELECT id FROM players WHERE id = ?1", {id})) return refused;
  _database.Run("INSERT OR IGNORE INTO purchases (player, time, cents, order_id) VALUES (?1, ?2, ?3, ?4)",
                {id, std::time(nullptr), *cents, Text(fields, "transaction_id")});
  return done;
}

std::optional<Backend::Player> Backend::Find(int64_t id) {
  const std::lock_guard lock(_mutex);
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
