// Hits, health and healing. What takes something off a hit is in PlayerBehaviorProtection.cpp.

#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "foundation/runtime/FXPlayer.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/scores/KillStreak.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/items/ItemWeapon.h"
#include "match/GameController.h"
#include "match/rounds/GameRoundStatistic.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/audio/BackgroundSoundManager.h"

namespace {

// GetDamage calls ShowWound for these two types; a hit of another type passes without cry or
// blood.
bool DrawsBlood(DamageType type) { return type == DamageType::Kick || type == DamageType::Kinetic; }

// A hit of one of these types keeps its full amount, because GetDamage then skips
// ReduceDamageFromArmor.
bool PassesArmor(DamageType type) {
  return type == DamageType::Explosive || type == DamageType::Fire || type == DamageType::Special ||
         type == DamageType::Poisoning;
}

}  // namespace

// --- Hits ---

void PlayerBehavior::GetDamage(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                               std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) {
  // The same method serves the victim's own game, the shooter's and everybody else's, told apart
  // by isMine() and isByMe. The victim's own game drops blows from teammates, but he can still
  // hurt himself, hence the comparison with viewId().
  if (!IsInReach() || (isMine() && idKiller != viewId() && IsTeammate(FindPlayer(idKiller)))) return;
  NoteHitBy(idKiller);
  lastDamagePlayerId = idKiller;
  _thisLife.hitBy = weaponId;
  if (DrawsBlood(damageType)) ShowWound(damageType, hitPoint);
  // Armour is taken off in the victim's own game alone. On the other copies the damage goes on as
  // it came in.
  if (isMine() && !PassesArmor(damageType)) damage = ReduceDamageFromArmor(damage, isCriticalDamage);

  const bool isByMe = !isMine() && MyPlayer() && idKiller == MyPlayer()->viewId();
  // Counted in the shooter's game, where the line for armour was skipped, so the sum holds the
  // damage before armour.
  if (isByMe) GameRoundStatistic::Instance().DamagePerRound += damage;
  if (!waitingResurrection) {
    Humanoid::GetDamage(damage, damageType, idKiller, positionKiller, hitPoint, damagesCount, weaponId);
  } else if (isMine()) {  // it shortens the time in which somebody can help
    // This branch goes round Humanoid::GetDamage, so the killer info is written here. Without a
    // hit point, the killer's position stands in for it.
    killerInfo = {damageType, hitPoint.value_or(positionKiller)};
    // Fractions are dropped: with 30 points left, a hit of 12.7 leaves 18. Reaching zero does not
    // kill here; CountDownResurrection finds that canResurrect() fails below 1 and then calls
    // Kill. The return also skips the music and the buff interruption below.
    return SetCurrentResurrectionHP(_currentResurrectionHP - Truncated(damage));
  } else if (isByMe) {
    // Just the shooter's game passes the hit on to the owner, who keeps the points. A third
    // player's copy does nothing, so the owner doesn't get the same hit several times.
    netView()->Call("GetDamage", ownerId(), damage, damageType, idKiller, positionKiller, hitPoint, damagesCount,
                    weaponId);
  }
  if (isMine() && idKiller > 0 && BackgroundSoundManager::instance) BackgroundSoundManager::instance->PlayChaising(20);
  if (buffController) buffController->InterruptBuff();
}

/// Also of a first blow that kills: then only his death is told. And who hurts him last may be the zone.
void PlayerBehavior::NoteHitBy(int killerView) const {
  // On a copy of somebody else the killer stays null and nothing is noted, as WasHit speaks of the
  // local player's round.
  const Ref<PlayerBehavior> killer = isMine() ? FindPlayer(killerView) : nullptr;
  if (killer && killer.Get() != this && !IsTeammate(killer)) GameRoundStatistic::Instance().WasHit = true;
}

