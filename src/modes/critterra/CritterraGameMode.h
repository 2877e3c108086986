#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the hunt for creatures.
class CritterraGameMode : public TDMGameMode {
 public:
  void StartRound() override;
  void EndRound() override;
  TDMResult GetRoundResult() const override;
  bool DoesDrawCount() const override { return true; }
};
