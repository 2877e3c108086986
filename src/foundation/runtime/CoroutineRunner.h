#pragma once

#include <functional>

#include "engine/core/Component.h"

class Mailbox;

/// The two waits of an item that is used.
struct WaitCoroutineClass {
  RoutineHandle waitTimeApplication, waitCooldown;
};

/// The host of routines that belong to no scene object, or must outlive theirs. It stays for the whole run.
class CoroutineRunner : public Component {
 public:
  /// Made at the first call.
  static CoroutineRunner& Instance();

  /// After some game time, in the next frame at the earliest. Stopping the routine cancels it.
  static RoutineHandle Invoke(float time, std::function<void()> action);
  static void WaitUntil(std::function<bool()> condition, std::function<void()> action);
  /// From any thread, for the game whose mailbox it is: later in its frame, or in the next one.
  static void CallInMainThread(Mailbox& game, std::function<void()> action);

  // --- Routines to wait for inside others ---
  static Routine InvokeAction(float time, std::function<void()> action);
  static Routine WaitUntilCoroutine(std::function<bool()> condition, std::function<void()> action);
  /// Real time, one frame at least.
  static Routine WaitForSeconds(float seconds);
  /// The same, with an action in every n-th frame.
  static Routine WaitForSecondsActionEveryNFrames(float seconds, std::function<void()> action, int everyNFrames);
};
