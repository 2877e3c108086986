/*
 * Runs one state at a time and carries messages both ways. Reports of the assigners go straight to
 * the present state, while its commands are handed to the main thread and then given to the
 * assigners in the list. ChangeLogic swaps the states and gives the new one its pointer to the
 * controller.
 */
#include "npc/logic/LogicController.h"

#include <algorithm>

#include "engine/core/Mailbox.h"
#include "engine/core/content/Describe.h"
#include "foundation/ZAVDebug.h"
#include "foundation/runtime/CoroutineRunner.h"

// --- A state ---

void Logic::ChangeLogic(const std::string& name, const ValueList& args) { controller->ChangeLogic(name, args); }

void Logic::LogicEvent(mobLogicEvent name, const ValueList& args) { controller->OnLogicEvent(name, args); }

void Logic::StartTimer(float interval, bool autoReset) {
  // The interval is in milliseconds, that of the timer in seconds: 3000 becomes 3.
  timer.Start(interval / 1000, autoReset, [this] { OnTimerTick(); });
}

// --- The machine ---

void LogicController::Start() {
  if (logics.contains(startLogicName)) ChangeLogic(startLogicName);
  else ZAVDebug::LogError("Logic " + startLogicName + " not exist");
}

void LogicController::AddAssigner(const Ref<ILogicAssigner>& assigner) {
  if (std::ranges::find(assigners, assigner) == assigners.end()) return assigners.push_back(assigner);
  const ILogicAssigner& known = *assigner;
  ZAVDebug::LogError("Assigner already activated " + ReadableName(typeid(known)));
}

void LogicController::ChangeLogic(const std::string& name, const ValueList& args) {
  const auto next = logics.find(name);
  // An unknown name leaves the present state running; the present state's own name restarts it.
  if (next == logics.end()) return;
  if (cLogic) cLogic->OnStop();
  cLogic = *next->second;
  // Set before OnStart, which may already send commands through it.
  cLogic->controller = this;
  cLogic->enterFromLogic = cLogiName;
  cLogic->OnStart(args);
  cLogiName = name;
}

void LogicController::OnAssignerEvent(mobAssignerEvent name, const ValueList& args) {
  if (cLogic) cLogic->OnEvent(name, args);
}

void LogicController::OnLogicEvent(mobLogicEvent name, const ValueList& args) {
  CoroutineRunner::CallInMainThread(*Mailbox::Mine(), [self = Ref(this), name, args] {
    // The controller may be gone by the time this runs.
    if (self) self->Deliver(name, args);
  });
}

void LogicController::Deliver(mobLogicEvent name, const ValueList& args) {
  std::erase(assigners, nullptr);
  for (std::size_t i = 0; i < assigners.size(); ++i)  // the calls may change the list
    if (const Ref<ILogicAssigner> assigner = assigners[i]) assigner->OnLogicEvent(name, args);
}
