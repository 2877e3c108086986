#pragma once

#include <functional>
#include <optional>

#include "match/rounds/MatchResultParams.h"
#include "support/TestMatch.h"

/// Some games that play rounds on the endless plain, without windows. Their players have the ids "p0", "p1" …
class TestRounds : public TestRooms {
 public:
  struct Map {
    TypeGame type = TypeGame::deathmath;
    int roundTime = 20;
    int pointsToWin = 0;
    std::string rule;               // a template below "GameTypeRules/"
    std::function<void()> level{};  // adds what stands in it
  };

  /// All have appeared and the round runs; `absent` more games wait outside.
  TestRounds(int games, Map map, int absent = 0);
  /// Into the room and its match; with the id of another game's player, if one is named.
  void Enter(int game, std::optional<int> playerOf = std::nullopt);

  /// As the game has it that runs.
  static PlayerBehavior& Player(int ofGame);
  void Put(int game, Vector3 place);
  /// What the victim's game does about a kill.
  void Score(int killer, int victim);
  int Points(int inGame, const std::string& participant);
  /// How its last round ended.
  MatchResultParams Result(int game);
  int EndedRounds(int game);
  void Seconds(double seconds) { Step(static_cast<int>(seconds * 20), 1 / 20.0); }

 private:
  Map _map;
};
