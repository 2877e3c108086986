#pragma once

#include "foundation/Team.h"
#include "foundation/runtime/GameTimer.h"
#include "match/objectives/GameTypeRulesControlPoints.h"
#include "match/teams/SpawnPointChief.h"

struct AssaultSpawnPoint {
  SpawnCollection teamSpawnPoints;
};

/// One team holds the points from the start. The other wins by capturing one and keeping it for a time.
class GameTypeRulesAssault : public GameTypeRulesControlPointBase {
 public:
  Team _defendTeam = Team::None, _attackTeam = Team::None;
  std::string goalOfDefenders;
  float _attackersTimeToWin = 0;  // seconds
  // While the defenders hold all, and after the attackers have captured one:
  std::vector<AssaultSpawnPoint> defendTeamAssaultSpawnPoints, attackTeamAssaultSpawnPoints;

  void Start() override;
  void Update() override;
  void OnDestroy() override;

 protected:
  std::string Goal() const override;

 private:
  void FollowPoints(ControllablePoint&);
  void EndRoundImmediately();
  void EndRound();
  void SetSpawnPoint(std::size_t stage);
  void ShowTimerBar(bool isShown);

  GameTimer _timer;
  Team _team = Team::None;  // that the bar speaks to
};
