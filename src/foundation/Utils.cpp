/*
 * Runs an action after a delay, as a routine on the component that Instance() finds. SafeInvoke
 * chooses between game time, through CoroutineRunner, and real time, through InvokeInRealTime.
 */
#include "foundation/Utils.h"

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "foundation/ZAVUtils.h"
#include "foundation/runtime/CoroutineRunner.h"

DESCRIBE(Utils, Component) {}

Ref<Utils> Utils::Instance() {
  thread_local Ref<Utils> instance;
  if (!instance) instance = Scenes::Find<Utils>();
  return instance;
}

namespace {

// Takes the action by value, as the routine goes on after the caller has returned.
Routine InvokeInRealTime(std::function<void()> action, float seconds) {
  co_await ZAVUtils::WaitForRealSeconds(seconds);
  action();
}

}  // namespace

void Utils::SafeInvoke(std::function<void()> action, float seconds, bool timeScaleDependant) {
  StartRoutine(timeScaleDependant ? CoroutineRunner::InvokeAction(seconds, std::move(action))
                                  : InvokeInRealTime(std::move(action), seconds));
}
