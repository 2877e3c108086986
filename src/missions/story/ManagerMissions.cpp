#include "missions/story/ManagerMissions.h"

#include "foundation/languages/ScriptLocalization.h"
#include "missions/story/MissionBase.h"

DESCRIBE(ManagerMissions, Component) {}

thread_local Ref<ManagerMissions> ManagerMissions::instance;

thread_local Event<EnemyBehavior&> ManagerMissions::mobKilled;

void ManagerMissions::OnKillMob(EnemyBehavior& enemy) {
  if (instance) mobKilled(enemy);
}

void ManagerMissions::Wake() { instance = this; }

void ManagerMissions::LocalizeMissionText() {
  for (const auto& mission : startedMission)
    if (mission) ScriptLocalization::SetMissionLocalizatiion(*mission);
}
