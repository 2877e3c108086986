#pragma once

#include <memory>
#include <random>
#include <string>
#include <vector>

#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "services/rooms/LastingLinks.h"
#include "support/GameTest.h"

/// Some games and a room server in one process, without sockets. Time passes only in Step: one frame of every game.
///
///   TestRooms rooms(2);
///   rooms.Gather();                                  // all in one room, the first as its master
///   rooms.In(0, [] { Room::Set("key", 1); });
///   rooms.Step(2);
class TestRooms {
 public:
  explicit TestRooms(int games);
  /// Fails the test on every failure that a game did not announce.
  ~TestRooms();

  /// One more game; gives its number.
  int Add();
  /// A way to the server for a peer that is no game of ours.
  std::unique_ptr<Link> OpenLink();
  /// It takes no more steps, and its link breaks. A killed one writes and sends nothing more.
  void End(int game, bool isKilled = false);

  void In(int game, const std::function<void()>& action) { _games[game]->client.Run(action); }
  /// What the game answers.
  template <typename Function>
  auto Ask(int game, Function function) {
    decltype(function()) answer{};
    In(game, [&] { answer = function(); });
    return answer;
  }
  /// `afterFrame` runs in each game, with its number.
  void Step(int frames = 1, double frameSeconds = 1 / 60.0, const std::function<void(int)>& afterFrame = {});
  /// Into one room named "room".
  void Gather();

  // --- What links are like, each way ---
  double delay = 0;
  double jitter = 0;  // between the quickest and the slowest message
  double loss = 0;  // the share of messages that get lost. All but states are sent again, and hold up what follows them
  /// Whatever that game says and hears gets lost for a while, but its link lives on.
  void Interrupt(int game, double seconds);

  double Time() const { return _time; }
  /// The game learns of it at once, the server only if told to. In a room it goes on by another way.
  void CutLink(int game, bool isServerTold = true);
  /// What goes by its old address is lost from now on, and nobody is told.
  void ChangeAddress(int game);
  /// The same only for what it says.
  void ChangePort(int game);
  /// For good: the server does not wait for him.
  void LoseLink(int game);
  /// While it is not, its link is broken and no new one opens. The server finds out after 10 s of silence.
  void SetOnline(int game, bool isOnline);
  /// All links break. A new server knows nothing of the old one, but what time it is.
  void StopServer();
  void StartServer();
  RoomServer& Server() { return _server->Rooms(); }

  /// What the server logged.
  std::string log;

 private:
  struct Line;
  class LineLink;
  struct Game {
    Client client;
    std::vector<std::shared_ptr<Line>> lines;
    bool isOnline = true;
    double silentUntil = 0;
  };

  void StepServer();
  double Chance() { return std::uniform_real_distribution<>()(_luck); }

  double _time = 0;
  std::mt19937 _luck{1};
  std::vector<std::shared_ptr<Line>> _lines;  // their places are the server's link numbers
  std::unique_ptr<LastingLinks> _server;
  std::vector<std::unique_ptr<Game>> _games;  // none where one has ended
};
