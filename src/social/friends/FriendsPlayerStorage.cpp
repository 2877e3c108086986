/*
 * Keeps known players in one map for each thread, and stores them as a JSON array with one list
 * for each player. The first PlayerDB() loads the map; later calls give the same one, so changes
 * live only in memory until Save().
 */
#include "social/friends/FriendsPlayerStorage.h"

#include "foundation/storage/ZAVStorage.h"

namespace {

constexpr std::string_view STORAGE_FIELD_NAME = "FriendsPlayerDB";

}  // namespace

FriendsPlayerStorage& FriendsPlayerStorage::GetInstance() {
  static thread_local FriendsPlayerStorage storage;
  return storage;
}

FriendsPlayerStorage::Players& FriendsPlayerStorage::PlayerDB() {
  if (!_playerDB) _playerDB = Load();
  return *_playerDB;
}

FriendsPlayerStorage::Players FriendsPlayerStorage::Load() {
  Players players;
  const std::optional<Json> stored = ReadJson(ZAVStorage::Get<std::string>(STORAGE_FIELD_NAME));
  if (!stored || !stored->is_array()) return players;
  for (const Json& entry : *stored) {
    if (!entry.is_array()) continue;
    PlayerInfo player;
    player.InitByList(entry);
    if (!player.playerId.empty()) players[player.playerId] = player;
  }
  return players;
}

void FriendsPlayerStorage::Save() {
  // An empty map is not written, so whatever was stored before stays.
  if (PlayerDB().empty()) return;
  Json stored = Json::array();
  for (const auto& [id, player] : PlayerDB())
    if (!player.playerId.empty()) stored.push_back(player.ToList());
  ZAVStorage::Set<std::string>(STORAGE_FIELD_NAME, WriteJson(stored));
}
