#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of the battle for flags that two teams fight in mechs.
class WalkingRobotsGameMode : public TDMGameMode {
 public:
  void EndRound() override;
  void ReportRound() const override;
};
