/*
 * Moves, dresses and arms a scripted figure. Update acts on currentState: MoveTarget makes him
 * walk or stop by his distance to the target, and Shooting fires on a timer, while lockAtPlayer
 * turns him to the player in whatever state he is. Skin and weapon are loaded by routines, so Shot
 * does nothing until the weapon is there. SetTarget has to come before walking, since it finds the
 * navigation controller.
 */
#include "tutorial/course/ScriptHuman.h"

#include <utility>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/text/Text.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "npc/navigation/MobNavigationController.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ScriptHuman, Component) {
  FIELD(tonyAnimator);
  FIELD(weaponHolder);
  FIELD(weaponKey);
  FIELD(timeBetweenShots);
  FIELD(reloadTime);
  FIELD(dispersionShot);
  FIELD(dispersionValue);
  FIELD(skinNumber);
  OPERATION(ShowWeapon);
  OPERATION(HideWeapon);
  OPERATION(MobDead);
}

void ScriptHuman::Wake() {
  if (skinNumber >= 0) SetSkin(skinNumber);
  rig = object.Find<RigidBody>();
  // Kinematic, so that forces and collisions do not push him about; he is moved by navigation and
  // by script.
  if (rig) rig->SetKinematic(true);
  animatorWrapper = object.FindBelow<PlayerAnimatorWrapper>();
}

void ScriptHuman::Update() {
  if (currentState == ScriptHumanState::MoveTarget && Clock::FrameNumber() % 3 == 0) WalkToTarget();
  if (currentState == ScriptHumanState::Shooting) {
    // Tested before the frame's time is added. With 1 second between shots and frames of 0.25, the
    // timer stands at 1.25 after five frames, and the sixth fires.
    if (timeAfterShot > timeBetweenShots) {
      Shot();
      timeAfterShot = 0;
    }
    timeAfterShot += Clock::FrameTime();
  }
  if (lockAtPlayer) FacePlayer();
}

// --- Walking ---

void ScriptHuman::WalkToTarget() {
  constexpr float near = 5, pace = 1.5f;
  if (!target || !mobNavigationController) return;
  const bool isThere = Distance(object.Position(), target->Position()) <= near;
  // lockAtPlayer also remembers whether he stood at the last check, so orders are given only on a
  // change. It starts as true: a target 3 away changes nothing, one 8 away sets him walking, and
  // at 5 he stops.
  if (std::exchange(lockAtPlayer, isThere) == isThere) return;
  if (isThere) {
    mobNavigationController->DisableNavigation();
    return Stop();
  }
  mobNavigationController->StartMoving(pace);
  animatorWrapper->currentVelocuty = 0.5f;
  animatorWrapper->isMobMoving = true;
  mobNavigationController->GoToTarget(target, 0.1f);
}

void ScriptHuman::Stop() {
  animatorWrapper->currentVelocuty = 0;
  animatorWrapper->isMobMoving = false;
}

void ScriptHuman::FacePlayer() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  object.LookAt(player->object.Position());
  // Only the turn about the vertical axis is kept, so he does not tilt when the player stands
  // higher or lower.
  object.SetLocalEulerAngles({0, object.LocalEulerAngles().y, 0});
}

void ScriptHuman::SetState(ScriptHumanState state) {
  // Only DropDown and StandUp start an animation here; Shooting and MoveTarget take effect in
  // Update.
  currentState = state;
  if (state == ScriptHumanState::DropDown) animatorWrapper->Dead();
  if (state == ScriptHumanState::StandUp) animatorWrapper->StandUp();
}

void ScriptHuman::SetTarget(SceneObject& newTarget) {
  target = newTarget;
  mobNavigationController = object.Find<MobNavigationController>();
  animatorWrapper->mobVelocity = 5;
  animatorWrapper->StartCheck(object.FindBelow<SkinnedRenderer>());
}

