/*
 * Runs the lobby's mission screen, its list and the banners for completed missions. The choice is
 * held in ManagerMissions::currMission: a tapped row writes it, and the rows, the details and the
 * arrow read it. The banners form a chain: Start asks ManagerMissions for completed missions, and
 * each banner that has left makes it ask again.
 */
#include "missions/lobby/MissionList.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/Showing.h"
#include "missions/hud/MissionBanners.h"
#include "missions/hud/MissionWindows.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(ManagerHUDMissionLobby, Component) {
  FIELD(scrollMissions);
  FIELD(winNewMission).Required();
  FIELD(winCompleteMission).Required();
  FIELD(labelJobs);
  FIELD(allDone);
  OPERATION(ShowPanelScrollMissions);
  OPERATION(CloseWindowNewMission);
  OPERATION(SeekGiver);
}

DESCRIBE(ManagerScrollMissions, Component) {
  FIELD(exampleBut).Required();
  FIELD(gridScript).Required();
  // CallLater reaches these two by name as a string, so a renamed method needs its strings below
  // changed too.
  OPERATION(UpdateListMissions);
  OPERATION(Sort);
}

DESCRIBE(ButScrollMission, Component) {
  FIELD(iconMission).Required();
  FIELD(lbTitleMission).Required();
  FIELD(iconPVP);
  FIELD(iconPVE);
  FIELD(chosen);
  OPERATION(Mission_click);
}

DESCRIBE(MainMenuMissionArrow, Component) { FIELD(PVP).Required(); }

// Each thread has its own copy of these, filled only on the thread where Wake ran. The code below
// checks them before use, as their objects may not have woken yet.
thread_local Ref<ManagerHUDMissionLobby> ManagerHUDMissionLobby::instance;
thread_local Ref<ManagerScrollMissions> ManagerScrollMissions::instance;
thread_local Ref<MainMenuMissionArrow> MainMenuMissionArrow::instance;

// --- The screen ---

void ManagerHUDMissionLobby::Wake() {
  instance = this;
  HideAllWindow();
}

void ManagerHUDMissionLobby::HideAllWindow() {
  SetActiveScrollMissions(false);
  winNewMission->object.SetActive(false);
  winCompleteMission->object.SetActive(false);
}

void ManagerHUDMissionLobby::Start() {
  // Listens before the first check below, so that the end of the first banner is not missed.
  winCompleteMission->hasLeft.Add(this, &ManagerHUDMissionLobby::CloseWindowCompleteMission);
  ManagerMissions::soughtGiver.clear();  // he is sought for one visit to the city
  if (!ManagerMissions::instance) return;
  ManagerMissions::instance->TakeUpCompletedMissions();
  ManagerMissions::instance->CheckIsExistCompleteMissions();
}

void ManagerHUDMissionLobby::SetActiveScrollMissions(bool val) { SetShown(scrollMissions, val); }

/// One of them is always shown: other screens forget which it was.
void ManagerHUDMissionLobby::ShowPanelScrollMissions() {
  SetActiveScrollMissions(true);
  // A reference, so the line below does not merely pick what to show: it makes the first started
  // mission the current one for everybody. A choice made earlier is kept.
  Ref<MissionBase>& shown = ManagerMissions::currMission;
  if (const auto& missions = ManagerMissions::instance; !shown && missions && !missions->startedMission.empty())
    shown = missions->startedMission.front();
  if (shown) ShowWindowNewMission(*shown);
  else winNewMission->object.SetActive(false);
}

void ManagerHUDMissionLobby::CloseWindowNewMission() { SetActiveScrollMissions(false); }

void ManagerHUDMissionLobby::ShowWindowNewMission(MissionBase& needMis) {
  winNewMission->object.SetActive(true);
  winNewMission->UpdateParametrMission(needMis);
  winNewMission->ShowWindow(true);
}

void ManagerHUDMissionLobby::SeekGiver() {
  // Without a current mission the giver sought before is left as he was.
  if (ManagerMissions::currMission) ManagerMissions::soughtGiver = ManagerMissions::currMission->giver;
}

// --- What was done ---

void ManagerHUDMissionLobby::ShowWindowCompleteMission(MissionBase& needMis) {
  winCompleteMission->UpdateParametrMission(needMis);
  winCompleteMission->object.SetActive(true);
  winCompleteMission->ShowWindow(true);
}

void ManagerHUDMissionLobby::CloseWindowCompleteMission() {
  // Switched off before the check, since the next mission uses the same banner and would be hidden
  // if this came after.
  winCompleteMission->object.SetActive(false);
  if (ManagerMissions::instance) ManagerMissions::instance->CheckIsExistCompleteMissions();
}

// --- The list ---

void ManagerScrollMissions::OnEnable() { CallLater("UpdateListMissions", 0.03f); }

void ManagerScrollMissions::UpdateListMissions() {
  if (!ManagerMissions::instance) return;
  const std::vector<Ref<MissionBase>>& missions = ManagerMissions::instance->startedMission;
  // Brings the rows to the number of missions, so the index below is valid in both lists.
  SetButtonCount(static_cast<int>(missions.size()));
  for (std::size_t i = 0; i < missions.size(); ++i) listButton[i]->SetInfoMission(*missions[i]);
  Sort();
  CallLater("Sort", 0.2f);
}

void ManagerScrollMissions::SetButtonCount(int needCount) {
  while (std::ssize(listButton) < needCount) {
    ButScrollMission& row = Copy(*exampleBut, {.parent = &gridScript->object});
    row.object.SetActive(true);
    listButton.emplace_back(row);
  }
  // Removes from the end: with 5 rows and 3 needed, the last two go. The object is destroyed
  // before pop_back drops the Ref that leads to it.
  for (; std::ssize(listButton) > needCount; listButton.pop_back()) Destroy(listButton.back()->object);
  const Ref<ManagerHUDMissionLobby> lobby = ManagerHUDMissionLobby::instance;
  // The rows are right by now; without the lobby only its two labels are left alone.
  if (!lobby) return;
  SetShown(lobby->labelJobs, needCount > 0);
  SetShown(lobby->allDone, needCount == 0);
}

void ManagerScrollMissions::Sort() { gridScript->LayOut(); }

void ButScrollMission::SetInfoMission(MissionBase& curMis) {
  _currMission = curMis;
  // A fight takes precedence over the started target. Both can be null, and the pointer is used
  // only within this call.
  const TargetParameter* step = curMis.Fight() ? curMis.Fight() : curMis.StartedTarget();
  iconMission->sprite = step ? step->nameIcon : "";
  lbTitleMission->text = curMis.title;
  SetShown(iconPVE, curMis.offlineMission);
  SetShown(iconPVP, !curMis.offlineMission);
}

void ButScrollMission::Mission_click() {
  if (!_currMission) return;
  // Set before the arrow is changed, because ChangeArrow reads it.
  ManagerMissions::currMission = _currMission;
  if (MainMenuMissionArrow::instance) MainMenuMissionArrow::instance->ChangeArrow();
  if (ManagerHUDMissionLobby::instance) ManagerHUDMissionLobby::instance->ShowWindowNewMission(*_currMission);
}

// Compared on every update, so the frame also follows a choice made elsewhere. The first test
// keeps a row without a mission from matching when no mission is current.
void ButScrollMission::Update() { SetShown(chosen, _currMission && _currMission == ManagerMissions::currMission); }

void MainMenuMissionArrow::ChangeArrow() {
  SetShown(PVP, ManagerMissions::currMission && !ManagerMissions::currMission->offlineMission);
}
