/*
 * Shows a new, a completed or a lost mission and turns the player's answers into calls on
 * ManagerMissions. The completed and lost windows share Fade, which blends the whole panel; the
 * new one shows its panel at once and leaves the movement to its parts. All three take their texts
 * from the mission in UpdateParametrMission, and the Hide methods of the completed and lost
 * windows also set time running again.
 */
#include "missions/hud/MissionWindows.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "foundation/animations/MyMiniTween.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "lobby/widgets/Dialogs.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "weapons/aiming/AimsController.h"

DESCRIBE(MissionWindow, Component) {
  FIELD(widget);
  FIELD(face);
}

DESCRIBE(WindowNewMission, MissionWindow) {
  FIELD(lbTitleMis).Required();
  FIELD(lbPurposMis).Required();
  FIELD(lbManualMis).Required();
  FIELD(lbGiveMoney).Required();
  FIELD(lbGiveExp).Required();
  FIELD(lbGiveRep).Required();
  FIELD(tutorialEnabler);
  FIELD(messageBox);
  OPERATION(StartMission);
  OPERATION(HideMission);
}

DESCRIBE(WindowCompleteMissionWithMsg, MissionWindow) {
  FIELD(lbTitelMission).Required();
  FIELD(lbMsgMision).Required();
  FIELD(lbGiveMoney).Required();
  FIELD(lbGiveExp).Required();
  FIELD(lbGiveReputation).Required();
  OPERATION(Hide);
}

DESCRIBE(WindowLostMissionMsg, MissionWindow) {
  FIELD(lbTitelMission).Required();
  OPERATION(Hide);
  OPERATION(Restart);
  OPERATION(QuitMission);
}

namespace {

void ShowMovingParts(const SceneObject& window, bool isShown) {
  for (const Ref<MyMiniTween>& part : window.FindAllBelow<MyMiniTween>()) part->Show(isShown);
}

/// A window that is gone takes no touches.
void Fade(const Ref<Panel>& panel, bool isShown) {
  // Stops the opposite fade, whose end would otherwise set the object's active state against the
  // latest call.
  Tweens::KillAllOf(*panel);
  // Switched on before the fade in, but switched off only when the fade out has ended, so that it
  // can be seen.
  if (isShown) panel->object.SetActive(true);
  ShowMovingParts(panel->object, isShown);
  Tweens::Value(*panel, &Panel::alpha, isShown ? 1 : 0, 0.2f)
      .Target(panel)
      .RealTime()
      .OnComplete(panel, [panel, isShown] { panel->object.SetActive(isShown); });
}

}  // namespace

void MissionWindow::Wake() {
  if (!widget) widget = object.Find<Panel>();
  widget->alpha = 0;
}

void MissionWindow::ShowMission(MissionBase& mission) {
  curMission = mission;
  if (face) face->texture = mission.giverFace;
}

// --- A new mission ---

void WindowNewMission::ShowWindow(bool val) {
  // The enabler doubles as the sign that the window is open. Closing it a second time returns
  // here, before the aims are switched on; without an enabler each call goes through.
  if (!val && tutorialEnabler && !tutorialEnabler->IsActiveSelf()) return;  // or the dead would get a crosshair
  SetShown(tutorialEnabler, val);
  if (AimsController::instance) AimsController::instance->ToggleAimsActive(!val);
  widget->object.SetActive(true);
  // Full alpha both ways, because the moving parts do the showing and hiding. It also lifts the 0
  // that Wake has set.
  widget->alpha = 1;
  ShowMovingParts(object, val);
}

void WindowNewMission::UpdateParametrMission(MissionBase& needMis) {
  ShowMission(needMis);
  // Comes before the labels are filled, as they take their texts from the mission itself.
  ScriptLocalization::SetMissionLocalizatiion(needMis);
  // StartNewMission passes on this object name, not the title, so the mission is looked up by
  // something that does not change with the language.
  missionName = needMis.object.name;
  lbTitleMis->text = needMis.title;
  lbPurposMis->text = needMis.msgPurpose;
  lbManualMis->text = needMis.msgManualStart;
  lbGiveMoney->text = ToText(needMis.Money());
  lbGiveExp->text = ToText(needMis.GiveExp);
  lbGiveRep->text = ToText(needMis.GiveReputation);
}

void WindowNewMission::StartMission() {
  // With no current mission it starts at once. Otherwise the box asks first, and the start waits
  // in the callback.
  if (!ManagerMissions::currMission) return StartNewMission();
  messageBox->Show("Game_Pause/lb_mission_prigress_lost", [this] { StartNewMission(); });
}

void WindowNewMission::StartNewMission() { ManagerMissions::instance->StartMissionWithId(missionName, true); }

void WindowNewMission::HideMission() { ManagerMissions::instance->HideMissionWindow(); }

// --- It is done ---

void WindowCompleteMissionWithMsg::ShowWindow(bool value) { Fade(widget, value); }

void WindowCompleteMissionWithMsg::UpdateParametrMission(MissionBase& needMis) {
  ShowMission(needMis);
  lbGiveMoney->text = ToText(needMis.Money());
  lbGiveExp->text = ToText(needMis.GiveExp);
  lbGiveReputation->text = ToText(needMis.GiveReputation);
  lbTitelMission->text = needMis.title;
  lbMsgMision->text = needMis.msgManualEnd;
}

void WindowCompleteMissionWithMsg::Hide() {
  Clock::SetTimeScale(1);
  ShowWindow(false);
}

// --- It is lost ---

void WindowLostMissionMsg::ShowWindow(bool value) { Fade(widget, value); }

void WindowLostMissionMsg::UpdateParametrMission(MissionBase& needMis) {
  ShowMission(needMis);
  lbTitelMission->text = needMis.title;
}

void WindowLostMissionMsg::Hide() {
  ShowWindow(false);
  Clock::SetTimeScale(1);
}

void WindowLostMissionMsg::Restart() {
  const auto& started = ManagerMissions::instance->startedMission;
  // It is the first started mission that is tried again, not curMission. With none started the
  // button only closes the window and lets time run.
  if (!started.empty()) started.front()->TryAgain();
  Hide();
}

void WindowLostMissionMsg::QuitMission() {
  Hide();
  ManagerMissions::instance->StopAllMission();
}