void PlayerBehavior::ShowWound(DamageType damageType, std::optional<Vector3> hitPoint) {
  constexpr float timeDelayBetweenPlayDamage = 0.3f;
  // At most one cry in 0.3 seconds of game time: of hits at 10.0, 10.2 and 10.4, the first and the
  // last are heard.
  const bool isTimeToCry = Clock::GameTime() - _timeLastPlayDamage > timeDelayBetweenPlayDamage;
  if (damageType == DamageType::Kinetic && !isDead() && isTimeToCry && soundsManager) {
    _timeLastPlayDamage = Clock::GameTime();
    soundsManager->DamagePlayer();
  }
  if (isMine() && BleedingUI::instance) BleedingUI::instance->ShowParticle();
  // From here on it is blood in the world, which the victim himself does not get; his own screen
  // has been served above.
  if (isMine() || !PoolManager::instance) return;
  const std::string pool = Join("BloodSplatter", isCriticalDamage ? "Head" : "", isZombie ? "Zombie" : "");
  const SceneObject& part = isCriticalDamage ? *headTransform : *chestTransform;
  if (const Ref<FXPlayer> blood = PoolManager::instance->TakeFromPool<FXPlayer>(pool))
    blood->Play(hitPoint.value_or(part.Position()), object.Rotation());
}

void PlayerBehavior::ShowNormalDamage() {
  if (isMine() && WalkWindow::instance) WalkWindow::instance->animDamage();
  Humanoid::ShowNormalDamage();
}

void PlayerBehavior::UpdateHealtsBar(float damage, int damagesCount) {
  if (isMine() && GameTopWindow::instance)
    GameTopWindow::instance->SetAnimatedHealthBar(damage, damagesCount, maxHealth());
}

Vector3 PlayerBehavior::GetPositionForChargeHit() const { return object.Position() + Vector3::Up; }

void PlayerBehavior::SetPlayerLastDamageInfo(Mortal& target, WeaponType type, const Ref<Product>& weapon) {
  if (target.isDead()) return;  // what killed him is told later
  const bool isRiding = inCar || inHelic;
  KillInfo info;
  info.product = weapon;
  info.weaponType = type;
  // The cast gives null for an empty hand or a product of another kind, and the specific type then
  // keeps its default.
  if (const auto* held = dynamic_cast<const ProductEquippableWeapon*>(weapon.Get()))
    info.weaponTypeSpecific = held->weaponTypeSpecific;
  info.distance = Distance(object.Position(), target.object.Position());
  info.headshot = target.isCriticalDamage;
  info.killerJetpack = !isRiding && !_isGrounded;
  info.sniperMod = isSniperModeEnabled();
  if (auto* victim = dynamic_cast<PlayerBehavior*>(&target)) {
    // Has to stay ahead of victimJetpack below, which reads the victim's ground and water flags.
    victim->CheckGroundTypeNotMine();
    info.playerID = victim->indPlayer;
    info.timeOfRespawn = static_cast<float>(victim->timeOfRespawn);
    info.invisible = victim->IsInvisible;
    info.victimJetpack = !victim->inCar && !victim->inHelic && !victim->_isGrounded && !victim->_inWater;
  }
  target.ResetLastDamageInfo(info);
}

Ref<Product> PlayerBehavior::ProductInHand() const {
  const Ref<BaseWeapon> weapon = Weapon();
  return weapon && weapon->ItemWeapon() ? weapon->ItemWeapon()->Prototype : nullptr;
}

// --- Health and armour ---

void PlayerBehavior::SetHealth(int value) {
  // Just a rise is strengthened. Going from 50 to 70 asks the buff about the 20 gained; if it
  // answers 5, the new value is 75, before the limit of maxHealth(). Damage passes unchanged.
  if (value > health()) {
    value += UseHealingEffectiveness(value - health());
    // health() is still the old number here, so this asks whether there was room to heal before
    // the change.
    if (isMine() && GameTopWindow::instance && !IsImmortal() && health() < maxHealth())
      GameTopWindow::instance->ShowHealing();
  }
  Humanoid::SetHealth(std::min(value, maxHealth()));
  ShowHealth();
  if (!isMine()) return;
  if (KillCameraController::instance && KillCameraController::instance->inGame) Redness(health());
  UseHealthIncBuff();
}

void PlayerBehavior::ShowHealth() const {
  if (isMine() && GameTopWindow::instance) GameTopWindow::instance->SetMainHealthBar(health(), maxHealth());
}

