#include "missions/lobby/QuestScrollFactory.h"

#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(butQuestInfo, Component) {
  FIELD(QuestText).Required();
  FIELD(QuestCompletedBG).Required();
  FIELD(CompletedText).Required();
  FIELD(ContainerGrid).Required();
}

DESCRIBE(QuestScrollFactory, Component) {
  FIELD(ScrollPanel).Required();
  FIELD(NoJobs).Required();
  FIELD(LabelJobs).Required();
  FIELD(ContainerButtonMission).Required();
  FIELD(sizeSmallCompletedBG);
  FIELD(sizeLargeCompletedBG);
}

void QuestScrollFactory::Start() { ContainerButtonMission->object.SetActive(false); }

void QuestScrollFactory::OnEnable() {
  NoJobs->SetActive(false);
  for (const Ref<butQuestInfo>& row : _questContainer) Destroy(row->object);
  _questContainer.clear();
  if (!ManagerMissions::instance) return Log::Error("There are no missions to list");

  const std::vector<TargetParameter> jobs = ManagerMissions::instance->GetStartedTargetsAllMission();
  LabelJobs->SetActive(!jobs.empty());
  NoJobs->SetActive(jobs.empty());
  Vector3 place = ContainerButtonMission->object.LocalPosition();
  for (const TargetParameter& job : jobs) {
    butQuestInfo& row = Copy(*ContainerButtonMission, {.parent = ScrollPanel.Get()});
    row.object.SetLocalPosition(place);
    row.object.SetActive(true);
    row.QuestText->text = job.curMission->title;
    row.QuestCompletedBG->object.SetActive(job.isComplete);
    row.CompletedText->SetActive(job.isComplete);
    row.QuestCompletedBG->width = static_cast<float>(job.isComplete ? sizeLargeCompletedBG : sizeSmallCompletedBG);
    _questContainer.emplace_back(row);
    place.y -= ContainerButtonMission->ContainerGrid->height;
  }
}
