#pragma once

#include <map>
#include <optional>
#include <string>

#include "social/friends/PlayerInfo.h"

/// Remembers the players of whom the friends service has heard, also in later runs.
class FriendsPlayerStorage {
 public:
  using Players = std::map<std::string, PlayerInfo>;  // by their ids on the backend

  static FriendsPlayerStorage& GetInstance();

  Players& PlayerDB();
  void Save();

 private:
  static Players Load();

  std::optional<Players> _playerDB;  // once it is loaded
};
