#pragma once

#include "foundation/runtime/StopWatch.h"
#include "match/deathmatch/DeathmatchGameMode.h"

/// The rules of the battle royale: who is dead is out, and the last one or the last party wins.
class BrawlfieldsGameMode : public DeathmatchGameMode {
 public:
  /// Once there are enough players.
  bool IsAutoStart() const override { return true; }
  void StartRound() override;
  void RestartRound() override;
  void EndRound() override;
  bool TakesLatecomers() const override;
  Ref<MatchSettings> GetMatchSettings() const override;
  float PartTaken() const override;

 private:
  StopWatch _stopWatch;
};
