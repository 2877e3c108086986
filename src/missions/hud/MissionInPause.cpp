#include "missions/hud/MissionInPause.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MissionInPause, Component) {
  FIELD(card).Required();
  FIELD(title).Required();
  FIELD(task).Required();
}

void MissionInPause::OnEnable() {
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  card->SetActive(bool(mission));
  if (!mission) return;
  title->text = mission->title;
  task->text = mission->StepMessage();
}
