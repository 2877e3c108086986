#include "match/rounds/KillConfirmController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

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

void KillConfirmController::StartRevertPointForKillCoroutine(const PlayerBehavior& victim, PlayerBehavior& killer) {
  RoutineHandle& revert = KillOf(victim).revert;
  revert.Stop();
  revert = StartRoutine(RevertPoint(killer, killer.GetIdParticipant()));
}

Routine KillConfirmController::RevertPoint(Ref<PlayerBehavior> killer, std::string killerId) {
  co_await Seconds(Patience);
  while (!killer) {  // after a broken link he has another character
    co_await NextFrame();
    for (const Ref<PlayerBehavior>& player : GameController::Players())
      if (player->GetIdParticipant() == killerId) killer = player;
  }
  killer->SetPoints(killer->Points() - 1);
}
