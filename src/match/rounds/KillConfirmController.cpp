#include "match/rounds/KillConfirmController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE(KillConfirmController, Component) {}

static std::string IdOf(const PlayerBehavior& victim) {
  return victim.props->playerId.empty() ? Join("view ", victim.viewId()) : victim.props->playerId;
}

KillConfirmController& KillConfirmController::Instance() {
  static thread_local Ref<KillConfirmController> instance;
  if (!instance) instance = SceneObject::Create("KillConfirmController").Add<KillConfirmController>();
  return *instance;
}

void KillConfirmController::StartWaitConfirm(PlayerBehavior& victim) {
  KillConfirm(victim, false);
  _kills[IdOf(victim)] = StartRoutine(GiveUpWaiting(IdOf(victim), victim));
}

bool KillConfirmController::KillConfirm(const PlayerBehavior& victim, bool isMyKill) {
  return End(IdOf(victim), isMyKill);
}

bool KillConfirmController::End(const std::string& victimId, bool isMyKill) {
  const auto kill = _kills.extract(victimId);
  if (!kill) return false;
  kill.mapped().Stop();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!isMyKill && me) me->SetPoints(me->Points() - 1);
  return true;
}

Routine KillConfirmController::GiveUpWaiting(std::string victimId, Ref<PlayerBehavior> victim) {
  co_await Seconds(Patience);
  End(victimId, false);  // also for one who has left
  if (victim) victim->LiveOn();
}

bool KillConfirmController::IsWaiting(const PlayerBehavior& victim) const { return _kills.contains(IdOf(victim)); }

int KillConfirmController::TakeBackAll() {
  int count = 0;
  for (auto& [victim, kill] : std::exchange(_kills, {})) kill.Stop(), ++count;
  return count;
}