void PlayerBehavior::SetArmor(int value) {
  Humanoid::SetArmor(value);
  if (isMine() && GameTopWindow::instance && !GameController::IsPlaying(GameTypes::Armoured))
    GameTopWindow::instance->SetArmorValue(armor(), maxArmor());
}

void PlayerBehavior::SetIsDead(bool value) {
  // Compared before Humanoid stores the new value; afterwards both would be equal and
  // OnChangeIsDead would not be raised.
  const bool hasChanged = value != isDead();
  Humanoid::SetIsDead(value);
  if (!hasChanged) return;
  if (value && !IsTeammate() && playerOutlineShader()) playerOutlineShader()->SetColors(TypePlayer::enemyDead, true);
  OnChangeIsDead(*this);
}

// --- Healing, and what buffs do to health ---

void PlayerBehavior::SetHeal(float amount, int idHealer) {
  const int before = health();
  Humanoid::SetHeal(amount, idHealer);
  if (!isMine()) return;
  // Counts what was really gained, not what was offered: a heal of 30 at 90 of 100 adds 10. The
  // sum grows over several heals until the streak is granted, then starts again from zero.
  restoredHealth += static_cast<float>(std::max(0, health() - before));
  const Ref<KillStreaksManager>& streaks = KillStreaksManager::instance;
  if (streaks && streaks->ChekUnitaryKillStreak(isZombie ? "Medic_Zombie" : "Medic_Human", restoredHealth))
    restoredHealth = 0;
}

int PlayerBehavior::FromBuffs(BuffType type, int value) const {
  return buffManager ? Truncated(buffManager->GetBuff(type, static_cast<float>(value))) : 0;
}

int PlayerBehavior::UseHealingEffectiveness(int healthValue) const {
  return FromBuffs(BuffType::HealingEffectiveness, healthValue);
}

void PlayerBehavior::UseHealthIncBuff() {
  // SetHealth calls this after each change in his own game, also while the routine is healing him.
  // The check for a running routine keeps a second one from starting beside it.
  if (!buffManager || !object.IsActive() || _thisLife.healingByBuffs.IsRunning()) return;
  _thisLife.healingByBuffs = StartRoutine(HealByBuffs());
}

/// As long as that changes his health. The next change begins it again.
Routine PlayerBehavior::HealByBuffs() {
  // Starting at -1 lets the first round run. With a maximum of 100 and a buff of 2, health goes
  // 97, 99, 100, and the next round changes nothing and ends it.
  for (int before = -1; before != health();) {
    before = health();
    co_await Seconds(0.2);
    if (isDead()) co_return;
    if (const int amount = FromBuffs(BuffType::HealthInc, maxHealth())) SetHeal(static_cast<float>(amount), viewId());
  }
}

void PlayerBehavior::UseHealthChangeBuff() {
  // 64 bits keep the product below from overflowing, and a maximum of at least 1 avoids dividing
  // by zero.
  const int64_t oldHealth = health(), oldMaximum = std::max(maxHealth(), 1);
  // Built from the default each time, so repeated calls do not pile up. The multiplier then works
  // on the raised number: 100 plus 20 gives 120, and a tenth of that gives 132.
  int maximum = maxHealthDefault + FromBuffs(BuffType::HealthChange, maxHealthDefault);
  maximum += FromBuffs(BuffType::HealthChangeMultiplier, maximum);
  SetMaxHealth(maximum);
  // At 33 of 100 and a new maximum of 132, (4356 + 99) / 100 gives 44. Humanoid's setter is called
  // directly, so the rescaling is not strengthened as healing.
  Humanoid::SetHealth(static_cast<int>((oldHealth * maximum + oldMaximum - 1) / oldMaximum));  // his share, rounded up
  ShowHealth();
}

void PlayerBehavior::CooldownCompleteBuff(const std::string& uId) {
  if (!IsEnabled() || !buffManager) return;
  PlayerBuffManager::OnRefreshBuffs();
  // Looked up after the refresh above; a health buff that is ready again must start the routine
  // itself, as no change of health does it.
  if (buffManager->FindBuffOnIdTrigger(uId) == BuffType::HealthInc) UseHealthIncBuff();
}
