#pragma once

#include "match/deathmatch/TDMManager.h"

/// Zombies against humans, and the dead come back on their own side. Every death is a point for the others.
class ZombieManager : public TDMManager {
 public:
  static thread_local Ref<ZombieManager> instance;

  /// The player here has killed somebody.
  void OnKillPlayer();
  int PointsForKill(Team killers) const override;

  void Wake() override;

 protected:
  TypeGame GameType() const override { return TypeGame::Zombie; }
  void Pay(const Verdict& verdict) const override;
  void ShowResult(const Verdict& verdict) const override;
};
