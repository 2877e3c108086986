/*
 * Carries a weapon's events over to animation triggers and speeds, on the weapon's one or two
 * animators and on its holder. Wake finds the weapon and Start listens to it; Init, called at each
 * taking up, ties it to a holder and fits the clips to the weapon's times. A shot passes through
 * BeginShot, which picks the movement, and then through ShootLeft or ShootRight, which pick the
 * hand. Reload, Empty and CancelReload set triggers on both sides, and the state of the first
 * animator tells whether one of them is still running.
 */
#include "weapons/effects/WeaponAnimatorWrapper.h"

#include <algorithm>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "controls/camera/FPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponAnimatorWrapper, Component) {
  FIELD(animationType);
  FIELD(_animator);
  FIELD(_animatorLeft);
  FIELD(weaponOverrideControllerFPS);
  FIELD(overrideController);
  FIELD(onlineOverrideController);
}

namespace {
constexpr std::string_view mainShot = "WeaponShoot", otherShot = "WeaponShootAlt";
}  // namespace

void WeaponAnimatorWrapper::Wake() { _weaponScript = object.Find<BaseWeapon>(); }

void WeaponAnimatorWrapper::Start() {
  // Wake must have found a BaseWeapon on the same object, as it is used unasked here.
  _weaponScript->AddEventListener(*this, "NoAmmo", &WeaponAnimatorWrapper::OnNoAmmo);
  _weaponScript->AddEventListener(*this, "Reload", &WeaponAnimatorWrapper::OnReload);
  _weaponScript->AddEventListener(*this, "Shoot", &WeaponAnimatorWrapper::OnShoot);
  _weaponScript->AddEventListener(*this, "ChangeStrength", &WeaponAnimatorWrapper::OnChangeStrength);
  _weaponScript->AddEventListener(*this, "StartShoot", &WeaponAnimatorWrapper::OnStartShoot);
  _weaponScript->AddEventListener(*this, "StopShoot", &WeaponAnimatorWrapper::OnStopShoot);
}

// --- Taken up and put away ---

void WeaponAnimatorWrapper::Init(PlayerAnimatorWrapper& carrier, float reloadTime, float timeBetweenShots,
                                 bool isPlayer) {
  // Leaves the former holder first. Otherwise his events would go on moving this weapon, and the
  // same holder taking it up again would be heard twice.
  Unsubscribe();
  _animatorWrapper = carrier;
  carrier.eventHoldShoot.Add(this, &WeaponAnimatorWrapper::ShootHold);
  carrier.eventAimMode.Add(this, &WeaponAnimatorWrapper::SwitchAim);
  _reloadTime = reloadTime;
  _timeBetweenShots = timeBetweenShots;
  // A weapon without an animator still follows its holder's events and keeps its times.
  if (!_animator) return;

  // Comes after the new holder is set, so that his reload is broken off along with the weapon's.
  CancelReload();
  CalculateAnimationSpeed(reloadTime, timeBetweenShots);
  _animator->usesRealTime = true;
  // Taken just once: at a later Init the animator may carry the first-person set, which must not
  // become the one to go back to.
  if (!baseOverrideController) baseOverrideController = _animator->animations;
  // The rest pose is recorded once as well, since a later Init could catch the bones in the middle
  // of a movement.
  if (!isPlayer || !bonesWeapon.empty()) return;
  RememberBones(_animator);
  RememberBones(_animatorLeft);
}

void WeaponAnimatorWrapper::Unsubscribe() {
  if (!_animatorWrapper) return;
  _animatorWrapper->eventHoldShoot.RemoveAll(this);
  _animatorWrapper->eventAimMode.RemoveAll(this);
}

void WeaponAnimatorWrapper::RememberBones(const Ref<Animator>& animator) {
  if (!animator) return;
  // Covers the direct children alone; what moves deeper down is not put back by OnDisable.
  for (const Ref<SceneObject>& bone : animator->object.Children())
    bonesWeapon.push_back({bone, bone->LocalPosition(), bone->LocalRotation()});
}

/// A movement that was cut off leaves nothing out of its place.
void WeaponAnimatorWrapper::OnDisable() {
  for (const BonesPosition& rest : bonesWeapon) {
    if (!rest.bone) continue;
    rest.bone->SetLocalPosition(rest.position);
    rest.bone->SetLocalRotation(rest.rotation);
  }
}

