#include "missions/story/MissionBase.h"

#include "engine/core/content/Describe.h"
#include "missions/story/MissionTargetBase.h"

DESCRIBE_RECORD(TargetParameter) {
  FIELD(target).Required();
  FIELD(maxValue);
  FIELD(nameIcon);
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
}

void MissionBase::OnStartMission() {}
void MissionBase::OnUpdateMission() {}
void MissionBase::OnStopMission() {}
void MissionBase::ResetMission() {}
bool MissionBase::MissionIsComplete() { return false; }
void MissionBase::SetIsCompletedTarget(int, bool) {}
const TargetParameter* MissionBase::StartedTarget() const { return nullptr; }
bool MissionBase::MissionWithCheckpoint() const { return false; }
