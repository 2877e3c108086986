/*
 * Shows the progress of the current mission step and its remaining time. The events of
 * ManagerMissions make InitMissions read the step again, and the index it keeps in `count` is what
 * SetVisible later uses to show or hide the same step. The timer is driven separately, through
 * SetActiveTimer and SetTime.
 */
#include "missions/hud/IndicatorMissions.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetBase.h"

DESCRIBE(IndicatorMissions, Component) {
  FIELD(timerMission).Required();
  FIELD(targetMission).Required();
  FIELD(targetIcon).Required();
  FIELD(timerLabel).Required();
  FIELD(targetLabel).Required();
}

thread_local Ref<IndicatorMissions> IndicatorMissions::instance;

void IndicatorMissions::OnEnable() {
  InitMissions();
  ManagerMissions::updateTarget.Add(this, &IndicatorMissions::InitMissions);
  // OnDisable leaves this subscription in place, so it is removed first; otherwise enabling again
  // would add it twice.
  ManagerMissions::completeMission.Remove(this, &IndicatorMissions::InitMissions);
  ManagerMissions::completeMission.Add(this, &IndicatorMissions::InitMissions);
}

void IndicatorMissions::OnDisable() { ManagerMissions::updateTarget.Remove(this, &IndicatorMissions::InitMissions); }

void IndicatorMissions::InitMissions() {
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  if (!ManagerMissions::instance || !mission) return;
  count = mission->numCurStep;
  // May be null, in which case the panel is hidden.
  const TargetParameter* step = mission->StartedTarget();
  const bool isShown = step && step->showIndicator;
  if (isShown) {
    targetIcon->sprite = step->nameIcon;
    targetLabel->text = Join(step->curValue, "/", step->maxValue);
  }
  targetMission->SetActive(isShown);
}

void IndicatorMissions::SetActiveTimer(bool val, int time) {
  // Less than one second hides the timer even if `val` is true.
  if (val && time >= 1) SetTime(time);
  else timerMission->SetActive(false);
}

void IndicatorMissions::SetTime(int timeInSec) {
  timerMission->SetActive(true);
  const auto twoDigits = [](int number) { return Join(number < 10 ? "0" : "", number); };
  // 125 seconds become 02:05.
  timerLabel->text = Join(twoDigits(timeInSec / 60), ":", twoDigits(timeInSec % 60));
}

void IndicatorMissions::SetVisible(bool val) {
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  // `count` may lie past the last step, and must not be used as an index then.
  if (!mission || !instance || instance->count >= std::ssize(mission->listTargetParams)) return;
  const TargetParameter& step = mission->listTargetParams[instance->count];
  instance->targetMission->SetActive(val && step.showIndicator);
  if (step.target->ShowTimer()) instance->SetActiveTimer(val, 0);
}
