#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/network/NetProperties.h"
#include "engine/text/Enums.h"

/// What a new room is like.
struct RoomSettings {
  std::string name;  // without one it gets a unique name
  std::string lobby;
  bool isListed = true;
  bool isOpen = true;
  uint8_t maxPlayers = 0;  // 0: any number
  NetProperties properties;
  std::vector<std::string> shownInLobby;  // the keys of the properties that lists and searches see
};

/// A search for a room among the listed ones of a lobby that have a free place: the fullest first.
struct RoomSearch {
  std::string lobby;
  NetProperties expected;  // have to be equal, type included
  std::string filter;      // C0 = 16 AND C4 <= 7 AND ( C5 = "Level1" OR C5 = "Level2" )
};

/// A listed room, as the lobby shows it.
struct RoomEntry {
  std::string name;
  int playerCount = 0;
  int maxPlayers = 0;
  NetProperties properties;
};

/// Why a room could not be created or joined; the last one tells a game that it is too old for any.
NAMED_ENUM(RoomRefusal, Full = 1, NotFound = 2, Exists = 3, NoMatch = 4, Invalid = 5, Closed = 6, Outdated = 7);
