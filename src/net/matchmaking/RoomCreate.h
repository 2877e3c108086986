#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/TypeGame.h"

/// A player who waits for a match. Times are the server's.
struct RoomInfoPlayer {
  std::string idPlayer;
  int timeCreateRoom = 0;     // after it he may create the room of the match
  int timeConnectToRoom = 0;  // when he began to search
  std::vector<std::string> listIdPlayersInParty{};
  int countBadCreakeRoom = 0;
  int countBadDistributor = 0;
  int boiler = 0;

  friend bool operator==(const RoomInfoPlayer&, const RoomInfoPlayer&) = default;
};

/// A match that some of them are sent into.
struct RoomInfoCreate {
  std::string roomName;
  TypeGame typeGame{};
  std::string nameScene;
  std::vector<RoomInfoPlayer> listPlayerInfo{};

  bool Lists(std::string_view idPlayer) const;
  /// Whose turn it is to create the room: the last one whose time has passed before that of the next.
  bool IsCreator(std::string_view idPlayer, int serverTime) const;

  friend bool operator==(const RoomInfoCreate&, const RoomInfoCreate&) = default;
};

/// An assignment, as the master of a waiting room publishes it.
struct RoomCreate {
  std::vector<RoomInfoCreate> listRooms;

  std::string ToJson() const;
  /// None for any other text: every member can write it.
  static std::optional<RoomCreate> FromJson(std::string_view text);
  /// The first room that lists the player.
  const RoomInfoCreate* GetNameRoom(std::string_view idPlayer) const;
};
