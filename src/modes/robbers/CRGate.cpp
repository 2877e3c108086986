#include "modes/robbers/CRGate.h"

#include <algorithm>

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "hud/Showing.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/RoomTimer.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsAndRobbersInterface.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "weapons/aiming/TargetDetector.h"

DESCRIBE(CRGate, Mortal) {
  FIELD(closedDate).Required();
  FIELD(opendGate);
  REMOTE(RespawnCRGateRPC, From::Owner);
}

DESCRIBE(CRGateSync, Component) { FIELD(crGate).Required(); }

void CRGate::Wake() {
  OpenGate(false);
  initialRotation = object.LocalRotation();
  _parent = object.Parent();
  _healthForOne = maxHealth();
  Mortal::Wake();
  TargetDetector::RemoveFromTargetList(*this);  // it would draw the aim away from those who defend it
}

void CRGate::OpenGate(bool open) {
  if (std::exchange(opend, open) == open) return;
  SetShown(opendGate, open);
  for (const Ref<SceneObject>& part : closedDate) part->SetActive(!open);
}

void CRGate::FitTo(int robbers) {
  const std::vector<float>& shares = CopsRobbersSettings::Instance().robbersToGateHealth;
  const int most = static_cast<int>(shares.size());
  const int strength = Rounded(static_cast<float>(_healthForOne) * shares.at(std::clamp(robbers, 1, most) - 1));
  if (strength == maxHealth() || health() < maxHealth()) return;
  SetMaxHealth(strength);
  SetHealth(strength);
  if (CopsAndRobbersInterface::instance)
    CopsAndRobbersInterface::instance->ResetUI(CopsAndRobbersController::instance->gates);
}

// --- Breaking ---

bool CRGate::IsBreakableBy(const PlayerBehavior& player) const {
  const Ref<CopsAndRobbersController>& chase = CopsAndRobbersController::instance;
  return RoomTimer::IsRoundRunning() && player.localTeam() == CopsRobbersSettings::robbers && chase &&
         chase->GetCurrentGate().Get() == this;
}

/// As the owner sees him. Mines and grenades work from afar, and outlast a change of weapons.
bool CRGate::IsWithinReachOf(const PlayerBehavior& robber, const std::string& weaponId) const {
  constexpr float leastReach = 100, lag = 10;
  const Ref<ProductWeapon> weapon = ProductConfig::GetProduct<ProductWeapon>(weaponId);
  const float reach = std::max(leastReach, weapon ? weapon->maxDistance : 0);
  return !robber.isDead() && Distance(robber.object.Position(), object.Position()) < reach + lag;
}

void CRGate::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                       std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  const Ref<PlayerBehavior> robber = FindPlayer(iKillerId);
  if (!robber || !IsBreakableBy(*robber)) return;
  if (isMine()) damage = IsWithinReachOf(*robber, weaponId) ? WithinStrengthOf(*robber, damage) : 0;
  if (damage <= 0) return;
  _isHitFromHere |= robber->isMine();  // first, as it may fall at this
  Mortal::GetDamage(damage, damageType, iKillerId, positionKiller, hitPoint, damagesCount, weaponId);
  if (!CopsAndRobbersInterface::instance) return;
  CopsAndRobbersInterface::instance->GateDamaged(health());
  CopsAndRobbersInterface::instance->ShowGateDamaged();
}

/// No gate falls at one blow.
float CRGate::MostDamage() const { return static_cast<float>(std::max(1, maxHealth() / 4)); }

/// Nor to a hail of them: after one at full strength he needs a moment until the next, whatever he fires.
float CRGate::WithinStrengthOf(const PlayerBehavior& robber, float damage) {
  constexpr float recovery = 0.9f;
  const double now = Clock::GameTime();
  auto& [done, time] = _efforts[robber.viewId()];
  done = std::max(0.0f, done - MostDamage() * static_cast<float>(now - std::exchange(time, now)) / recovery);
  damage = std::min(damage, MostDamage() - done);
  done += damage;
  return damage;
}

/// The last one counts on the owner's copy alone: who broke it here first would keep his
/// last hits from the owner.
float CRGate::AfterProtection(float damage, DamageType, int) const {
  return std::min({damage, MostDamage(), isMine() ? Infinity : static_cast<float>(std::max(0, health() - 1))});
}

void CRGate::Kill(int, const std::string&, Vector3, bool, const std::string&, const CallInfo& info) {
  if (info) return;  // no gate sends this
  Mortal::Kill(NoBlow, "", Vector3::Zero, false, NoWeapon, {});
  OpenGate(true);
  CopsAndRobbersController& chase = *CopsAndRobbersController::instance;
  ++chase.gatesDestroyed;
  if (std::exchange(_isHitFromHere, false)) {
    LocalRound::Achieve("Gate");
    DeathMatchEquipManager::Instance().FillUpAmmo();  // one robber's would not do for all gates
  }
  const int stage = chase.GetCurrentStage();
  if (const Ref<CopsAndRobbersInterface>& display = CopsAndRobbersInterface::instance) {
    display->GateDestroyed(stage - 1);
    display->ChangeFloatingPoint();
  }
  if (stage == -1) chase.FinishGame();
}

// --- Closing ---

void CRGate::Respawn() { _netView->Call("RespawnCRGateRPC", To::All); }

void CRGate::RespawnCRGateRPC() {
  Mortal::Respawn(object.Position());
  object.SetParent(_parent.Get());
  object.SetLocalRotation(initialRotation);
  OpenGate(false);
  _isHitFromHere = false;
  _efforts.clear();
}

// --- What the others hear ---

void CRGateSync::Wake() { object.Find<NetView>()->streamed.push_back(this); }

void CRGateSync::WriteState(StateWriter& state) { state.Write(crGate->health(), crGate->maxHealth()); }

void CRGateSync::ReadState(StateReader& state) {
  const int health = state.Read<int>(), maximum = state.Read<int>();
  if (maximum < 1 || health > maximum) return;
  const int oldMaximum = crGate->maxHealth();
  crGate->SetMaxHealth(maximum);  // first, as no health goes beyond it
  crGate->SetHealth(std::max(0, health));
  if (oldMaximum != maximum && CopsAndRobbersInterface::instance)
    CopsAndRobbersInterface::instance->ResetUI(CopsAndRobbersController::instance->gates);
  if (health <= 0 && !crGate->isDead()) crGate->DieBy();
  else if (health > 0 && crGate->isDead()) crGate->RespawnCRGateRPC();  // closed while this game was cut off
}
