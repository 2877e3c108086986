/*
 * Keeps a running wait for each victim, found by his view's number. A confirmation stops it;
 * otherwise the victim is told to live on when it runs out.
 */
#include "match/rounds/KillConfirmController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE(KillConfirmController, Component) {}

KillConfirmController& KillConfirmController::Instance() {
  static thread_local Ref<KillConfirmController> instance;
  if (!instance) instance = SceneObject::Create("KillConfirmController").Add<KillConfirmController>();
  return *instance;
}

void KillConfirmController::StartWaitConfirm(PlayerBehavior& victim) {
  // Ends an earlier wait for the same victim, so that one struck again after 8 seconds gets the
  // full 11 anew.
  KillConfirm(victim);
  _guesses[victim.viewId()] = StartRoutine(GiveUpWaiting(victim));
}

bool KillConfirmController::KillConfirm(const PlayerBehavior& victim) {
  const auto guess = _guesses.extract(victim.viewId());
  if (guess) guess.mapped().Stop();
  return bool(guess);
}

bool KillConfirmController::IsWaiting(const PlayerBehavior& victim) const { return _guesses.contains(victim.viewId()); }

Routine KillConfirmController::GiveUpWaiting(Ref<PlayerBehavior> victim) {
  co_await Seconds(Patience);
  // He may have gone during the wait.
  if (victim) victim->LiveOn();
}
