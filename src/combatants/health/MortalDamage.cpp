/*
 * Takes a hit from any source down to the loss of health, and on to death if nothing is left. The
 * shorter overloads fill in defaults and end in the longest one, which runs on the attacker's copy
 * as well as on the owner's. There a hit on somebody else's character is first stored for sending,
 * then reduced by protection, shown, taken from health and noted as a guess. When health reaches
 * 0, DieOf chooses how the death is reported to Kill.
 */
#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Network.h"
#include "foundation/storage/CustomiseSettings.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementsManager.h"
#include "weapons/firing/BaseWeapon.h"

void Mortal::GetDamage(float damage, DamageType damageType, int damagesCount) {
  GetDamage(damage, damageType, NoKiller, damagesCount);
}

void Mortal::GetDamage(float damage, DamageType damageType, int idKiller, int damagesCount) {
  GetDamage(damage, damageType, idKiller, Vector3::Zero, std::nullopt, damagesCount, NoWeapon);
}

void Mortal::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller, bool criticalDamage,
                       std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  // Set before the hit is counted, because a death within it passes this flag on to Kill.
  isCriticalDamage = criticalDamage;
  lastDamagePlayerId = iKillerId;
  GetDamage(damage, damageType, iKillerId, positionKiller, hitPoint, damagesCount, weaponId);
}

void Mortal::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                       std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  if (GameController::IsPlaying(TypeGame::Boostball) || isDead() || IsImmortal() || !IsInReach()) return;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isByMe = me && me.Get() != this && iKillerId == me->viewId();
  const bool isForAnotherOwner = isByMe && !isMine();
  // Stored before protection is taken off: the owner runs this same method on what he receives and
  // applies AfterProtection himself. The reduced value would be reduced twice.
  if (isForAnotherOwner) AccumulateHit(damage, damageType, weaponId);

  damage = AfterProtection(damage, damageType, iKillerId);
  if (isForAnotherOwner) damagByMe += damage;
  if (isByMe && damage > 0 && CustomiseSettings::VisualDamage) ShowHit(damage, hitPoint);

  // Where deaths are not guessed, a foreign copy stops at 1 and waits for the owner: 40 health and
  // a hit of 50 leave 1 there, but 0 on his own.
  const int before = health(), least = isMine() || IsDeathGuessed() ? 0 : std::min(before, 1);
  // Damage is capped at the present health before the cast, so a huge value cannot overflow the
  // int. Fractions are dropped: 12.9 takes 12.
  SetHealth(std::max(least, before - static_cast<int>(std::min(damage, static_cast<float>(before)))));
  _guessTime = Network::Time();
  while (!_guesses.empty() && _guesses.front().time + 2 * longestWay < _guessTime) _guesses.pop_front();
  // Notes what was really lost, not what was asked for, so that BoundGuess does not allow for more
  // than is missing here.
  if (!isMine()) _guesses.push_back({_guessTime, before - health()});
  UpdateHealtsBar(damage, damagesCount);
  if (damage > 0 && health() < 1) {
    // Has to come before DieOf, which reads the hit point from it. Without a hit point the
    // killer's position stands in.
    killerInfo = {damageType, hitPoint.value_or(positionKiller)};
    DieOf(iKillerId, weaponId);
  }
  if (damage > 0 && IsFeltHere()) ShowWhereItCameFrom(damage, damageType, iKillerId, positionKiller);
  if (isByMe) ShowTankHit(damage);
  if (isByMe && damageType == DamageType::Fire) AchievementsManager::Count(Deed::HitWithFire);
  if (isByMe && damageType == DamageType::Explosive) AchievementsManager::Count(Deed::HitWithBlast);
}

void Mortal::DieOf(int iKillerId, const std::string& weaponId) {
  const Ref<PlayerBehavior> killer = FindPlayer(iKillerId);
  const Ref<BaseWeapon> weapon = killer ? killer->Weapon() : nullptr;
  // The local player is reported in full even with no weapon in hand. Any other killer without a
  // weapon goes through DieBy, which keeps his id but names no weapon.
  if (weapon || (killer && killer == PlayerBehavior::MyPlayer()))
    Kill(iKillerId, weapon ? weapon->name : "", killerInfo.lastHitPoint, isCriticalDamage, weaponId, {});
  else DieBy(iKillerId);
}

// --- What a type of damage does to this one ---

bool Mortal::CheckDead(int damage, DamageType damageType) const {
  return ApplyDamageTypeMultiplier(damage, damageType) > armor() + health();
}

int Mortal::ApplyDamageTypeMultiplier(int damage, DamageType damageType) const {
  const auto found = std::ranges::find(damageMultiplier, damageType, &DamageTypeMultiplier::type);
  // The product is cut to a whole number: 25 times 1.5 gives 37. A type without an entry leaves
  // the damage as it is.
  return found == damageMultiplier.end() ? damage : static_cast<int>(static_cast<float>(damage) * found->value);
}

// Keeps one entry for each type it is given, as the lookup above stops at the first: 1.5 and then
// 2 for the same type make 3.
void Mortal::AddDamageMultiplier(const DamageTypeMultiplier& multiplier) {
  const auto found = std::ranges::find(damageMultiplier, multiplier.type, &DamageTypeMultiplier::type);
  if (found == damageMultiplier.end()) damageMultiplier.push_back(multiplier);
  else found->value *= multiplier.value;
}
