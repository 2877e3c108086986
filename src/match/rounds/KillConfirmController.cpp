#include "match/rounds/KillConfirmController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"

DESCRIBE(KillConfirmController, Component) {}

KillConfirmController& KillConfirmController::Instance() {
  static thread_local Ref<KillConfirmController> instance;
  if (!instance) instance = SceneObject::Create("KillConfirmController").Add<KillConfirmController>();
  return *instance;
}

KillConfirmController::Kill& KillConfirmController::KillOf(const PlayerBehavior& victim) {
  return _kills[victim.props->playerId.empty() ? Join("view ", victim.viewId()) : victim.props->playerId];
}

void KillConfirmController::StartWaitConfirm(const PlayerBehavior& victim) {
  KillOf(victim).waitsUntil = Clock::GameTime() + Patience;
}

void KillConfirmController::KillConfirm(const PlayerBehavior& victim, bool force, const std::function<void()>& action) {
  Kill& kill = KillOf(victim);
  if (!force && Clock::GameTime() >= kill.waitsUntil) return;
  kill.waitsUntil = -1;
  kill.revert.Stop();
  if (action) action();
}

void KillConfirmController::StartRevertPointForKillCoroutine(PlayerBehavior& victim) {
  RoutineHandle& revert = KillOf(victim).revert;
  if (revert.IsRunning()) TakeBackPoint();  // he lives again, and never knew of it
  revert.Stop();
  revert = StartRoutine(RevertPoint(victim));
}

Routine KillConfirmController::RevertPoint(Ref<PlayerBehavior> victim) {
  co_await Seconds(Patience);
  TakeBackPoint();
  if (victim && victim->isDead()) victim->Respawn(victim->object.Position(), victim->object.Rotation());
}

void KillConfirmController::TakeBackPoint() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->SetPoints(me->Points() - 1);
}

bool KillConfirmController::IsWaiting(const PlayerBehavior& victim) {
  return Clock::GameTime() < KillOf(victim).waitsUntil;
}

int KillConfirmController::TakeBackAll() {
  int count = 0;
  for (auto& [victim, kill] : std::exchange(_kills, {}))
    if (kill.revert.IsRunning()) kill.revert.Stop(), ++count;
  return count;
}
