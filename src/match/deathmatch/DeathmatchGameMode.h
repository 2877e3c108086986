#pragma once

#include "match/rounds/DefaultGameMode.h"

/// Each against all; places go by the round's score.
class DeathmatchGameMode : public DefaultGameMode {
 public:
  /// Who holds the flag wins, not who scores.
  static bool IsForFlags();

  /// With two players.
  bool CanStartNow() const override;
  void StartRound() override;
  void RestartRound() override;
  Ref<MatchSettings> GetMatchSettings() const override;

  std::string EndGameModeTitle() const override;
  const char* PointsTerm() const override { return IsForFlags() ? "Hud/Flag" : "Hud/Kills"; }
  int PointsOf(const PlayerBehavior& player) const override;
  std::vector<PlayerInfoPanelParams> GetPlayersList(const PlayerFilter& filter = nullptr) override;
};
