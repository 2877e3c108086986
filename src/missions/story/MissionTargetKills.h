#pragma once

#include "missions/story/MissionTargetBase.h"

class EnemyBehavior;

/// Deaths of the computer's people, whoever causes them.
class MissionTargetKillMob : public MissionTargetBase {
 public:
  bool Aggressive = true, Passive = true, Civilian = true, Police = true;  // those that count

  bool OnStartTarget() override;
  void OnStopTarget() override;
  void OnShowStartMsg() override { Announce(messageStart()); }
  void OnDisable() override;

 private:
  void OnKill(EnemyBehavior& enemy);
};

/// Deaths of players.
// STAND-IN: nothing reports them, so no mission asks for them
class MissionTargetKillPlayer : public MissionTargetBase {
 public:
  bool OnStartTarget() override;
  void OnStopTarget() override;
  void OnShowStartMsg() override { Announce(messageStart()); }
  void OnDisable() override;
};
