#pragma once

#include "match/rounds/DefaultGameMode.h"

/// Each against all; places go by the round's score.
class DeathmatchGameMode : public DefaultGameMode {
 public:
  /// With two players.
  bool CanStartNow() const override;
  void StartRound() override;
  void RestartRound() override;
  Ref<MatchSettings> GetMatchSettings() const override;

  std::string EndGameModeTitle() const override;
  const char* PointsTerm() const override;
  int PointsOf(const PlayerBehavior& player) const override;
  std::vector<PlayerInfoPanelParams> GetPlayersList(const PlayerFilter& filter = nullptr) override;
};
