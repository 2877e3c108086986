#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/content/Value.h"
#include "engine/network/NetProperties.h"
#include "foundation/Team.h"
#include "match/rounds/MatchResultParams.h"
#include "match/rounds/PlayerInfoPanelParams.h"

/// How a round has ended, as its master says it for all. Results, lists, medals and pay come from here alone, whenever
/// a game gets to read it: the room may play the next round by then.
struct Verdict {
  struct Player {
    std::string id;  // the backend's, in his own words
    int number = 0;  // in the room
    std::string name;
    Team side = Team::None;
    int score = 0, points = 0;
  };

  double round = 0;  // by the moment of its beginning
  double end = 0;
  Team winner = Team::None;
  bool wasPlayed = false;       // else nobody has won
  int one = 0, two = 0;         // what the teams have scored
  std::string pointsTerm;       // what the points of the players are
  std::vector<Player> players;  // the best first; then, without names, those of the teams who were gone

  /// By what this game knows.
  static Verdict Judge(double round, double end);
  /// As it stands in the room, which keeps the last three.
  static std::optional<Verdict> Of(double round);
  static bool IsGiven(double round);
  void AddTo(NetProperties& room) const;

  int PlayerCount() const;

  // --- For the one who plays here ---
  Team MySide() const;
  MatchResultParams MyResult() const;
  TDMResult ResultOf(Team side) const;
  int ScoreOf(Team side) const { return side == Team::One ? one : two; }
  /// Of that side, or of all.
  std::vector<PlayerInfoPanelParams> Rows(std::optional<Team> side = std::nullopt) const;

 private:
  const Player* Me() const;
  Team DecideTeams() const;
};
