#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/Profile.h"
#include "services/backend/Backend.h"
#include "services/web/ServedFiles.h"
#include "support/TemporaryFolder.h"
#include "support/TestRooms.h"

/// Some players with games of their own, a backend and a room server, in one process and without any content. They have
/// the managers of their friends and parties. Time passes only in Pass.
///
///   TestPlayers players{"Ann", "Bob"};
///   players.In(0, [] { FriendsController::instance->… });
///   players.Pass(25);
class TestPlayers {
 public:
  TestPlayers(std::initializer_list<std::string> names);
  ~TestPlayers();

  void In(int player, const std::function<void()>& action) { _rooms.In(_players[player].game, action); }
  template <typename Function>
  auto Ask(int player, Function function) {
    return _rooms.Ask(_players[player].game, function);
  }
  void Pass(double seconds);

  std::string IdOf(int player) { return ToText(player + 1); }
  /// Both at once, by way of the backend.
  void Befriend(int player, int other);

  /// A killed game saves nothing more.
  void Restart(int player, bool isKilled = false);
  void SetOnline(int player, bool isOnline) { _players[player].isOnline = isOnline; }

 private:
  struct Player {
    std::string name;
    int game = 0;
    bool isOnline = true;
    std::unique_ptr<Profile> profile{};
  };

  void Launch(int player);
  void End(int player, bool isKilled);
  void TellDate() const;

  TemporaryFolder _folder;
  TestRooms _rooms{0};
  Backend _backend{"", "fourteen bytes"};
  ServedFiles _files{ServedFiles::BakedFolder(), ""};
  std::vector<Player> _players;
};
