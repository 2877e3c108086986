/*
 * Plays one step of a course with two routines: StartStep gathers the objects and prints the
 * opening messages, EndStep prints the closing ones and hands over the next name. "Used" from a
 * gathered object picks that name and starts EndStep. The routines share `started`, which falls
 * when the end begins and so silences the opening, and a pair of timers that pace the messages.
 * Both hold back while a step of higher priority speaks, and Ended releases the objects before it
 * asks for the successor.
 */
#include "tutorial/guided/InGameTutorialStep.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "foundation/runtime/RealSeconds.h"
#include "match/GameController.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"
#include "tutorial/guided/InGameTutorial.h"
#include "tutorial/guided/InGameTutorialObject.h"

DESCRIBE_RECORD(NextSteps) {
  FIELD(endEventArg);
  FIELD(nextStep);
}

DESCRIBE(InGameTutorialStep, EventCommander) {
  FIELD(waitAfterStart);
  FIELD(startStepMessage);
  FIELD(endStepMessage);
  FIELD(messageShift);
  FIELD(waitAfterPrintText);
  FIELD(reloadTutorOnStart);
  FIELD(dontBlockIfNoMsg);
  FIELD(skipOnLoaded);
  FIELD(skipOnTap);
  FIELD(saveStep);
  FIELD(blockScreen);
  FIELD(stepPriority);
  FIELD(nextSteps);
  FIELD(objectsType);
}

DESCRIBE(InGameTutorialStepSaveKey, InGameTutorialStep) {}

void InGameTutorialStep::Init() {
  EventCommander::Init();
  InitEvents({"Started", "Ended", "PrintText", "StartNextStep", "ShowElement"});
}

// --- Starting ---

void InGameTutorialStep::StartTutorialStep() {
  started = true;
  // Removing first keeps a single subscription when the same step is started again, as Resume
  // does.
  GameController::changeLevel.Remove(this, &InGameTutorialStep::OnLevelWasUnloaded);
  GameController::changeLevel.Add(this, &InGameTutorialStep::OnLevelWasUnloaded);
  ReleaseObjects();  // of an earlier run
  startStep.Stop();
  startStep = StartRoutine(StartStep());
}

Routine InGameTutorialStep::StartStep() {
  if (!UIroot) co_return;
  co_await NextFrame();  // else the tap that ended the last step would count again
  co_await RealSeconds(waitAfterStart);
  if (!UIroot) co_return;  // it has gone with its scene
  if (objectsType == IngameTutorialType::NONE) {
    endStep.Stop();
    // Nothing is to be used here, so the opening messages are passed over and the first next step
    // follows.
    endStep = StartRoutine(EndStep(FirstNextStep()));
    co_return;
  }
  const int usable = CollectObjects();
  RiseEvent(this, "Started", {object.name});
  co_await WaitForOthers();

  if (!startStepMessage.empty()) {
    co_await NextFrame();
    for (; wateTime < cWateTime; wateTime += Clock::RealFrameTime()) co_await NextFrame();
  } else if (started) {
    Print("");
  }
  for (const std::string& message : startStepMessage) {
    co_await WaitForOthers();
    if (!started) co_return;  // used meanwhile
    PauseStep(false);
    Print(message);
    // Counted frame by frame so that a tap can cut it short in Update. With `waitAfterPrintText`
    // at 3, the message stays until the frame times add up to 3.
    for (; wateTime < cWateTime; wateTime += Clock::FrameTime()) co_await NextFrame();
  }
  // `usable` is counted for InGametutorialObject only and stays 0 for the other types, so with
  // `blockScreen` those go on by themselves too, once the messages are through.
  if (!started || !blockScreen || usable > 0) co_return;
  if (panel) panel->EnableBlock(false);
  endStep.Stop();
  endStep = StartRoutine(EndStep(FirstNextStep()));
}

/// Answers how many of them wait to be used.
int InGameTutorialStep::CollectObjects() {
  commanders.clear();
  int usable = 0;
  if (objectsType == IngameTutorialType::InGametutorialObject) {
    const auto isInInterface = [this](const auto& found) { return found->object.IsBelow(*UIroot); };
    std::vector<Ref<InGameTutorialObject>> objects = Scenes::FindAll<InGameTutorialObject>();
    // Those inside the interface are dropped here and found again below UIroot; otherwise an
    // object found by both searches would be listed twice and told of each name twice.
    std::erase_if(objects, isInInterface);
    std::ranges::copy(UIroot->FindAllBelow<InGameTutorialObject>(Among::All), std::back_inserter(objects));
    for (const Ref<InGameTutorialObject>& found : objects) {
      found->Init();
      found->AddEventListener(*this, "ShowThis", &InGameTutorialStep::OnShowThis);
      for (const NextSteps& next : nextSteps) usable += found->OnStepStart(next.endEventArg);
      commanders.emplace_back(found);
    }
  } else if (objectsType == IngameTutorialType::InGameTutorial) {
    std::ranges::copy(Scenes::FindAll<InGameTutorial>(), std::back_inserter(commanders));
  } else {
    commanders = Scenes::FindAll<EventCommander>();
  }
  for (const Ref<EventCommander>& commander : commanders) {
    if (!commander) continue;
    commander->Init();
    commander->AddEventListener(*this, "Used", &InGameTutorialStep::OnUsed);
  }
  return usable;
}

// --- Who speaks ---

