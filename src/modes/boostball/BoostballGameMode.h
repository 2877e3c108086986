#pragma once

#include <functional>

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the ball game of cars.
class BoostballGameMode : public TeamGameMode {
 public:
  bool IsAutoStart() const override { return true; }
  bool CanStartNow() const override;
  int FewestPlayers() const override { return 2; }
  void StartRound() override { StartRoundWithAction({}); }
  /// The action follows as soon as the player sees the field.
  void StartRoundWithAction(std::function<void()> onStart);
  void RestartRound() override;
  /// Into the next round of this match.
  void RestartBoostball();
  void EndRound() override;
  void ReportRound() const override;
  std::string EndGameModeTitle() const override;
  const char* PointsTerm() const override { return "Ball/Goals"; }
  bool DoesDrawCount() const override { return true; }
  /// Goals are few, but the ball is there for everybody.
  float PartTaken() const override;
};
