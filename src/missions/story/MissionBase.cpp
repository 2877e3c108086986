/*
 * Takes a mission through its list of steps, stores which of them are done, and pays at the end.
 * OnUpdateMission drives the step at numCurStep, NextStepMission moves on when it is complete, and
 * after the last one OnCompleteMission gives money and experience. The stored marks are keyed by
 * the names of mission and target, so a template and its running copy read the same ones. A step
 * builds its key from curMission, so BindSteps has to run before a step is read, started or reset.
 */
#include "missions/story/MissionBase.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementLists.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "missions/story/MissionTargetKills.h"
#include "progression/levels/LevelManager.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "world/city/DistrictDetector.h"

DESCRIBE_RECORD(TargetParameter) {
  FIELD(target).Required();
  FIELD(maxValue);
  FIELD(nameIcon);
  FIELD(msgPurpose);
  FIELD(autoSaveValue);
  FIELD(showIndicator);
}

DESCRIBE(MissionBase, Component) {
  FIELD(nameScene);
  FIELD(offlineMission);
  FIELD(title);
  FIELD(msgPurpose);
  FIELD(msgManualStart);
  FIELD(msgManualEnd);
  FIELD(GiveMoney);
  FIELD(GiveExp);
  FIELD(GiveReputation);
  FIELD(listTargetParams);
  FIELD(NeedForceStop);
  FIELD(giver);
  FIELD(giverFace);
}

namespace {

constexpr std::string_view keyDoneBefore = "_Again";

}  // namespace

// --- A step ---

std::string TargetParameter::Key() const { return Join(curMission->object.name, "_", target->object.name); }

void TargetParameter::StartTarget() {
  UpdateIsCompletedTarget();
  if (isComplete) return;
  if (autoSaveValue) curValue = ZAVStorage::Get<int>(Key());
  // The target gets its goal and its count before OnStart. With a maxValue of 5 and a stored 3, it
  // begins at 3 of 5.
  target->curMission = curMission;
  target->needCountTarget = maxValue;
  target->curCountTarget = curValue;
  if (!isStarted) target->OnStart();
}

void TargetParameter::OnStopTarget() const { target->OnStopTarget(); }

void TargetParameter::UpdateValue() {
  // The target does the counting and the step mirrors it. The count is stored before the event, so
  // listeners find both up to date.
  curValue = target->curCountTarget;
  if (autoSaveValue) ZAVStorage::Set<int>(Key(), curValue);
  ManagerMissions::OnUpdateTargetValue();
}

void TargetParameter::SetIsCompletedTarget(bool value) {
  isComplete = value;
  const Ref<AllUnitaryAchievements> achievements = AllUnitaryAchievements::instance;
  // Counted when a step is marked as done, not when it is reset, and just for targets with a
  // checkpoint.
  if (value && achievements && target->object.Find<MissionTargetCheckpoint>())
    achievements->finishQuests_5_WithChepoints.Increment(1, true);
  ZAVStorage::Set<bool>(Join(Key(), keyCompleted), value);
  // A reset passes false and therefore raises no event.
  if (value) ManagerMissions::OnCompleteTarget();
}

void TargetParameter::UpdateIsCompletedTarget() { isComplete = ZAVStorage::Get<bool>(Join(Key(), keyCompleted)); }

void TargetParameter::ResetTarget() {
  curValue = 0;
  ZAVStorage::Set<int>(Key(), 0);
  SetIsCompletedTarget(false);
}

// --- The mission ---

void MissionBase::Wake() { BindSteps(); }

/// Each start begins anew, so that the steps of one that was broken off count for nothing.
void MissionBase::BindSteps() {
  for (TargetParameter& step : listTargetParams) {
    step.curMission = this;
    step.UpdateIsCompletedTarget();
  }
  // The marks are kept all together or not at all: with two of three steps done, all three are
  // cleared in memory. Storage is left untouched here.
  if (std::ranges::all_of(listTargetParams, &TargetParameter::isComplete)) return;
  for (TargetParameter& step : listTargetParams) step.isComplete = false;
}

void MissionBase::OnStartMission() {
  if (DistrictDetector::instance) startDistrictName = DistrictDetector::instance->GetCurrentDistrictName();
  // Without steps there is no update that could finish the mission, so it completes right at the
  // start.
  if (listTargetParams.empty()) return OnCompleteMission();
  if (!isCompleted) isStarted = true;
  numCurStep = 0;
  StartTargetCurrentStep();
}

/// In the lobby and on templates no step ever runs.
void MissionBase::StartTargetCurrentStep() {
  TargetParameter& step = listTargetParams.at(numCurStep);
  if (step.isStarted || !isStarted || !GameController::instance || object.IsTemplate()) return;
  step.StartTarget();
  ManagerMissions::OnUpdateTargetValue();  // what is counted is another thing now
}

