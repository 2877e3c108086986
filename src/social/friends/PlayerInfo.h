#pragma once

#include <string>

#include "engine/text/Json.h"

/// What the backend tells about another player. An empty one stands for a free place.
struct PlayerInfo {
  static constexpr const char* usualSkin = "94";         // where the backend knows no other
  static constexpr const char* skinPrefix = "shablon_";  // of the products that skins are
  static std::string SkinIdOf(std::string_view product);

  std::string playerId;  // on the backend
  std::string name;
  std::string skinId;
  std::string roomName;
  int gameMode = 0;        // in the backend's numbers: 0 offline, 1 in the lobby
  std::string netVersion;  // of his game
  bool isOnline = false;
  bool isNew = false;  // a friend only just
  bool isLocal = false;
  bool inviteToBattle = false;  // he has invited the local player
  std::string userId;           // on the room server
  std::string groupId;          // his party on the backend
  std::string rank;             // his level

  void SetGameMode(int mode) {
    gameMode = mode;
    isOnline = mode > 0;
  }

  // --- The form in which it is stored: all that is still true in the next run ---
  Json ToList() const { return Json::array({playerId, name, skinId}); }
  void InitByList(const Json& list);
};

/// For logs.
std::string ToText(const PlayerInfo& player);