void ScriptHuman::ToggleCallPlayerAnimation(bool value) {
  // The earlier loop is stopped first, so two calls with true still leave one running.
  CallPlayerAnimation.Stop();
  if (value) CallPlayerAnimation = StartRoutine(CallPlayer());
}

Routine ScriptHuman::CallPlayer() {
  // The first wave comes at once, the next ones every five seconds. The loop has no end of its own
  // and runs until its handle is stopped.
  for (;; co_await Seconds(5)) tonyAnimator->SetTrigger("Demo");
}

// --- Looks ---

void ScriptHuman::SetSkin(int number) { StartRoutine(LoadSkin(number)); }

Routine ScriptHuman::LoadSkin(int number) {
  const std::shared_ptr<ResourceLoad> load = Resources::LoadLater("Skins/shablon_" + Padded(number, 2));
  co_await load;
  // If the texture can't be loaded, he keeps his present look.
  if (const Ref<Texture> skin = load->Get<Texture>())
    GameController::SetMaterialAndTextureForEnemy(animatorWrapper->object, skin, nullptr);
}

// --- His weapon ---

void ScriptHuman::ShowWeapon() {
  // The handle covers the time of loading and weaponObject the time after it, so repeated calls
  // don't make a second weapon.
  if (!weaponObject && !_arming.IsRunning()) _arming = StartRoutine(LoadWeapon());
}

void ScriptHuman::HideWeapon() { SetShown(weaponObject, false); }

void ScriptHuman::MobDead() {
  // Update has no branch for Dead, so he neither walks on nor fires. No animation starts here,
  // unlike with DropDown.
  currentState = ScriptHumanState::Dead;
  HideWeapon();
}

Routine ScriptHuman::LoadWeapon() {
  if (!weaponHolder) co_return;
  if (weaponKey.empty()) weaponKey = "heavy_pistol";
  const std::shared_ptr<ResourceLoad> load = Resources::LoadLater("Weapons/" + weaponKey);
  co_await load;
  const Ref<BaseWeapon> original = load->Get<BaseWeapon>();
  // weaponObject stays empty after a failed load, so a later ShowWeapon tries again.
  if (!original) co_return;
  weaponScript = Copy(*original, {.name = weaponKey + " (inst)", .parent = weaponHolder.Get()});
  weaponObject = weaponScript->object;
  // Position and rotation are relative to the holder, so the weapon sits exactly where the holder
  // is.
  weaponObject->SetLocalPosition({});
  weaponObject->SetLocalRotation({});
  weaponScript->SetIsMobWeapon(true);
  weaponAnimatorWrapper = weaponScript->weaponAnimatorWrapper();
  // Without the wrapper he is armed all the same: Shot still shows the charge, only without the
  // weapon's animation.
  if (!weaponAnimatorWrapper) co_return;
  weaponAnimatorWrapper->Init(*animatorWrapper, reloadTime, timeBetweenShots, false);
  animatorWrapper->CalculateAnimationSpeed(reloadTime, timeBetweenShots);
  animatorWrapper->SetWeapon(weaponAnimatorWrapper->overrideController, weaponAnimatorWrapper->onlineOverrideController,
                             timeBetweenShots);
}

void ScriptHuman::Shot() {
  if (!weaponScript) return;
  if (weaponAnimatorWrapper) weaponAnimatorWrapper->Shoot();
  weaponScript->charge.ShowCharge(weaponScript->PointForShoot(), GetPointShoot(), weaponScript->lastShootingLayerMask);
}

Vector3 ScriptHuman::GetPointShoot() const {
  // Drawn anew for each axis. With a dispersionValue of 0.2 and the player at height 0, the point
  // aimed at lies between 1.2 and 1.4 high; without dispersion it is 1.2.
  const auto spread = [this] { return dispersionShot ? Random::Shared().Range(0.0f, dispersionValue) : 0; };
  const Vector3 chest = PlayerBehavior::MyPlayer()->object.Position() + Vector3::Up * 1.2f;
  return chest + Vector3{spread(), spread(), spread()};
}
