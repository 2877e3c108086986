/*
 * Runs a step in which gates are passed in the order of arrCheckpoint, against the clock if
 * useTimer is set. OnStartTarget takes the number of gates as the goal and shows the first;
 * OnChangeCheckPoint then moves on gate by gate until the last one completes the step.
 * curCountTarget is both the number of gates passed and the index of the next. Meanwhile
 * OnUpdateTarget watches the mission's vehicle and, while the player is out of it, leads him there
 * instead of to the gate.
 */
#include "missions/story/MissionTargetCheckpoint.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "match/GameController.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/hud/IndicatorMissions.h"
#include "missions/hud/MissionHUD.h"
#include "missions/hud/MissionNote.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(MissionTargetCheckpoint, MissionTargetTimer) {
  FIELD(triggerTarget);
  FIELD(arrCheckpoint);
}

void MissionTargetCheckpoint::Start() {
  if (curMission && curMission->isCompleted) ResetCheckpoint();
}

bool MissionTargetCheckpoint::OnStartTarget() {
  // Both counts are set before the base call, which compares them: a leftover 5 of 5 would
  // complete the step at once. With no gates, 0 of 0 does just that.
  curCountTarget = 0;
  needCountTarget = static_cast<int>(arrCheckpoint.size());
  if (!MissionTargetBase::OnStartTarget()) return false;
  curParametr().maxValue = needCountTarget;
  object.SetPosition({});
  ActivateCheckpoint(0);
  curParametr().UpdateValue();
  return true;
}

// Hides all gates, then activates the one at index and shows up to two after it. With 5 gates and
// index 3, gate 4 alone is shown ahead, since the loop ends at min(6, 5). After the last gate the
// index equals the count, and nothing changes here.
void MissionTargetCheckpoint::ActivateCheckpoint(int index) {
  const int count = static_cast<int>(arrCheckpoint.size());
  if (index < 0 || index >= count) return;
  ResetCheckpoint();
  PointTo(index);
  arrCheckpoint[index]->SetStateCheckpoint(stateCP::showAndActiv);
  for (int next = index + 1; next < std::min(index + 3, count); ++next)
    arrCheckpoint[next]->SetStateCheckpoint(stateCP::show);
}

void MissionTargetCheckpoint::PointTo(int index) {
  if (!pointer && PointerController::instance)
    pointer = PointerController::instance->AddPointer(arrCheckpoint[index]->object.Position(),
                                                      {.iconSpriteName = "flag", .multiplePointersOnTarget = true});
}

/// The gates wait for who has lost the vehicle that they are meant for.
void MissionTargetCheckpoint::OnUpdateTarget() {
  const Ref<MissionTargetHijackVehicle> vehicle = curMission->Vehicle();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!vehicle || !me || me->isDead()) return;
  const bool isLost = !vehicle->IsDriven();
  if (isLost) vehicle->LeadBack();
  // The exchange stores the new state and returns the old one, so the rest runs just in the frame
  // in which the vehicle is lost or regained. LeadBack stands above it because a vehicle that is
  // wrecked during the loss has to be noticed too.
  if (std::exchange(_isVehicleLost, isLost) == isLost) return;
  if (isLost) {
    Drop(pointer);
  } else {
    vehicle->StopLeading();
    PointTo(curCountTarget);
  }
  if (const Ref<MissionHUD> hud = ManagerMissions::instance->Hud()) hud->missionNote->ShowNoteText();
}

void MissionTargetCheckpoint::ResetCheckpoint() {
  const auto placeOf = [&](std::size_t index) {
    return index < arrCheckpoint.size() ? arrCheckpoint[index]->object.Position() : Vector3::Zero;
  };
  // Each gate learns the places of its neighbours, with Vector3::Zero where there is none: the
  // last of three gets the second's place and zero.
  for (std::size_t i = 0; i < arrCheckpoint.size(); ++i) {
    arrCheckpoint[i]->SetStateCheckpoint(stateCP::hide);
    arrCheckpoint[i]->SetArrowTarget(i == 0 ? Vector3::Zero : placeOf(i - 1), placeOf(i + 1));
  }
}

void MissionTargetCheckpoint::OnChangeCheckPoint(CheckpointForMT&) {
  if (curParametr().isComplete) return;
  ++curCountTarget;
  // The clock starts at the first gate, so the way there costs no time.
  if (curCountTarget == 1 && useTimer) StartTimer(true);
  ActivateCheckpoint(curCountTarget);
  curParametr().UpdateValue();
  if (curCountTarget >= needCountTarget) CompleteTarget();
}

void MissionTargetCheckpoint::OnTimeStart() {
  if (IndicatorMissions::instance) IndicatorMissions::instance->SetActiveTimer(true, static_cast<int>(timeForComplete));
  if (const Ref<MissionHUD> hud = ManagerMissions::instance->Hud()) hud->missionNote->ShowNoteText();
}

void MissionTargetCheckpoint::OnUpdateTimer() {
  if (IndicatorMissions::instance) IndicatorMissions::instance->SetTime(static_cast<int>(remainingTime));
}

void MissionTargetCheckpoint::OnTimeOut() {
  if (curParametr().isComplete) return;
  ManagerMissions::OnMissionFaled();
  if (IndicatorMissions::instance) IndicatorMissions::instance->SetActiveTimer(false, 0);
  // Sets the count back to 0 and shows the first gate again. The clock was stopped before this
  // call and starts afresh when that gate is passed.
  OnStartTarget();
}

void MissionTargetCheckpoint::OnStopTarget() {
  // Read before the base call, which clears isStarted.
  const bool wasRunning = IsRunning();
  MissionTargetTimer::OnStopTarget();
  if (!GameController::instance || object.IsTemplate()) return;
  if (IndicatorMissions::instance) IndicatorMissions::instance->SetActiveTimer(false, 0);
  Drop(pointer);
  if (const Ref<MissionTargetHijackVehicle> vehicle = curMission ? curMission->Vehicle() : nullptr)
    vehicle->StopLeading();  // he may drive another one
  ResetCheckpoint();
  ResetTimer();

  // Not when a later step ends: he may need that vehicle.
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<EntityBehavior> ride = me ? me->CurrentCar() : nullptr;
  // Completion arrives here with all gates passed. A step stopped at 2 of 5 leaves him in his
  // seat.
  if (wasRunning && curCountTarget == needCountTarget && ride && ride->Type != CarType::Motorcycle)
    me->GetOutOfCar(true);
}

void MissionTargetCheckpoint::OnShowStartMsg() {
  Announce(ScriptLocalization::Get("Game_Common/start_mis_checkpoint"));
}

void MissionTargetCheckpoint::OnDisable() {
  if (IsRunning()) OnStopTarget();
}
