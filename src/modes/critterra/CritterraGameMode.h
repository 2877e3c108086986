/*
 * Changes team deathmatch into the hunt by overriding its timing, round start, reporting and
 * points, and by letting a draw count.
 */
#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the hunt for creatures.
class CritterraGameMode : public TDMGameMode {
 public:
  float RoundSeconds() const override;
  void StartRound() override;
  void ReportRound() const override;
  bool DoesDrawCount() const override { return true; }
  const char* PointsTerm() const override { return "Creatures/Delivered"; }
  int PointsOf(const PlayerBehavior& player) const override;
};
