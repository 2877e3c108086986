/*
 * Takes damage through overloads that fill in what the caller left out and end in the one that
 * lowers the health. Multipliers per damage type are kept beside it, and CheckDead uses them to
 * foretell whether a hit would kill.
 */
#include <algorithm>

#include "combatants/Mortal.h"
#include "engine/core/SceneObject.h"

void Mortal::GetDamage(float damage, DamageType damageType, int damagesCount) {
  GetDamage(damage, damageType, NoKiller, damagesCount);
}

void Mortal::GetDamage(float damage, DamageType damageType, int idKiller, int damagesCount) {
  GetDamage(damage, damageType, idKiller, Vector3::Zero, std::nullopt, damagesCount, "Weapon_knuckles");
}

// Notes the critical hit and the attacker first, since the overload it calls is not told whether
// the hit was critical.
void Mortal::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller, bool criticalDamage,
                       std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  isCriticalDamage = criticalDamage;
  lastDamagePlayerId = iKillerId;
  GetDamage(damage, damageType, iKillerId, positionKiller, hitPoint, damagesCount, weaponId);
}

void Mortal::GetDamage(float damage, DamageType, int, Vector3, std::optional<Vector3>, int, const std::string&) {
  // The fraction is cut off, so 7.9 takes 7. SetHealth stops at 0, and reaching it does not call
  // Kill.
  SetHealth(health() - static_cast<int>(damage));
}

bool Mortal::CheckDead(int damage, DamageType damageType) const {
  // Damage has to exceed armour and health together: 100 against 20 and 80 does not kill, 101
  // does.
  return ApplyDamageTypeMultiplier(damage, damageType) > armor() + health();
}

int Mortal::ApplyDamageTypeMultiplier(int damage, DamageType damageType) const {
  const auto found = std::ranges::find(damageMultiplier, damageType, &DamageTypeMultiplier::type);
  // A type without an entry keeps its damage. Otherwise the product is cut off: 15 times 1.5 gives
  // 22.
  return found == damageMultiplier.end() ? damage : static_cast<int>(static_cast<float>(damage) * found->value);
}

void Mortal::AddDamageMultiplier(const DamageTypeMultiplier& multiplier) {
  const auto found = std::ranges::find(damageMultiplier, multiplier.type, &DamageTypeMultiplier::type);
  // A second multiplier for a type is multiplied into the first, 1.5 and then 2 giving 3, so no
  // second entry for it is added.
  if (found == damageMultiplier.end()) damageMultiplier.push_back(multiplier);
  else found->value *= multiplier.value;
}
