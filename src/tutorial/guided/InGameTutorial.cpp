/*
 * Runs guided courses, each a chain of steps loaded by name, with progress stored under the
 * course's key. StartTutorial finds the course, brings the shared panel under the caller's parent
 * and hands over to Resume, which restarts the step in memory or loads the stored one. LoadStep
 * drops the old step, copies the next and subscribes to its events before starting it; through
 * those the step prints, lifts elements and asks for its successor. The end mark is stored after
 * the last step.
 */
#include "tutorial/guided/InGameTutorial.h"

#include <algorithm>
#include <utility>

#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorialStep.h"

DESCRIBE(InGameTutorial, EventCommander) {
  FIELD(TutorialRootFolderName);
  FIELD(tutorialKey);
  FIELD(startTutorialStepKey);
  FIELD(panelPrefab).Required();
  FIELD(depthPanel);
  FIELD(_fromStart);
  FIELD(step);
  FIELD(blockTutor);
  OPERATION(TutorialEvent);
}

thread_local Ref<InGameTutorBlockPanel> InGameTutorial::panel;

namespace {

// It shares the storage slot with step names, so no step may be called this: its course would
// count as finished.
constexpr const char* endedStep = "Ended";

bool IsLedOtherwise() { return GamePlayTutorialManager::instance || TutorialManagerOld::TuturialWorking(); }

}  // namespace

void InGameTutorial::Init() {
  EventCommander::Init();
  InitEvents({"TutorialEvent"});
}

void InGameTutorial::Wake() {
  // Only a course that has passed this check itself counts, so the first to wake stays and a later
  // one with the same key goes.
  const auto isSame = [this](const Ref<InGameTutorial>& other) {
    return other.Get() != this && other->inited && other->tutorialKey == tutorialKey;
  };
  if (std::ranges::any_of(Scenes::FindAll<InGameTutorial>(), isSame)) return Destroy(object);
  inited = true;
  object.Persist();
  EventCommander::Wake();
}

// --- Starting ---

bool InGameTutorial::HasEnded(std::string_view name) { return ZAVStorage::Get<std::string>(name) == endedStep; }

void InGameTutorial::StartTutorial(std::string_view name, SceneObject& parent, std::string_view startTutorialStep,
                                   bool /*forceStart*/) {
  if (IsLedOtherwise()) return;
  const std::vector<Ref<InGameTutorial>> all = Scenes::FindAll<InGameTutorial>();
  const auto found = std::ranges::find(all, name, [](const auto& tutorial) { return tutorial->tutorialKey; });
  if (found == all.end()) return;
  InGameTutorial& tutorial = **found;

  if (tutorial.blockTutor) ZAVStorage::Set<std::string>(name, endedStep);
  tutorial.tutorialStarted = true;
  if (!panel) panel = Copy(*tutorial.panelPrefab, {.parent = &parent}).Find<InGameTutorBlockPanel>();
  panel->object.SetParent(&parent, false);
  panel->object.SetLocalPosition({});
  panel->object.SetLocalScale(Vector3::One);
  // Resume reads this only where nothing is stored, or for `_fromStart` with an empty `step`, so a
  // name passed here does not override saved progress.
  if (!startTutorialStep.empty()) tutorial.startTutorialStepKey = startTutorialStep;
  tutorial.Resume();
}

void InGameTutorial::Resume() {
  // A step still in memory runs again on the panel's present root, without a look at storage.
  // UIroot is set before StartTutorialStep, whose routine gives up at once without it.
  if (cStep && !cStep->reloadTutorOnStart && !_fromStart) {
    if (!cStep->startStepMessage.empty()) SetText(cStep->startStepMessage.front());
    cStep->UIroot = panel->object.Root();
    BlockUI(cStep->blockScreen);
    return cStep->StartTutorialStep();
  }
  if (std::exchange(_fromStart, false))
    ZAVStorage::Set<std::string>(tutorialKey, step.empty() ? startTutorialStepKey : step);
  if (!HasEnded(tutorialKey)) {
    const std::string stored = ZAVStorage::Get<std::string>(tutorialKey);
    return LoadStep(stored.empty() ? startTutorialStepKey : stored);
  }
  DropStep();
  BlockUI(false);
  Destroy(*this);
}

