#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of two teams that steal each other's blocks and build roads into the sky.
class SkyBlockGameMode : public TDMGameMode {
 public:
  void StartRound() override;
  void RestartRound() override;
  void EndRound() override;
  void ReportRound() const override;
  std::string EndGameModeTitle() const override;
  bool DoesDrawCount() const override { return true; }
  const char* PointsTerm() const override { return "SkyBlocks/Delivered"; }
  int PointsOf(const PlayerBehavior& player) const override;
};