// --- Shots ---

void WeaponAnimatorWrapper::Shoot() {
  // Must come before the hand is chosen, as BeginShot sets needSeccondAttack for AltShootHold.
  // There each shot goes to the left: the flag is set, used, turned off below, and set again by
  // the next shot.
  const std::string_view trigger = BeginShot();
  if (needSeccondAttack) ShootLeft(trigger);
  else ShootRight(trigger);
  // With a left animator the hands take turns: right, left, right. Without one the flag falls back
  // to false and the next shot is the right hand's.
  needSeccondAttack = !needSeccondAttack && _animatorLeft;
}

std::string_view WeaponAnimatorWrapper::BeginShot() {
  switch (animationType) {
    case AnimationType::OnlyShoot:
      return mainShot;
    case AnimationType::OnlyAltShoot:
      return otherShot;
    case AnimationType::ShootAndAltShoot:
      // The exchange hands back the old value while it flips the flag, so the first shot is the
      // main one, the second the other, the third the main one again.
      return std::exchange(needSeccondAnimation, !needSeccondAnimation) ? otherShot : mainShot;
    case AnimationType::RandomShoot:
      return Random::Shared().Range(0, 2) == 0 ? mainShot : otherShot;
    case AnimationType::AltShootHold:
      if (_animator) _animator->SetBool("WeaponShootHold", true);
      needSeccondAttack = true;
      return mainShot;
    case AnimationType::MeeleShoot:
    case AnimationType::GrenadeThrow:
      if (_animatorWrapper) _animatorWrapper->MeleeHitRightHand();
      break;
    case AnimationType::KnucklePunch:
      if (_animatorWrapper) KnucklePunch();
      break;
  }
  return {};
}

void WeaponAnimatorWrapper::KnucklePunch() {
  if (!_animatorWrapper->isGrounded()) _animatorWrapper->JumpPunch();
  else if (Random::Shared().Range(0, 2) == 1) _animatorWrapper->MeleeHitLeftHand();
  else _animatorWrapper->MeleeHitRightHand();
}

void WeaponAnimatorWrapper::ShootLeft(std::string_view trigger) {
  if (_animatorLeft) _animatorLeft->SetTrigger(trigger);
  // A reload withholds the holder's movement only, as the left animator has its trigger by now. On
  // the right it stops both, because isReloading looks at the right animator.
  if (!_animatorWrapper || isReloading()) return;
  trigger == mainShot ? _animatorWrapper->ShootLeft() : _animatorWrapper->ShootLeftAlt();
}

void WeaponAnimatorWrapper::ShootRight(std::string_view trigger) {
  if (isReloading()) return;
  if (_animator) _animator->SetTrigger(trigger);
  if (_animatorWrapper) trigger == mainShot ? _animatorWrapper->ShootRight() : _animatorWrapper->ShootRightAlt();
}

void WeaponAnimatorWrapper::ShootHold(bool isHeld) {
  for (const Ref<Animator>& animator : {_animator, _animatorLeft})
    if (animator) animator->SetBool("WeaponShootHold", isHeld);
  if (isHeld) return;
  needSeccondAttack = false;
  if (!_animator) return;
  // A trigger that was set but not yet used would still start a shot after the release.
  _animator->ResetTrigger(mainShot);
  _animator->ResetTrigger(otherShot);
}

void WeaponAnimatorWrapper::SetChargeMultipler(float pull) {
  if (_animator) _animator->SetFloat("WeaponPull", pull);
  if (_animatorWrapper) _animatorWrapper->SetWeaponPull(pull);
}

void WeaponAnimatorWrapper::SwitchAim(bool isAiming) {
  if (_animator) _animator->SetBool("WeaponAim", isAiming);
}

// --- The magazine ---

bool WeaponAnimatorWrapper::IsIn(std::string_view state) const { return _animator && _animator->StateName(0) == state; }

void WeaponAnimatorWrapper::TriggerBoth(std::string_view right, std::string_view left) {
  if (_animator) _animator->SetTrigger(right);
  if (_animatorLeft) _animatorLeft->SetTrigger(left);
}

