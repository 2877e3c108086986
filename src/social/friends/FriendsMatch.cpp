/*
 * Tells whether a friend is in a match that others can come to, and takes the player there or says
 * why not. IsInMatch goes by the stored PlayerInfo alone, while JoinMatchOf also asks
 * NetworkSession for the room. A reason it returns can be turned into a translated text by
 * GetStringCantJoin.
 */
#include "social/friends/FriendsMatch.h"

#include "backend/ZAVServer.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "net/connection/NetworkSession.h"
#include "social/friends/FriendsStatistics.h"
#include "social/friends/PlayerInfo.h"

bool IsInMatch(const PlayerInfo& player) {
  const TypeGame type = ZAVServer::GetTypeGameByIdMode(player.gameMode);
  return player.isOnline && !player.roomName.empty() && type != TypeGame::Lobby && type != TypeGame::Unknown;
}

std::optional<MessageType> JoinMatchOf(const PlayerInfo& player, int shownMode) {
  using enum MessageType;
  if (!player.isOnline) return RoomDoesntExist;
  // Only a result above 0 refuses; a difference the other way passes.
  if (ZAVServer::CompareNetVersion(player.netVersion, settings::verConnectNet) > 0) return BadGameVersion;
  if (player.gameMode != shownMode) return GameTypeChanged;
  const std::optional<RoomEntry> room =
      player.roomName.empty() ? std::nullopt : NetworkSession::GetRoomInfoByName(player.roomName);
  if (!room) return RoomDoesntExist;
  // Checked before the type, so a full race room is reported as full.
  if (room->playerCount == room->maxPlayers) return FullRoom;
  const TypeGame type = ZAVServer::GetTypeGameByIdMode(player.gameMode);
  // IsInMatch does not exclude these two, so a friend may count as being in a match and still be
  // refused here.
  if (type == TypeGame::race || type == TypeGame::Boostball) return BadGameType;
  if (!NetworkSession::instance->JoinRoomName(player.roomName)) return RoomDoesntExist;
  ++FriendsStatistics::Mine().matchConnects;
  return std::nullopt;
}

std::string GetStringCantJoin(MessageType reason) {
  // Reasons without a case, such as RoomDoesntExist, get the default text.
  switch (reason) {
    case MessageType::BadLeague:
      return ScriptLocalization::GetOr("Friends/bad_league", "Your league doesn't match friend's league");
    case MessageType::BadGameType:
      return ScriptLocalization::GetOr("Friends/bad_game_type", "You can not connect to that game type");
    case MessageType::FullRoom:
      return ScriptLocalization::GetOr("Friends/full_room", "Room is full");
    case MessageType::GameTypeChanged:
      return ScriptLocalization::GetOr("Friends/room_changed", "Your friend just changed type of the game");
    case MessageType::BadGameVersion:
      return ScriptLocalization::GetOr("Friends/bad_game_version", "Your game version does not match friend's version");
    default:
      return ScriptLocalization::GetOr("Friends/room_not_found", "Room does not exist");
  }
}
