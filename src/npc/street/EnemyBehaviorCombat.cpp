/*
 * Runs the fighting side of a street enemy: it arms him with a copy of his weapon, draws or hides
 * it, and at each look decides whether he shoots, chases or lowers the gun. MyUpdate first acts on
 * the current state and only then refreshes the target, so a new target counts from the next look.
 * What he notices leaves as events through SendToLogic, while currentState, previousState,
 * playerTarget and lastShoot carry the rest from look to look. The looks are spaced by
 * updateTimer, which initWeapon sets from the weapon.
 */
#include <algorithm>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "match/GameController.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/firing/BaseWeapon.h"

// --- His weapon ---

Routine EnemyBehavior::initWeapon() {
  // The field is emptied before the load is awaited, so the checks for a weapon in the other
  // methods see none meanwhile, and the check after the load sees only a new one.
  if (weaponScript) Destroy(std::exchange(weaponScript, nullptr)->object);
  if (weaponHolder) {
    if (weaponKey.empty()) weaponKey = "heavy_pistol";
    const std::shared_ptr<ResourceLoad> load = Resources::LoadLater("Weapons/" + weaponKey);
    co_await load;
    if (const Ref<BaseWeapon> original = load->Get<BaseWeapon>()) TakeWeapon(*original);
  }
  if (weaponScript) TuneWeapon();
  else updateTimer = 0.5f;

  co_await Seconds(0.5);
  // Killed meanwhile, he must not get up and walk.
  if (!isDead())
    SendToLogic(mobAssignerEvent::Inited, {initPosition, initRotation, TutorialManagerOld::TuturialWorking()});
  co_await Seconds(0.5);
  RiseEvent(this, "MobPlased");
}

void EnemyBehavior::TakeWeapon(const BaseWeapon& original) {
  BaseWeapon& weapon = Copy(original, {.name = weaponKey + " (inst)",
                                       .parent = weaponHolder.Get(),
                                       .position = weaponHolder->Position(),
                                       .rotation = weaponHolder->Rotation()});
  weaponScript = weapon;
  weapon.SetIsMobWeapon(true);
  weapon.SetAmmoNew(99999);
  weapon.SetStrength(1);
  weapon.SetChargerAmmoNew(weapon.MaxChargerAmmo());
  if (const Ref<WeaponAnimatorWrapper> movements = weapon.weaponAnimatorWrapper())
    movements->Init(*animatorWrapper, weapon.reloadTime, weapon.TimeBetweenShots(), false);
  weapon.object.SetActive(false);  // until he draws it: he himself is still fading in
  // A peaceful man passes through here too: HideGun then gives his animator the movements he has
  // without a weapon.
  toggleGun(isAggressive);
}

/// Whatever the weapon, he deals `dPS` in a second.
void EnemyBehavior::TuneWeapon() {
  BaseWeapon& weapon = *weaponScript;
  updateTimer = weapon.TimeBetweenShots();
  // The reload time is shared out among the rounds of a magazine and charged to each shot. With 2
  // s for 10 rounds that is 0.2 s a shot; at 0.3 s between shots and a dPS of 20, a shot is worth
  // 20 * 0.5 = 10, and each of 5 bullets carries 2. A shot is worth at least 1 before it is
  // divided.
  reload = weapon.MaxChargerAmmo() != 0 ? weapon.reloadTime / static_cast<float>(weapon.MaxChargerAmmo()) : 0;
  weapon.damage = std::max(1.0f, dPS * (updateTimer + reload)) / static_cast<float>(weapon.bulletInOneShoot);
  // A weapon that reaches 100 metres makes him aggressive at 20, and one that reaches 10 still at
  // 3.
  enemyAreaBehavior->aggressiveDistance = std::max(weapon.maxDistance / 5, 3.0f);
}

void EnemyBehavior::toggleGun(bool show) {
  // A man knocked down by a car may put his gun away but not draw it; showOurGun clears carDamage
  // and asks again.
  if (!weaponScript || (show && carDamage)) return;
  // Showing and hiding both start with a random wait, so an older request still waiting could
  // otherwise undo the newer one.
  curEnumerator.Stop();
  curEnumerator = StartRoutine(show ? ShowGun() : HideGun());
}

Routine EnemyBehavior::ShowGun() {
  co_await Seconds(Random::Shared().Range(0.0f, 1.5f));
  // He may have died during the wait, so this is asked again after it.
  if (isDead()) co_return;
  weaponScript->object.SetActive(true);
  const Ref<WeaponAnimatorWrapper> movements = weaponScript->weaponAnimatorWrapper();
  if (!movements || !movements->overrideController) co_return;
  animatorWrapper->SetWeapon(movements->overrideController, movements->onlineOverrideController,
                             weaponScript->TimeBetweenShots());
  animatorWrapper->SetWeaponPullable(movements->pullable);
}

Routine EnemyBehavior::HideGun() {
  co_await Seconds(Random::Shared().Range(0.0f, 1.5f));
  weaponScript->object.SetActive(false);
  // The weapon disappears in any case, but a dead man's animator is left as it is.
  if (!animatorOverride || isDead()) co_return;
  animatorWrapper->SetWeapon(animatorOverride, nullptr, 1);
  animatorWrapper->SetWeaponPullable(false);
}

