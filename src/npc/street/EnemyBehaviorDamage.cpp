/*
 * Takes a street enemy through being hurt, run over and killed. GetDamage changes his mood and
 * hands the harm on to Humanoid; KnockDown goes through it as well and, if he survives, starts a
 * timed chain over wakeUpAfterCar and showOurGun. carDamage marks that chain and holds back his
 * looks and his gun until it ends. Kill acts once, switches off his colliders, books the death,
 * and leaves it to reset to ask for the respawn.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/RagdollController.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/ZAVUtils.h"
#include "foundation/start/Device.h"
#include "match/GameController.h"
#include "missions/events/GameplayEventsManager.h"
#include "missions/story/ManagerMissions.h"
#include "npc/mobs/DummyController.h"
#include "npc/street/EnemyBehavior.h"
#include "weapons/firing/BaseWeapon.h"

void EnemyBehavior::GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                              std::optional<Vector3>, int, const std::string&) {
  if (!isDead()) {
    // Zero still passes: it does not count as a hurt in CryOut, but it frightens or rouses him all
    // the same.
    if (damage < 0) return;
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    // This has to come before the state changes below, because CryOut lets a timid man scream only
    // if he is not Escaping yet.
    CryOut(damage > 0);
    if (isTimid) {
      currentState = EnemyState::Escaping;
    } else if (!isAggressive && player && player->CanBeAttacked()) {
      isAggressive = true;
      // After a car hit this does nothing, since carDamage is already set; showOurGun draws the
      // gun once he is up.
      toggleGun(true);
    }
  }
  Humanoid::GetDamage(damage, damageType, iKillerId, positionKiller, std::nullopt, 1, NoWeapon);
}

/// One cry at a time. Of those who are frightened some scream, and not all at once.
void EnemyBehavior::CryOut(bool isHurt) {
  if (!soundsManager || !soundsManager->audioFastSound || soundsManager->audioFastSound->IsPlaying()) return;
  if (isHurt) return soundsManager->DamagePlayer();
  thread_local Random random;  // what happens in the game must not depend on what is heard
  if (isTimid && currentState != EnemyState::Escaping && random.Range(0, 2)) CallLater("Scream", random.Value());
}

void EnemyBehavior::Scream() {
  // The call comes late, so he may have died or calmed down since it was planned.
  if (!isDead() && currentState == EnemyState::Escaping) soundsManager->Fright();
}

// --- Run over ---

void EnemyBehavior::KnockDown(int damage) {
  // Testing and marking are one step, so a second hit while he is still down changes nothing.
  if (std::exchange(carDamage, true)) return;
  canMove = false;
  curEnumerator.Stop();  // the movements of another weapon would begin with him standing
  // The hit is noted before the damage, because that damage may kill him at once and Kill then
  // looks for the car in lastDamageInfo.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->inCar)
    RememberMyHit(WeaponType::Car);
  animatorWrapper->HoldShoot(false);
  GetDamage(static_cast<float>(damage), DamageType::Kinetic, 1);
  if (!isDead()) {
    animatorWrapper->SetTriggerAnim("Die");  // the one fall that he has; "StandUp" leads out of it
    CallLater("wakeUpAfterCar", 3);
  }
  StartFlickerWhileGettingUp(mainMaterial);
}

void EnemyBehavior::wakeUpAfterCar() {
  if (!carDamage || isDead()) return;
  animatorWrapper->StandUp();
  // Together with the 3 seconds before he gets up, he is out of action for 4.5 seconds.
  CallLater("showOurGun", 1.5f);
}

void EnemyBehavior::showOurGun() {
  StoptFlickerWhileGettingUp(mainMaterial);
  // Cleared before the gun is asked for, as toggleGun refuses to show it while this is set.
  carDamage = false;
  if (isAggressive) toggleGun(true);
  canMove = true;
}

// --- Death ---

bool EnemyBehavior::IsDummy() const { return bool(object.Find<DummyController>()); }

void EnemyBehavior::Kill(int id, const std::string&, Vector3, bool, const std::string&, const CallInfo&) {
  if (isDead()) return;
  SendToLogic(mobAssignerEvent::Death);
  SetComponentCollider(false);
  // A death by car counts as the local player's whatever the id says, and a dummy never counts.
  const bool isByMe = !IsDummy() && (PlayerBehavior::IsMyView(id) || lastDamageInfo.weaponType == WeaponType::Car);
  if (isByMe && GameplayEventsManager::instance)
    GameplayEventsManager::instance->NewOfflineKill(currentState, behaviorModel, enemyType, lastDamageInfo);
  Humanoid::Kill(id, "", Vector3::Zero, false, NoWeapon, {});
  ShowKill(killerInfo.damageType);
  LeaveDoll();
  if (iconMiniMap) iconMiniMap->SetEnabled(false);
  if (weaponScript) weaponScript->object.SetActive(false);

  if (settings::learningCompleted && object.name != "enemyDog(Copy)")
    settings::updateKolKill(settings::tekKolKillPVE + 1);
  ManagerMissions::OnKillMob(*this);
  if (GameController::instance) ++GameController::instance->offlineKolKill;
  if (isByMe) OnKilledByMe(*this);
  StartRoutine(reset());
}

/// It falls as he was shot. Weak devices show him fall himself.
void EnemyBehavior::LeaveDoll() {
  const Ref<RagdollInfo> figure = object.FindBelow<RagdollInfo>();
  // The device is asked first, so on a weak one no doll is started. His own mesh is hidden only if
  // the doll really falls, or nothing would be left to see.
  if (figure && Device::indexWeakDevice() < 2 && RagdollController::FallFor(*figure)) meshInCam->SetEnabled(false);
}

Routine EnemyBehavior::reset() {
  // Measured in real time, so slowed or stopped game time does not hold up the respawn.
  co_await ZAVUtils::WaitForRealSeconds(3);
  SendToLogic(mobAssignerEvent::Respawn);
  waitRespawn = true;
  carDamage = false;
}

// --- Colliders ---

void EnemyBehavior::SetComponentCollider(bool active) {
  for (const Ref<Collider>& collider : object.FindAllBelow<Collider>(Among::All)) collider->SetEnabled(active);
}

void EnemyBehavior::ChangeTriggerColliderEnemy() {
  // The capsule stays solid for 0.05 s after the latest call; an earlier call left pending would
  // cut that short.
  CancelCalls("VklIsTrigColliderEnemy");
  capsCollider->SetTrigger(false);
  CallLater("VklIsTrigColliderEnemy", 0.05f);
}

void EnemyBehavior::VklIsTrigColliderEnemy() { capsCollider->SetTrigger(true); }
