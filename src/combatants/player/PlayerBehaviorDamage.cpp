#include <algorithm>

#include "catalogue/products/Product.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"

// STAND-IN: first forms in all of this file: no equipment, buffs, modes or interface take part in a hit
void PlayerBehavior::GetDamage(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                               std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  lastDamagePlayerId = idKiller;
  if (isMine() && idKiller != viewId() && IsTeammate(FindPlayer(idKiller))) return;
  if (waitingResurrection)
    return HurtDowned(damage, damageType, idKiller, positionKiller, hitPoint, damagesCount, weaponId);
  Humanoid::GetDamage(damage, damageType, idKiller, positionKiller, hitPoint, damagesCount, weaponId);
}

/// It shortens the time in which somebody can help.
void PlayerBehavior::HurtDowned(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                                std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  const float left = static_cast<float>(_currentResurrectionHP);
  if (isMine()) SetCurrentResurrectionHP(_currentResurrectionHP - static_cast<int>(std::min(damage, left)));
  else if (netView())
    netView()->Call("GetDamage", ownerId(), damage, damageType, idKiller, positionKiller, hitPoint, damagesCount,
                    weaponId);
}

void PlayerBehavior::SetHealth(int value) {
  Humanoid::SetHealth(value);
  if (isMine()) Redness(health());
}

void PlayerBehavior::SetIsDead(bool value) {
  const bool hasChanged = value != isDead();
  Humanoid::SetIsDead(value);
  if (!hasChanged) return;
  if (value && !IsTeammate() && playerOutlineShader()) playerOutlineShader()->SetColors(TypePlayer::enemyDead, true);
  OnChangeIsDead(*this);
}

Vector3 PlayerBehavior::GetPositionForChargeHit() const { return object.Position() + Vector3::Up; }

void PlayerBehavior::SetPlayerLastDamageInfo(Mortal& target, bool isHeadshot, WeaponTypeSpecific weaponTypeFromRPC,
                                             const Ref<Product>& weaponProduct) {
  const bool isRiding = inCar || inHelic;
  KillInfo info;
  info.product = weaponProduct;
  info.weaponType = isRiding ? WeaponType::VehicleGun : WeaponType::LongRange;
  info.weaponTypeSpecific = isRiding ? WeaponTypeSpecific::Non : weaponTypeFromRPC;
  info.distance = Distance(object.Position(), target.object.Position());
  info.headshot = isHeadshot;
  info.killerJetpack = !isRiding && !_isGrounded;
  info.sniperMod = isSniperModeEnabled();
  if (auto* victim = dynamic_cast<PlayerBehavior*>(&target)) {
    victim->CheckGroundTypeNotMine();
    info.playerID = victim->indPlayer;
    info.timeOfRespawn = static_cast<float>(victim->timeOfRespawn);
    info.invisible = victim->IsInvisible;
    info.victimJetpack = !victim->inCar && !victim->inHelic && !victim->_isGrounded && !victim->_inWater;
  }
  target.ResetLastDamageInfo(info);
}
