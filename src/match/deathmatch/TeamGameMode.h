#pragma once

#include "engine/core/Routine.h"
#include "match/rounds/DefaultGameMode.h"

/// Base of the modes with two teams.
class TeamGameMode : public DefaultGameMode {
 public:
  ~TeamGameMode() override { _switchMaster.Stop(); }

  /// With enough players on both sides.
  bool CanStartNow() const override;
  /// Of both sides together.
  virtual int FewestPlayers() const;
  void StartRound() override;
  void RestartRound() override;

  /// Where there is a flag to take.
  void ReportRound() const override;
  std::string EndGameModeTitle() const override;
  std::vector<PlayerInfoPanelParams> GetPlayersList(const PlayerFilter& filter = nullptr) override;
  PlayersScrollType TypeOfScrollForGameMode() const override { return PlayersScrollType::GeneralTeamMatch; }
  Ref<MatchSettings> GetMatchSettings() const override;

 protected:
  /// Whether the player here has a team, and each side that many who take part.
  bool HasReadyPlayers(int neededMates, int neededOthers) const;

 private:
  void BeginTeamRound();
  /// A master who gives this player no team is replaced, again and again.
  Routine SwitchMasterInSeconds(float seconds);

  RoutineHandle _switchMaster;
};

/// Team deathmatch.
class TDMGameMode : public TeamGameMode {
 public:
  void StartRound() override;
  void RestartRound() override;
  void RestartTeamMatch();
};
