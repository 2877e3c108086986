#pragma once

#include <optional>
#include <vector>

#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "match/rounds/GameModeControllerBase.h"

class NetPlayer;
class PlayerBehavior;
class TeamController;

/// The match of two teams, and base of the modes that differ from it only in who they are.
class TDMManager : public GameModeControllerBase {
 public:
  static thread_local Ref<TDMManager> instance;

  Ref<TeamController> teamController;
  Team winnerOfTies = Team::None;  // a side that only has to hold out

  /// The side of the player here; none until he has one.
  static Team MyTeam() { return _myTeam; }
  static void SetMyTeam(Team team) { _myTeam = team; }
  static Team enemyTeam() { return _myTeam == Team::One ? Team::Two : Team::One; }
  /// Whether a match with two sides is being played.
  static bool isTeamGameType();
  /// Tells all whether the player here takes part in the round.
  static void SetStartPVP(bool hasStarted);

  /// In the game of the one who was killed: that team scores.
  void KillPlayer(PlayerBehavior& killed, Team team);
  /// The player here joins the next round.
  void Restart();
  Participant GetParticipant() const override { return MatchTeam{_myTeam}; }
  bool TimerIsStarted() const;
  /// Only the master's count.
  void AddTeamPoints(Team team, int value);
  void SetPlayerPoint(NetPlayer& player, int value);

  /// While he is dead he may watch his mates.
  std::vector<Ref<PlayerBehavior>> MatesInPlay() const;
  void UpdateSpectatorTargetsStart();
  void UpdateSpectatorTargetsStop() { _spectatorTargets.Stop(); }

  void Wake() override;
  void OnEnable() override;
  void OnDestroy() override { _myTeam = Team::None; }

 protected:
  virtual TypeGame GameType() const { return GameTypes::TeamBattles; }
  void ShowResult(const Verdict& verdict) const override;
  void Close() override;

 private:
  void GoToOwnSide(PlayerBehavior& player);
  Routine UpdateSpectatorTargets();

  static thread_local Team _myTeam;
  std::optional<Team> _teamInLife;  // for which he has come down
  RoutineHandle _spectatorTargets;
};
