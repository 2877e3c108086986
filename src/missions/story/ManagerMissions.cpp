#include "missions/story/ManagerMissions.h"

#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "missions/hud/MissionHUD.h"
#include "missions/story/MissionBase.h"

DESCRIBE(ManagerMissions, Component) {
  FIELD(hud);
  FIELD(listMission);
  FIELD(MaxCountAccessMissions);
}

thread_local Ref<ManagerMissions> ManagerMissions::instance;
thread_local Ref<MissionBase> ManagerMissions::currMission;

thread_local Event<> ManagerMissions::updateTarget, ManagerMissions::completeTarget;
thread_local Event<> ManagerMissions::startMission, ManagerMissions::completeMission, ManagerMissions::stopMission;
thread_local Event<EnemyBehavior&> ManagerMissions::killMob;
thread_local Event<> ManagerMissions::killPlayer;

void ManagerMissions::Wake() { instance = this; }

Ref<MissionBase> ManagerMissions::StartMissionWithId(const std::string&, bool) { return nullptr; }
void ManagerMissions::StopAllMission() {}
bool ManagerMissions::MissionIsComplete(const std::string&) const { return false; }
std::vector<TargetParameter> ManagerMissions::GetStartedTargetsAllMission() const { return {}; }

void ManagerMissions::LocalizeMissionText() {
  for (const auto& mission : startedMission)
    if (mission) ScriptLocalization::SetMissionLocalizatiion(*mission);
}

void ManagerMissions::CheckIsExistCompleteMissions() {}
void ManagerMissions::ShowInfoAndStartNewMissions() {}
void ManagerMissions::RemoveIdCurrentMissions(const MissionBase&) {}

void ManagerMissions::ShowNewMissionWindow(MissionBase&) {}
void ManagerMissions::HideMissionWindow() {}
void ManagerMissions::ShowMissionFalled(bool) {}
void ManagerMissions::ShowMissionCompleate() {}

void ManagerMissions::OnMissionFaled() {}
void ManagerMissions::OnCompleteMission() {}

void ManagerMissions::OnKillMob(EnemyBehavior& enemy) {
  if (instance) killMob(enemy);
}

void ManagerMissions::OnKillPlayer() {
  if (instance) killPlayer();
}
