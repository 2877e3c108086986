#pragma once

#include "match/deathmatch/DeathmatchGameMode.h"

/// The rules of the mech battle: each against all, and each begins on foot and calls his mech.
class MechdropV2GameMode : public DeathmatchGameMode {
 public:
  void StartRound() override;
  void RestartRound() override;
  void EndRound() override;
};
