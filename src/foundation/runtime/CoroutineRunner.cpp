/*
 * Runs delayed and conditional actions as routines on one persistent host object, which each
 * thread makes for itself at first use. Because the host belongs to its thread, CallInMainThread
 * does not use it and posts the action to the given mailbox instead.
 */
#include "foundation/runtime/CoroutineRunner.h"

#include "engine/core/Clock.h"
#include "engine/core/Mailbox.h"
#include "engine/core/content/Describe.h"

DESCRIBE(CoroutineRunner, Component) {}

CoroutineRunner& CoroutineRunner::Instance() {
  thread_local Ref<CoroutineRunner> instance;
  // Also true if the host was destroyed, in which case a new one is made.
  if (!instance) {
    SceneObject& object = SceneObject::Create("CoroutineRunner");
    object.Persist();
    instance = object.Add<CoroutineRunner>();
  }
  return *instance;
}

RoutineHandle CoroutineRunner::Invoke(float time, std::function<void()> action) {
  return Instance().StartRoutine(InvokeAction(time, std::move(action)));
}

void CoroutineRunner::WaitUntil(std::function<bool()> condition, std::function<void()> action) {
  Instance().StartRoutine(WaitUntilCoroutine(std::move(condition), std::move(action)));
}

void CoroutineRunner::CallInMainThread(Mailbox& game, std::function<void()> action) { game.Post(std::move(action)); }

Routine CoroutineRunner::InvokeAction(float time, std::function<void()> action) {
  co_await Seconds(time);
  if (action) action();
}

Routine CoroutineRunner::WaitUntilCoroutine(std::function<bool()> condition, std::function<void()> action) {
  co_await Until{std::move(condition)};
  if (action) action();
}

Routine CoroutineRunner::WaitForSeconds(float seconds) {
  const double start = Clock::RealTime();
  // The wait comes before the test, so even zero seconds take one frame.
  do co_await NextFrame();
  while (Clock::RealTime() - start < seconds);
}

Routine CoroutineRunner::WaitForSecondsActionEveryNFrames(float seconds, std::function<void()> action,
                                                          int everyNFrames) {
  const double start = Clock::RealTime();
  int frame = 0;
  do {
    co_await NextFrame();
    // With everyNFrames at 3 the action runs in frames 3, 6 and 9. The number must not be zero, as
    // the remainder would be undefined.
    if (++frame % everyNFrames == 0 && action) action();
  } while (Clock::RealTime() - start < seconds);
}
