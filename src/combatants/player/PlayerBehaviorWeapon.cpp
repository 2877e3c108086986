/*
 * Turns the wish to shoot into calls on the weapon, and handles the sights, healing, hit tests and
 * skins around it. SetIsShooting stores the wish in _thisLife, SetCanShootHereAndNow stores
 * whether there is room, and isShooting joins both with the state of the weapon. UpdateWeapon then
 * passes the answer to the WeaponManager and, when it changes, to the animator. Both kinds of
 * aiming share inAimFrom3DTouch, so ending either clears it.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/Widget.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/OpticalAIMShower.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

// --- The trigger ---

Ref<BaseWeapon> PlayerBehavior::Weapon() const {
  return weaponManager ? weaponManager->currentWeaponScript() : nullptr;
}

// Weapon() is used untested once he lies down, so the callers here check for a weapon first.
bool PlayerBehavior::LiesWithMelee() const {
  return tController && tController->playerState == PlayerState::Liedown &&
         Weapon()->weaponTypeSpecific == WeaponTypeSpecific::Melee;
}

// The stored wish survives a false answer: if the trigger is held through a reload, shooting
// resumes without a new press.
bool PlayerBehavior::isShooting() const {
  const Ref<BaseWeapon> weapon = Weapon();
  const bool isLookingAround = isMine() && TPSCamera::instance && TPSCamera::instance->IsObserving();
  return _thisLife.isShooting && weapon && _thisLife.canShootHere && !isLookingAround && !isForceChangeWeapon &&
         !LiesWithMelee() && !weapon->IsReloading() && !weaponManager->equipedManager->IsChangingWeapon();
}

void PlayerBehavior::SetIsShooting(bool value) {
  // During a change of weapons a press is dropped, but a release still counts, or the trigger
  // would stay held afterwards.
  if (!Weapon() || weaponManager->equipedManager->IsChangingWeapon()) {
    if (!value) _thisLife.isShooting = false;
    return;
  }
  if (value && isMine() && tController && tController->isPlayerInSprint()) tController->joyScript->StopSprint();
  _thisLife.isShooting = value && !LiesWithMelee();
  if (animatorWrapper) animatorWrapper->HoldShoot(_thisLife.isShooting);
}

bool PlayerBehavior::isShootingFlow() const {
  const Ref<BaseWeapon> weapon = Weapon();
  return _thisLife.isShooting && weapon && weapon->lastStart && !weapon->IsReloading() &&
         !weapon->isCooldownGrenade() && (weapon->weaponType == WeaponType::ShortRange || !weapon->NoAmmo());
}

void PlayerBehavior::UpdateWeapon() {
  if (!weaponManager || inCar || inHelic) return;
  const bool isTriggered = isShooting();
  // The animator hears of press and release only, while Shoot below is told the trigger every
  // time, held or not.
  if (isTriggered != _thisLife.lastShoot) {
    InterapRessurection();
    if (animatorWrapper) animatorWrapper->HoldShoot(isTriggered);
  }
  weaponManager->Shoot(isTriggered, GameController::instance->aimHit);
  _thisLife.lastShoot = isTriggered;
}

void PlayerBehavior::InvokedUnholdShoot() {
  if (animatorWrapper) animatorWrapper->HoldShoot(false);
}

void PlayerBehavior::SwitchAimMod(bool isAiming) {
  currentAimMode = isAiming;
  if (animatorWrapper) animatorWrapper->SwitchAim(isAiming);
}

// --- Room for the weapon: nobody shoots through the wall that he leans on ---

void PlayerBehavior::SetCanShootHereAndNow() {
  // Stored before the controls are looked for, as isShooting needs it even without a WalkWindow.
  _thisLife.canShootHere = HasShootingRoom();
  const Ref<WalkWindow>& controls = WalkWindow::instance;
  if (!controls || !controls->aimsController) return;
  float& alpha = controls->AimsControllerWidget->color.a;
  // Covers a share of the remaining gap each frame: 0.02 seconds give 0.02 * 3 = 6 percent, so the
  // sight fades instead of jumping.
  alpha = Lerp(alpha, _thisLife.canShootHere ? 1 : controls->inactiveAimsAlpha, Clock::FrameTime() * 3);
  controls->aimsController->isBlockedSupplementAim = !_thisLife.canShootHere;
}

bool PlayerBehavior::HasShootingRoom() const {
  const Ref<BaseWeapon> weapon = Weapon();
  if (!weapon || LiesWithMelee()) return false;
  // Has to come before the tests below, which would refuse a grenade during a reload or behind a
  // wall.
  if (weapon->weaponTypeSpecific == WeaponTypeSpecific::Grenades) return true;
  if (isDead() || weapon->IsReloading()) return false;
  if (!headCollider || !weapon->pointForShoot) return true;
  const Vector3 head = headCollider->Position(), muzzle = weapon->pointForShoot->Position();
  const bool isLying = tController && tController->playerState == PlayerState::Liedown;
  // A hit between head and muzzle means no room. When he lies, only the first part of that line
  // counts: with a rayLenght of 0.5, a wall at 0.7 of the way does not stop him.
  return !Physics::CastSegment(head, isLying ? Lerp(head, muzzle, rayLenght) : muzzle, canShootHereLayerMask);
}

// --- Sights ---

bool PlayerBehavior::isSniperModeEnabled() const { return opticalAimer && opticalAimer->sniperMode(); }

void PlayerBehavior::ShowOpticalAimer(bool from3DTouch) {
  if (!opticalAimer) return;
  opticalAimer->ShowSniperAimer();
  if (const Ref<BaseWeapon> weapon = Weapon()) {
    // A later call without 3D Touch must not erase an earlier one with it.
    inAimFrom3DTouch |= from3DTouch;
    weapon->inOpticalAIM = true;
    weapon->cameraTransform = TPSCamera::instance ? Ref(TPSCamera::instance->object) : nullptr;
  }
}

void PlayerBehavior::HideOpticalAimer() {
  const Ref<BaseWeapon> weapon = Weapon();
  // A weapon outside its optical sight ends this early, which spares a flag set by
  // StartAdditionalAiming. With no weapon at all the aimer is still hidden.
  if (!opticalAimer || (weapon && !weapon->inOpticalAIM)) return;
  inAimFrom3DTouch = false;
  opticalAimer->HideSniperAimer();
  if (weapon) weapon->inOpticalAIM = false;
}

void PlayerBehavior::StartAdditionalAiming(bool from3DTouch) {
  if (inAdditionalAim) return;
  inAimFrom3DTouch |= from3DTouch;
  inAdditionalAim = true;
  if (OpticalAimerController::instance) OpticalAimerController::instance->AdditionalAiming(true);
}

void PlayerBehavior::StopAdditionalAiming() {
  if (!inAdditionalAim) return;
  inAimFrom3DTouch = inAdditionalAim = false;
  if (OpticalAimerController::instance) OpticalAimerController::instance->AdditionalAiming(false);
}

// --- Healing ---

void PlayerBehavior::PlayHealingAnimationOnline(float healSpeedMulti) {
  animatorWrapper->ResetTriggerHealingAnimation();
  animatorWrapper->StartHealingAnimation(std::clamp(healSpeedMulti, 0.0f, 100.0f));
  // Stays hidden until StopHealingAnimationOnline shows it again.
  if (Weapon()) Weapon()->object.SetActive(false);
  RPC("PlayHealingAnimationOnline", To::Others, healSpeedMulti);
}

void PlayerBehavior::StopHealingAnimationOnline(bool withInterapt) {
  if (withInterapt) animatorWrapper->StopHealingAnimation();
  if (Weapon()) Weapon()->object.SetActive(true);
  RPC("StopHealingAnimationOnline", To::Others, withInterapt);
}

// --- As a target ---

bool PlayerBehavior::RaycastToPlayer(Vector3 positionFrom, float distance, LayerMask layers) const {
  const auto castTo = [&](const SceneObject& part) {
    return Physics::CastRay(positionFrom, part.Position() - positionFrom, distance, layers);
  };
  RayHit hit = castTo(*headCollider);
  // The body is tried only if the ray to the head strikes nothing.
  if (!hit) hit = castTo(mainCollider->object);
  // A wall or another player in the way is a hit too, so the owner of the collider decides.
  return hit && hit.collider->object.FindAbove<PlayerBehavior>().Get() == this;
}

// --- Skins ---

void PlayerBehavior::SetSkin(const std::string& id) {
  Humanoid::SetSkin(id);
  if (wearableGraphicManager) wearableGraphicManager->SetSkin(id);
}

void PlayerBehavior::SetSkinFromProps(const std::string& skinId) {
  if (!skinId.empty()) SetSkin(skinId);
}

void PlayerBehavior::ChangeSkin(const std::string& skinId) {
  if (skinId.empty() || skinId == equipedSkinID) return;
  SetSkin(skinId);
  // Only the owner tells the others; a copy that did so would echo the change.
  if (!isMine()) return;
  RPC("ChangeSkin", To::Others, skinId);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::skin, skinId);  // for those who come later
}
