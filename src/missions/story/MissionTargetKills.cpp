#include "missions/story/MissionTargetKills.h"

#include "engine/core/content/Describe.h"
#include "missions/story/ManagerMissions.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE(MissionTargetKillMob, MissionTargetBase) {
  FIELD(Aggressive);
  FIELD(Passive);
  FIELD(Civilian);
  FIELD(Police);
}

DESCRIBE(MissionTargetKillPlayer, MissionTargetBase) {}

bool MissionTargetKillMob::OnStartTarget() {
  if (!MissionTargetBase::OnStartTarget()) return false;
  ManagerMissions::killMob.Add(this, &MissionTargetKillMob::OnKill);
  return true;
}

void MissionTargetKillMob::OnStopTarget() {
  MissionTargetBase::OnStopTarget();
  ManagerMissions::killMob.RemoveAll(this);
}

void MissionTargetKillMob::OnDisable() {
  if (IsRunning()) OnStopTarget();
}

void MissionTargetKillMob::OnKill(EnemyBehavior& enemy) {
  const auto counts = [&] {
    switch (enemy.behaviorModel) {
      case BehaviorModel::Aggressive:
        return Aggressive;
      case BehaviorModel::Passive:
        return Passive;
      case BehaviorModel::Civilian:
        return Civilian;
      case BehaviorModel::Police:
        return Police;
    }
    return false;
  };
  if (counts()) CountOne();
}

bool MissionTargetKillPlayer::OnStartTarget() {
  if (!MissionTargetBase::OnStartTarget()) return false;
  ManagerMissions::killPlayer.Add(this, &MissionTargetKillPlayer::CountOne);
  return true;
}

void MissionTargetKillPlayer::OnStopTarget() {
  MissionTargetBase::OnStopTarget();
  ManagerMissions::killPlayer.RemoveAll(this);
}

void MissionTargetKillPlayer::OnDisable() {
  if (IsRunning()) OnStopTarget();
}
