#pragma once

#include "engine/maths/Vector.h"
#include "missions/story/MissionTargetBase.h"

class EnemyBehavior;
class PointerPanel;

/// Deaths of the computer's people, whoever causes them.
class MissionTargetKillMob : public MissionTargetBase {
 public:
  bool Aggressive = true, Passive = true, Civilian = true, Police = true;  // those that count
  Vector3 place;  // if any: they are met around there, and he is led to it

  Ref<PointerPanel> pointer;

  bool OnStartTarget() override;
  void OnUpdateTarget() override;
  void OnStopTarget() override;
  void OnShowStartMsg() override { Announce(messageStart()); }
  void OnDisable() override;

 private:
  void OnKill(EnemyBehavior& enemy);
};

/// Players whom the player defeats. The city's missions are played alone, so none of them asks for it.
class MissionTargetKillPlayer : public MissionTargetBase {
 public:
  bool OnStartTarget() override;
  void OnStopTarget() override;
  void OnShowStartMsg() override { Announce(messageStart()); }
  void OnDisable() override;
};
