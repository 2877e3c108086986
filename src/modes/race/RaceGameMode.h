#pragma once

#include "match/rounds/DefaultGameMode.h"

/// The rules of a race. Its controller decides when it begins and ends.
class RaceGameMode : public DefaultGameMode {
 public:
  bool IsAutoStart() const override { return true; }
  void StartRound() override;
  /// Another race, once this player has finished.
  void RestartRound() override;
  void EndRound() override {}
  bool TakesLatecomers() const override;

  std::string EndGameModeTitle() const override;
  PlayersScrollType TypeOfScrollForGameMode() const override { return PlayersScrollType::Race; }
  /// By the times at the finish, as soon as this player has one.
  std::vector<PlayerInfoPanelParams> GetPlayersList(const PlayerFilter& filter = nullptr) override;
  float TakeShare(double moment) override;
};