bool InGameTutorialStep::ChkOtherStepBlock() {
  if (!UIroot) return false;
  if (!panel) panel = UIroot->FindBelow<InGameTutorBlockPanel>();
  if (arrTutorial.empty()) arrTutorial = Scenes::FindAll<InGameTutorial>();
  for (const Ref<InGameTutorial>& tutorial : arrTutorial) {
    const Ref<InGameTutorialStep> other = tutorial ? tutorial->cStep : nullptr;
    // The first other step of strictly higher priority decides: 5 waits for 6, but two steps of 5
    // do not wait for each other. With `dontBlockIfNoMsg`, a step without opening messages holds
    // others back only once it has ended.
    if (other && other.Get() != this && other->UIroot && other->stepPriority > stepPriority)
      return !other->dontBlockIfNoMsg || other->ended || !other->startStepMessage.empty();
  }
  return false;
}

Routine InGameTutorialStep::WaitForOthers() {
  while (ChkOtherStepBlock()) co_await RealSeconds(0.5);
}

void InGameTutorialStep::PauseStep(bool isPaused) {
  // Update calls this in each frame, so only a change may pass. On resuming, the last message is
  // printed again, because the other step has used the same panel meanwhile.
  if (isPaused == lastPaused) return;
  lastPaused = isPaused;
  if (!isPaused) RiseEvent(this, "PrintText", {lastMsg});
  for (const Ref<EventCommander>& commander : commanders)
    if (auto* found = dynamic_cast<InGameTutorialObject*>(commander.Get())) found->OnStepPause(isPaused);
}

void InGameTutorialStep::Print(const std::string& term) {
  // An empty term just clears the panel. The timers and `lastMsg` stay, so a resumed step can
  // still repeat its last real message.
  if (!term.empty()) {
    cWateTime = waitAfterPrintText;
    wateTime = 0;
    lastMsg = term;
  }
  RiseEvent(this, "PrintText", {term});
}

void InGameTutorialStep::Update() {
  PauseStep(ChkOtherStepBlock());
  if (!skipOnTap) return;
  const auto isBelowMiddle = [](Vector2 place) { return place.y < static_cast<float>(Screen::Height() / 2); };
  const auto isTap = [&](const Touch& touch) {
    return touch.phase == TouchPhase::Began && isBelowMiddle(touch.position);
  };
  // This ends whichever message wait is running, opening or closing. On a screen 1080 high, a
  // touch at y 539 counts and one at 540 does not.
  if (std::ranges::any_of(Input::Touches(), isTap)) wateTime = cWateTime;
}

// --- Ending ---

void InGameTutorialStep::OnUsed(const Ref<Object>&, const ValueList& args) {
  const auto next = std::ranges::find(nextSteps, args[0].Or(std::string()), &NextSteps::endEventArg);
  // A name that `nextSteps` does not list is ignored, and the step goes on waiting.
  if (next != nextSteps.end()) endStep = StartRoutine(EndStep(next->nextStep));
}

void InGameTutorialStep::OnShowThis(const Ref<Object>& sender, const ValueList& args) {
  if (const auto* shown = dynamic_cast<Component*>(sender.Get()))
    RiseEvent(this, "ShowElement", {Ref<Object>(shown->object), args[0]});
}

// The name is taken by value because the routine outlives the call that started it; a reference
// could dangle after the first wait.
Routine InGameTutorialStep::EndStep(std::string nextStepName) {
  for (const Ref<EventCommander>& commander : commanders)
    if (commander) commander->RemoveEventListener(*this, &InGameTutorialStep::OnUsed);
  // A second ending stops here, so the closing messages and the change of step come once.
  if (!started) co_return;
  started = false;
  ended = true;
  co_await WaitForOthers();
  if (endStepMessage.empty()) Print("");
  for (const std::string& message : endStepMessage) {
    Print(message);
    for (; wateTime < cWateTime; wateTime += Clock::RealFrameTime()) co_await NextFrame();
    co_await WaitForOthers();
  }
  Ended(nextStepName);
}

void InGameTutorialStep::Ended(const std::string& nextStepName) {
  GameController::changeLevel.Remove(this, &InGameTutorialStep::OnLevelWasUnloaded);
  started = false;
  ended = true;
  RiseEvent(this, "PrintText", {std::string()});
  ReleaseObjects();
  // This stays last: the course answers by destroying this step.
  RiseEvent(this, "StartNextStep", {nextStepName});
}

void InGameTutorialStep::ReleaseObjects() {
  const auto isMine = [this](const InGametutorialStepSettings& entry) {
    return std::ranges::count(nextSteps, entry.value, &NextSteps::endEventArg) > 0;
  };
  for (const Ref<EventCommander>& commander : commanders) {
    if (!commander) continue;
    auto* found = dynamic_cast<InGameTutorialObject*>(commander.Get());
    // OnEnd comes before the listeners are removed, since its "ShowThis" must still reach this
    // step for the object to be lowered.
    if (found && std::ranges::any_of(found->values, isMine)) found->OnEnd();
    commander->RemoveAllEventListeners(this);
  }
  commanders.clear();
}

void InGameTutorialStep::OnLevelWasUnloaded() {
  // A step caught in its closing messages skips the rest of them. Either way the first listed next
  // step is taken.
  if (ended || (skipOnLoaded && started)) Ended(FirstNextStep());
}
