/*
 * Carries a mission step from its start to its end and keeps its progress flags in the
 * TargetParameter that lists it. OnStart shows the note and calls the virtual OnStartTarget, which
 * marks the step as started or, where the goal is met already, completes it at once. CountOne
 * raises the count and tests the goal. CompleteTarget marks the step done and then calls the
 * virtual OnStopTarget, so the clean-up of a derived kind runs on completion too.
 */
#include "missions/story/MissionTargetBase.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/messages/MessageManager.h"
#include "missions/hud/MissionHUD.h"
#include "missions/hud/MissionNote.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MissionTargetBase, Component) { FIELD(startMessageTerm).Term("new_Missions/"); }

// Finds the step by comparing target pointers. curMission must be set and its list must hold this
// target, since the search result is dereferenced as it is.
TargetParameter& MissionTargetBase::curParametr() const {
  return *std::ranges::find(curMission->listTargetParams, this,
                            [](const TargetParameter& step) { return step.target.Get(); });
}

bool MissionTargetBase::IsRunning() const { return curMission && curParametr().isStarted; }

void MissionTargetBase::OnStart() {
  const std::string message =
      startMessageTerm.empty() ? "" : ScriptLocalization::Get("new_Missions/" + startMessageTerm);
  const Ref<MissionHUD> hud = ManagerMissions::instance ? ManagerMissions::instance->Hud() : nullptr;
  if (hud && !message.empty()) hud->missionNote->ShowNoteText(message);
  OnStartTarget();
}

bool MissionTargetBase::OnStartTarget() {
  if (TargetIsComplete()) {
    CompleteTarget();
    return false;
  }
  return curParametr().isStarted = true;
}

void MissionTargetBase::OnStopTarget() {
  if (curMission) curParametr().isStarted = false;
}

void MissionTargetBase::CompleteTarget() {
  curParametr().SetIsCompletedTarget(true);
  OnStopTarget();
}

void MissionTargetBase::CountOne() {
  // Events that still arrive once the step is done leave the count alone.
  if (curParametr().isComplete) return;
  ++curCountTarget;
  curParametr().UpdateValue();
  if (TargetIsComplete()) CompleteTarget();
}

std::string MissionTargetBase::messageStart() const {
  return ScriptLocalization::Get(Join("new_Missions/", object.Parent()->name, "_d_", object.name, "_start"));
}

void MissionTargetBase::Announce(const std::string& text) {
  if (MessageManager::instance && !text.empty())
    MessageManager::instance->CreateMessage(text, IdClForMsg::levelUp, TypeAnimMessage::longTimeMessage, 5);
}

// An active pointer goes back through PointerController, an inactive one is destroyed directly.
// The reference is cleared either way, so a second call does nothing.
void MissionTargetBase::Drop(Ref<PointerPanel>& pointer) {
  if (pointer && pointer->object.IsActive()) PointerController::instance->RemovePointer(pointer);
  else if (pointer) Destroy(pointer->object);
  pointer = nullptr;
}
