#pragma once

#include "engine/core/Component.h"
#include "foundation/Team.h"

class RoomTimer;
class TeamController;

/// The match of two teams.
// STAND-IN: only the own side; no rounds or scores, and its base GameModeControllerBase is lacking
class TDMManager : public Component {
 public:
  static thread_local Ref<TDMManager> instance;

  Ref<TeamController> teamController;
  Ref<RoomTimer> roomTimer;

  /// The side of the player here; none until he has one.
  static Team MyTeam() { return _myTeam; }
  static void SetMyTeam(Team team) { _myTeam = team; }
  /// Whether a match with two sides is being played.
  static bool isTeamGameType();

  void Wake() override;
  void OnDestroy() override { _myTeam = Team::None; }

 private:
  static thread_local Team _myTeam;
};
