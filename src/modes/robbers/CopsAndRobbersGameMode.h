#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the chase between cops and robbers.
class CopsAndRobbersGameMode : public TeamGameMode {
 public:
  bool enoughPlayers = false;  // the player here is in a round that runs

  bool IsAutoStart() const override { return true; }
  bool CanStartNow() const override;
  void StartRound() override;
  void RestartRound() override;
  void EndRound() override;

  std::string GameModeTitle() const override;
  std::string EndGameModeTitle() const override;
  void ReportRound() const override;
  float GetTimeForRespawn(Team team) const override;

 private:
  void ShowTitle() const;
};
