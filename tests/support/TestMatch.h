#pragma once

#include "combatants/player/PlayerBehavior.h"
#include "match/GameController.h"
#include "support/TestRooms.h"

/// A match on an endless plain at height 0, in the game that runs: eight spawn points, 10 m apart.
void OpenMatch(TypeGame type = TypeGame::deathmath);
/// A level of the game, such as "pvp1_island", and what he owns.
void OpenLevel(const std::string& scene);
/// The player's character, as the game makes it. It waits at the parking place for its first spawn.
PlayerBehavior& JoinMatch();
/// Both at once, for a player who is alone and offline. He stands on his own feet.
PlayerBehavior& PlayOffline(TypeGame type);
PlayerBehavior& PlayOffline(const std::string& scene);

/// These have come from the lobby as one party, and the match has numbered it.
void FormParty(TestRooms& games, const std::vector<int>& members, int number);

/// Some games in one match, each with its character.
///
///   TestMatch match(2);
///   match.In(1, [&] { match.Player(0).SetPoints(3); });   // the copy that the second game has of the first player
class TestMatch : public TestRooms {
 public:
  explicit TestMatch(int games, TypeGame type = TypeGame::deathmath);

  /// As the game has it that runs.
  PlayerBehavior& Player(int ofGame) const { return *GameController::instance->FindPlayerViewId(_views[ofGame]); }
  void SpawnAll();
  void Seconds(double seconds) { Step(static_cast<int>(seconds * 30), 1 / 30.0); }

 private:
  std::vector<int> _views;
};