bool EnemyBehavior::checkAccuracy() const { return Random::Shared().Range(0, 100) <= accuracy; }

void EnemyBehavior::Reload() {
  if (weaponScript && weaponScript->weaponAnimatorWrapper()) weaponScript->weaponAnimatorWrapper()->Reload();
}

// --- Looking at the player, as often as the weapon fires ---

Routine EnemyBehavior::MyUpdate() {
  // The wait stands in the loop header, so `continue` passes through it too and a skipped look
  // does not spin. updateTimer is read anew each time, which lets a new weapon change the pace.
  for (;; co_await Seconds(updateTimer)) {
    if (carDamage || !PlayerBehavior::MyPlayer()) continue;
    updateBehavior();
    updateTarget();
  }
}

void EnemyBehavior::updateBehavior() {
  if (isDead() || isShocked) return;
  mobNavigationController->rotationTarget = currentState == EnemyState::Aggressive ? playerTarget : nullptr;
  switch (currentState) {
    case EnemyState::Aggressive:
      if (weaponScript) Aggressive();
      break;
    case EnemyState::Passive:
      LowerGun();
      Passive();
      break;
    case EnemyState::Chasing:
    case EnemyState::Escaping:
      LowerGun();
      Chase();
      break;
    default:
      break;
  }
  // Noted after the switch, so a change made between two looks shows up as a difference at the
  // next one. Passive relies on it to act only on the first look in that state.
  previousState = currentState;
}

void EnemyBehavior::updateTarget() {
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  // A car comes before the player himself. If there is no car and the player is dead, the former
  // target stays.
  if (const Ref<EntityBehavior>& car = GameController::instance->carScript) playerTarget = car->object;
  else if (!player.isDead()) playerTarget = player.object;
  if (!playerTarget || currentState == EnemyState::Passive) return;

  const bool isNear = Distance(object.Position(), playerTarget->Position()) < enemyAreaBehavior->aggressiveDistance;
  // The distance is tested first, which spares the ray for those who are too far away.
  if (isNear && isPlayerVisible()) ReportPlayer(mobAssignerEvent::TargetInShootRande);
}

void EnemyBehavior::Passive() {
  if (currentState == previousState) return;
  CheckPlayerDeath();
}

void EnemyBehavior::Chase() { ReportPlayer(mobAssignerEvent::Chase); }

void EnemyBehavior::ReportPlayer(mobAssignerEvent name) {
  SendToLogic(name, {Ref<Object>(PlayerBehavior::MyPlayer()->object), Ref<Object>(this)});
}

void EnemyBehavior::Aggressive() {
  if (!playerTarget) return;
  BaseWeapon& weapon = *weaponScript;
  if (!isPlayerVisible()) {
    // With the player dead he neither shoots nor chases, and his state stays as it is.
    if (PlayerBehavior::MyPlayer()->isDead()) return;
    currentState = EnemyState::Chasing;
    weapon.StopShoot();
    LowerGun();
    return Chase();  // now: by his next look the distance alone has made him Aggressive again
  }

  if (canMove) rotateToTarget(playerTarget->Position());  // what his legs have not turned him yet
  if (!canShoot) return;
  // Reported before the weapon is asked whether it is ready, so the logic hears of the target even
  // when no shot follows.
  ReportPlayer(mobAssignerEvent::TargetInShootRande);
  if (!weapon.canShoot()) return;
  weapon.maxSpreadWeapon = spread;
  weapon.SetSpreadWeapon(spread);
  weapon.Shoot(AimPoint());  // it has no item, and so uses up no rounds
  animatorWrapper->HoldShoot(true);
  lastShoot = true;
}

bool EnemyBehavior::isPlayerVisible() const {
  if (!playerTarget) return false;
  // With a car in play no ray is cast, and in updateTarget the distance alone decides.
  if (GameController::instance->carScript) return true;
  const Vector3 eyes = object.Position() + Vector3::Up;
  const RayHit seen = Physics::CastRay(eyes, AimPoint() - eyes, Infinity, collisionLayer);
  // What counts is the first thing the ray meets. The tag is read at the root, so a collider
  // anywhere below the player's object will do.
  return seen && seen.collider->object.Root().tag == "Player";
}

/// A metre above the target's feet, or lower where the player's chest is: else who lies down would be out of reach.
Vector3 EnemyBehavior::AimPoint() const {
  const Vector3 usual = playerTarget->Position() + Vector3::Up;
  const Ref<PlayerBehavior> player = playerTarget->Find<PlayerBehavior>();
  const Vector3 chest = player ? player->mainCollider->WorldBounds().center : usual;
  // With the feet at height 0, a chest at 1.2 gives an aim at 1.0, and a chest at 0.3 gives 0.3.
  return chest.y < usual.y ? chest : usual;
}

void EnemyBehavior::rotateToTarget(Vector3 target) {
  // The height is taken out, so he turns level and does not tilt toward a target above or below
  // him.
  const Quaternion look = Quaternion::Look(Scaled(target - object.Position(), {1, 0, 1}));
  object.SetRotation(Slerp(object.Rotation(), look, rotSpeed * Clock::FrameTime()));
}

void EnemyBehavior::LowerGun() {
  // The flag is cleared as it is read, so calling this at every look reaches the animator just
  // once after a shot.
  if (std::exchange(lastShoot, false)) animatorWrapper->HoldShoot(false);
}
