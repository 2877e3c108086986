/*
 * Counts deaths for two kinds of step through the events killMob and killPlayer of
 * ManagerMissions. Each kind subscribes once the base start has succeeded and unsubscribes in
 * OnStopTarget, which is reached on completion and when the object is disabled in mid-run. Between
 * the two, kills go to CountOne, which completes the step when the goal is reached.
 */
#include "missions/story/MissionTargetKills.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "missions/story/ManagerMissions.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE(MissionTargetKillMob, MissionTargetBase) {
  FIELD(Aggressive);
  FIELD(Passive);
  FIELD(Civilian);
  FIELD(Police);
  FIELD(place);
}

DESCRIBE(MissionTargetKillPlayer, MissionTargetBase) {}

bool MissionTargetKillMob::OnStartTarget() {
  if (!MissionTargetBase::OnStartTarget()) return false;
  ManagerMissions::killMob.Add(this, &MissionTargetKillMob::OnKill);
  return true;
}

void MissionTargetKillMob::OnUpdateTarget() {
  // Two limits keep the pointer from flickering: it goes below 45, appears beyond 80, and is left
  // as it is in between. At 60 it is still there on the way in, but not yet back on the way out. A
  // zero place means that there is nowhere to lead him.
  constexpr float arrived = 45, away = 80;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (place == Vector3::Zero || !me || !PointerController::instance) return;
  const float distance = Distance(me->object.Position(), place);
  if (distance < arrived) Drop(pointer);
  else if (distance > away && !pointer)
    pointer = PointerController::instance->AddPointer(place + 2 * Vector3::Up, {.iconSpriteName = "skull"});
}

void MissionTargetKillMob::OnStopTarget() {
  MissionTargetBase::OnStopTarget();
  Drop(pointer);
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
    // A model without a case above doesn't count.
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
