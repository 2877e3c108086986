#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the tank battle. It is fought once in a room: whoever plays on looks for another.
class TanksGameMode : public TeamGameMode {
 public:
  void StartRound() override;
  void RestartRound() override;
  void EndRound() override;
  bool TakesLatecomers() const override;
  std::string EndGameModeTitle() const override;
  Ref<MatchSettings> GetMatchSettings() const override;

 private:
  static void GoOn();
};