void WeaponAnimatorWrapper::Reload() {
  if (animationType == AnimationType::MeeleShoot) return;
  // Let go before the check below, so that a repeated call during a reload still ends the hold.
  ShootHold(false);
  if (isReloading()) return;
  // CancelReload, which Init calls too, may have left its trigger waiting, and that would break
  // off the reload that begins here.
  if (_animator)
    for (const char* trigger : {"CancelWeaponReload", "WeaponEmpty"}) _animator->ResetTrigger(trigger);
  if (_animatorLeft) _animatorLeft->ResetTrigger("CancelWeaponReloadL");
  TriggerBoth("WeaponReload", "WeaponReloadL");
  if (!_animatorWrapper) return;
  _animatorWrapper->DeactivateShootTriggers();
  // Asks the weapon for its time now instead of using the one kept from Init.
  _animatorWrapper->Reload(_weaponScript->ReloadTime());
}

void WeaponAnimatorWrapper::CancelReload() {
  TriggerBoth("CancelWeaponReload", "CancelWeaponReloadL");
  ShootHold(false);
  if (_animatorWrapper) _animatorWrapper->CancelReload();
}

void WeaponAnimatorWrapper::Empty() {
  if (isEmpty()) return;
  TriggerBoth("WeaponEmpty", "WeaponEmptyL");
  if (!_animatorWrapper) return;
  _animatorWrapper->DeactivateShootTriggers();
  _animatorWrapper->Empty();
}

void WeaponAnimatorWrapper::PlayDemoAnim() {
  if (_animator) _animator->SetTrigger("WeaponDemo");
}

// --- Its clips ---

void WeaponAnimatorWrapper::CalculateAnimationSpeed(float reloadTime, float timeBetweenShots) {
  if (!_animator || !_animator->animations) return;
  // Speed is clip length over wanted time: a reload clip of 3 seconds that has to fit into 1.5
  // runs at 2. The length is first held between 0.1 and 20, so a clip of 0.05 in half a second
  // gives 0.2. Where several names contain the word, the last clip counts; where none does, the
  // wanted time stands in for the length, and 2 seconds give a speed of 1. A time of zero, as
  // before the first Init, gives 100.
  const auto speedOf = [&](std::string_view word, float seconds) {
    constexpr float slowest = 0.01f, fastest = 100;
    float length = seconds;
    for (const Ref<AnimationClip>& clip : _animator->animations->Clips())
      if (clip->name.find(word) != std::string::npos) length = clip->length;
    return seconds > 0 ? std::clamp(std::clamp(length, 0.1f, 20.0f) / seconds, slowest, fastest) : fastest;
  };
  for (const Ref<Animator>& animator : {_animator, _animatorLeft}) {
    if (!animator) continue;
    animator->SetFloat("ReloadSPEED", speedOf("reload", reloadTime));
    animator->SetFloat("ShootSPEED", speedOf("shoot", timeBetweenShots));
  }
}

// Holds until the next CalculateAnimationSpeed, which enabling the weapon or changing its set
// brings about, and leaves the left animator as it was.
void WeaponAnimatorWrapper::SetReloadSpeed(float speed) {
  if (_animator) _animator->SetFloat("ReloadSPEED", speed);
}

void WeaponAnimatorWrapper::SetShootSpeed(float speed) {
  if (_animator) _animator->SetFloat("ShootSPEED", speed);
}

void WeaponAnimatorWrapper::SwitchFPSCameraMode(bool enableFPS) {
  if (!FPSCamera::instance || !FPSCamera::instance->IsEnabled()) return;
  // Without a first-person set the base one is used in both modes; if Init has not stored that
  // either, nothing changes.
  if (enableFPS && weaponOverrideControllerFPS) SetAnimatorController(weaponOverrideControllerFPS);
  else if (baseOverrideController) SetAnimatorController(baseOverrideController);
}

void WeaponAnimatorWrapper::SetAnimatorController(const Ref<AnimationSet>& controller) {
  if (_animator) _animator->animations = controller;
  // The clips of another set may have other lengths, so the speeds are worked out anew from the
  // times of the last Init.
  CalculateAnimationSpeed(_reloadTime, _timeBetweenShots);
}

Routine WeaponAnimatorWrapper::SetRuntimeAnimatorController(Ref<AnimationSet> controller) {
  const Ref<WeaponAnimatorWrapper> self = this;  // another one runs it, as this one may be hidden
  while (self && !object.IsActive()) co_await NextFrame();
  // The wait also ends when this component is destroyed, and then there is nothing left to set.
  if (self) SetAnimatorController(controller);
}