void MissionBase::OnUpdateMission() {
  if (!isStarted) return;
  // After the last step numCurStep equals the size of the list, and at would throw. The manager
  // keeps clear of this by skipping completed missions.
  TargetParameter& step = listTargetParams.at(numCurStep);
  if (step.isStarted) step.target->OnUpdateTarget();
  // Tested after the target's update, so a step that is finished by it gives way to the next in
  // the same pass.
  if (step.isComplete) NextStepMission();
}

void MissionBase::NextStepMission() {
  if (isCompleted) return;
  // With three steps numCurStep runs through 0, 1 and 2, and reaching 3 completes the mission. It
  // stays at 3, which StartedTarget answers with null.
  if (++numCurStep == std::ssize(listTargetParams)) OnCompleteMission();
  else StartTargetCurrentStep();
}

void MissionBase::OnCompleteMission() {
  if (isCompleted) return;
  // Set before anything is paid, so a further call returns above and the reward is given once for
  // this copy.
  isCompleted = true;
  // Has to come before ManagerMissions::OnCompleteMission below, which clears the currMission that
  // is shown here.
  if (ManagerMissions::instance) ManagerMissions::instance->ShowMissionCompleate();
  {
    // With the marks that it is done, or a game that is killed now would offer and pay it again.
    const StoreTransaction transaction;
    settings::GiveCash(Money());
    LevelManager::AddExpiriance(GiveExp);
    ManagerMissions::OnCompleteMission();
    ZAVStorage::SaveAll(false);
  }
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_QUESTS_FINISHED, {{"Quest_Finish", title}});
}

void MissionBase::OnStopMission() {
  for (const TargetParameter& step : listTargetParams) step.OnStopTarget();
}

void MissionBase::ResetMission() {
  // Binds first, since ResetTarget needs curMission for its keys.
  BindSteps();
  for (TargetParameter& step : listTargetParams) {
    step.ResetTarget();
    step.OnStopTarget();
  }
  OnStartMission();
}

void MissionBase::TryAgain() {
  // Whoever lost the vehicle of the step before is put back into it and keeps his progress.
  // Otherwise the mission begins again from its first step.
  if (const Ref<MissionTargetHijackVehicle> vehicle = Vehicle()) vehicle->SeatPlayer();
  else ResetMission();
}

bool MissionBase::MissionIsComplete() {
  // Reads the stored marks afresh. As BindSteps leaves either all or none of them set, the loop
  // ends at the first step or stops every target and returns true.
  BindSteps();
  for (const TargetParameter& step : listTargetParams) {
    if (!step.isComplete) return false;
    step.OnStopTarget();
  }
  return true;
}

void MissionBase::OfferAgain() {
  // From here on WasDoneBefore holds, so the next completion pays half and the lobby ranks the
  // mission behind those never done.
  ZAVStorage::Set<bool>(Join(object.name, keyDoneBefore), true);
  BindSteps();
  for (TargetParameter& step : listTargetParams) step.ResetTarget();
}

bool MissionBase::WasDoneBefore() const { return ZAVStorage::Get<bool>(Join(object.name, keyDoneBefore)); }

// Whole numbers are halved downwards: 125 becomes 62.
int MissionBase::Money() const { return WasDoneBefore() ? GiveMoney / 2 : GiveMoney; }

const TargetParameter* MissionBase::StartedTarget() const {
  return numCurStep < std::ssize(listTargetParams) ? &listTargetParams[numCurStep] : nullptr;
}

const TargetParameter* MissionBase::Fight() const {
  const auto fight = std::ranges::find_if(listTargetParams, [](const TargetParameter& step) {
    return dynamic_cast<const MissionTargetKillMob*>(step.target.Get()) != nullptr;
  });
  return fight != listTargetParams.end() ? &*fight : nullptr;
}

Ref<MissionTargetHijackVehicle> MissionBase::Vehicle() const {
  // The first step has none before it, and a mission that has passed its last step has no vehicle
  // to return to.
  if (numCurStep < 1 || !StartedTarget()) return nullptr;
  return dynamic_cast<MissionTargetHijackVehicle*>(listTargetParams[numCurStep - 1].target.Get());
}

std::string MissionBase::StepMessage() const {
  if (!StartedTarget()) return "";
  const Ref<MissionTargetHijackVehicle> vehicle = Vehicle();
  const bool isLost = vehicle && !vehicle->IsDriven();
  // While the vehicle of the step before is not driven, its own message is shown again in place of
  // the present step's.
  const std::string& term = isLost ? vehicle->startMessageTerm : StartedTarget()->target->startMessageTerm;
  return term.empty() ? "" : ScriptLocalization::Get("new_Missions/" + term);
}

bool MissionBase::MissionWithCheckpoint() const {
  // Looks at the first step alone; a checkpoint later in the list does not count.
  return !listTargetParams.empty() && listTargetParams.front().target->object.Find<MissionTargetCheckpoint>();
}
