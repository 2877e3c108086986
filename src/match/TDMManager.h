#pragma once

#include "match/Team.h"

/// Team matches: the side of the player here.
class TDMManager {
 public:
  static Team MyTeam() { return _myTeam; }
  static void SetMyTeam(Team team) { _myTeam = team; }
  /// Whether a match with two sides is being played.
  static bool isTeamGameType();

 private:
  static thread_local Team _myTeam;
};
