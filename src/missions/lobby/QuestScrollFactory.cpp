/*
 * Rebuilds the list of jobs from nothing whenever it is enabled: old rows are destroyed, then
 * AddRow copies the template once for each started target and once for each mission done today.
 * The number of rows made so far sets the place of the next one and, at the end, whether the
 * heading or the notice of no jobs is shown.
 */
#include "missions/lobby/QuestScrollFactory.h"

#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(butQuestInfo, Component) {
  FIELD(QuestText).Required();
  FIELD(QuestCompletedBG).Required();
  FIELD(CompletedText).Required();
  FIELD(OpenText);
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
  // Hidden at once, so a missing manager leaves an empty list without claiming that there are no
  // jobs.
  NoJobs->SetActive(false);
  for (const Ref<butQuestInfo>& row : _questContainer) Destroy(row->object);
  _questContainer.clear();
  if (!ManagerMissions::instance) return Log::Error("There are no missions to list");

  const std::vector<TargetParameter> jobs = ManagerMissions::instance->GetStartedTargetsAllMission();
  for (const TargetParameter& job : jobs) AddRow(job.curMission->title, job.isComplete);
  for (const Ref<MissionBase>& mission : ManagerMissions::instance->DoneToday()) {
    // Run before the title is read, which would otherwise go into the row as it stood.
    ScriptLocalization::SetMissionLocalizatiion(*mission);
    AddRow(mission->title, true);
  }
  LabelJobs->SetActive(!_questContainer.empty());
  NoJobs->SetActive(_questContainer.empty());
}

void QuestScrollFactory::AddRow(const std::string& title, bool isComplete) {
  butQuestInfo& row = Copy(*ContainerButtonMission, {.parent = ScrollPanel.Get()});
  // Counts the rows before this one: with a height of 60 the first lies at the template's place
  // and the third 120 below it. The row must therefore join the container last.
  const float down = ContainerButtonMission->ContainerGrid->height * static_cast<float>(_questContainer.size());
  row.object.SetLocalPosition(ContainerButtonMission->object.LocalPosition() - Vector3::Up * down);
  // The template is switched off in Start, and a copy may have taken that over.
  row.object.SetActive(true);
  row.QuestText->text = title;
  row.QuestCompletedBG->object.SetActive(isComplete);
  row.CompletedText->SetActive(isComplete);
  SetShown(row.OpenText, !isComplete);
  row.QuestCompletedBG->width = static_cast<float>(isComplete ? sizeLargeCompletedBG : sizeSmallCompletedBG);
  _questContainer.emplace_back(row);
}