// --- From step to step ---

void InGameTutorial::LoadStep(const std::string& stepName) {
  // Asked before DropStep clears `cStep`. With the screen gone, the next step is neither loaded
  // nor stored, so a later start goes on from the last saved name.
  const bool hasLostScreen = cStep && !cStep->UIroot;
  DropStep();
  if (hasLostScreen) {  // the panel is another course's by now
    if (stepName.empty()) ZAVStorage::Set<std::string>(tutorialKey, endedStep);
    return;
  }
  SetText("");
  if (stepName.empty()) {
    BlockUI(false);
    return ZAVStorage::Set<std::string>(tutorialKey, endedStep);
  }
  const auto original =
      Resources::Load<InGameTutorialStep>(Join(TutorialRootFolderName, "/", tutorialKey, "/", stepName));
  if (!original) {
    if (panel) panel->Remove();
    return;
  }
  cStep = Copy(*original, {.name = stepName, .parent = &object});
  // ChkOtherStepBlock answers false without UIroot, so it is set first; otherwise this step would
  // change the veil while one of higher priority speaks.
  if (panel) cStep->UIroot = panel->object.Root();
  if (!cStep->ChkOtherStepBlock()) BlockUI(cStep->blockScreen);
  if (cStep->saveStep) ZAVStorage::Set<std::string>(tutorialKey, stepName);
  cStep->AddEventListener(*this, "PrintText", &InGameTutorial::OnPrintText);
  cStep->AddEventListener(*this, "StartNextStep", &InGameTutorial::OnStartNextStep);
  cStep->AddEventListener(*this, "ShowElement", &InGameTutorial::OnShowElement);
  cStep->StartTutorialStep();
}

void InGameTutorial::DropStep() {
  if (!cStep) return;
  // The step must still exist and be listened to here: what it lifted is lowered through its own
  // ShowElement event, which this course answers.
  cStep->ReleaseObjects();
  Destroy(cStep->object);
  cStep = nullptr;
}

void InGameTutorial::OnPrintText(const Ref<Object>&, const ValueList& args) {
  if (cStep && cStep->UIroot) SetText(args[0].Or(std::string()));
}

void InGameTutorial::OnStartNextStep(const Ref<Object>&, const ValueList& args) { LoadStep(args[0].Or(std::string())); }

void InGameTutorial::OnShowElement(const Ref<Object>&, const ValueList& args) {
  const Ref<Object> element = args[0].Or(Ref<Object>());
  if (auto* found = dynamic_cast<SceneObject*>(element.Get())) UnblockUIElement(*found, args[1].Or(false));
}

void InGameTutorial::TutorialEvent(const std::string& name) { RiseEvent(this, "TutorialEvent", {name}); }

std::string InGameTutorial::GetStepName() const {
  if (cStep) return cStep->object.name;
  return tutorialStarted ? "" : "NotStarted";
}

// --- The panel ---

void InGameTutorial::SetText(const std::string& term) {
  if (!panel) return;
  if (term.empty()) return panel->SetText("", false);
  constexpr int usualDepth = 110;
  // Depth and shift are set for each message, since another course may have left its own on the
  // shared panel. A `depthPanel` of 0 gives 110, and 40 gives 40.
  panel->Depth(depthPanel == 0 ? usualDepth : depthPanel);
  panel->ShiftMessage(cStep ? cStep->messageShift : Vector3::Zero);
  panel->SetText(ScriptLocalization::Get("respect_tutor/" + term), true);
}

void InGameTutorial::BlockUI(bool isBlocked) {
  if (panel) panel->EnableBlock(isBlocked);
}

void InGameTutorial::UnblockUIElement(SceneObject& element, bool isFree) {
  if (panel) panel->UnblockUIElement(element, isFree);
}
