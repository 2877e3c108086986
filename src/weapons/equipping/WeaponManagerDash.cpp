// With a melee weapon the local player lunges at his target by himself, and strikes once as he arrives.

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Clock.h"
#include "foundation/runtime/CooldownManager.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/effects/WeaponParts.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

thread_local Event<> WeaponManager::onEndCooldownDash;

namespace {

constexpr const char* _uIdDashApplication = "DASH_APPLICATION";
constexpr const char* _uIdDashCooldown = "DASH_COOLDOWN";
constexpr float distanceStopDash = 1;
constexpr float _timeApplicationDash = 1.5f, _cooldownDash = 3;  // seconds: the longest dash, and the rest after it
constexpr float _timeIsShootingDash = 0.2f, timeAfterShootDash = 0.15f;

const Ref<PlayerBehavior>& DashTarget() { return PlayerTargetDetector::targetInfo.target; }

void StopAimingAids() {
  const Ref<CameraSettings>& rig = CameraSettings::instance;
  if (!rig) return;
  if (rig->autoAim) rig->autoAim->StopTracking();
  rig->zoomCamera->StopZoom();
}

}  // namespace

void WeaponManager::ListenForDash() {
  PlayerTargetDetector::OnTargetMiss.Add(this, &WeaponManager::TargetMiss);
  CooldownManager::OnRemoveTimer.Add(this, &WeaponManager::CooldownComplete);
  DashCollider::OnCollision.Add(this, &WeaponManager::ResetApplicationDash);
}

bool WeaponManager::HoldsMelee() const {
  return _equipWeapon && _equipWeapon->weaponTypeSpecific == WeaponTypeSpecific::Melee;
}

bool WeaponManager::CanAutoRotateByDash() const {
  return _thisLife.canUseDash && DashTarget() && DashTarget()->tController->playerState == PlayerState::Stand;
}

// --- Each frame ---

void WeaponManager::UpdateMeleeCharge() {
  // Stands before the early returns, so a blow ends even if he has crouched or put the weapon away
  // meanwhile. The time is added after the test: with frames of 0.1 s it reads 0, 0.1 and 0.2, and
  // the third frame after the start lets go.
  if (_thisLife.isOneSoot && _thisLife.currentTimeIsShootingDash >= _timeIsShootingDash) {
    _player->SetIsShooting(false);
    _player->isShootingFromButton = _thisLife.isOneSoot = false;
  }
  _thisLife.currentTimeIsShootingDash += Clock::FrameTime();
  const ThirdPersonController& motor = *_player->tController;
  // The lunge is only for a standing character with a weapon in his hands. If he is interrupted,
  // he gets control back without delay.
  if (motor.playerState != PlayerState::Stand || !_equipWeapon || _player->inParachute || _player->isFreeFalling) {
    if (motor.isDash) ReturnControl(0);
    return void(_thisLife.approach = {});
  }
  if (!HoldsMelee()) return StopDash();
  Approach& approach = _thisLife.approach;
  if (!DashTarget()) return void(approach = {});

  const Vector3 place = _player->object.Position();
  const float distance = Distance(place, DashTarget()->object.Position());
  // The way he covers while the weapon winds up, at the speed of the frame before. At a speed of
  // 10 and an updateTime of 0.3 this is 3, so the blow begins at a distance of 5 and lands about
  // as he arrives. A speed of 0 means that nothing has been measured yet, and no blow begins.
  const float distanceBeginShoot = approach.speedMovement * _equipWeapon->charge.updateTime;
  if (motor.isDash && approach.speedMovement != 0 && !_thisLife.isOneSoot &&
      distance <= distanceBeginShoot + distanceStopDash + 1)
    BeginStrike();
  // He has arrived. The dash ends at once, but he stands still until the blow is over: with an
  // updateTime of 0.3 that is 0.45 s.
  if (distance <= distanceStopDash) {
    if (!motor.isDash) return;
    StopAimingAids();
    return ReturnControl(_equipWeapon->charge.updateTime + timeAfterShootDash);
  }

  // A frame without time would divide by zero, so the old speed is kept.
  if (approach.lastPosition && Clock::FrameTime() > 0)
    approach.speedMovement = Distance(*approach.lastPosition, place) / Clock::FrameTime();
  approach.lastPosition = place;
  if (motor.isDash) {
    // Only takes the right to shoot away until the blow begins. If something else has forbidden
    // it, it stays forbidden.
    _player->canShoot &= _thisLife.isOneSoot;
    _player->canMove = false;
  } else if (_thisLife.canUseDash) {
    BeginDash();
  }
}

void WeaponManager::BeginDash() {
  _thisLife.canUseDash = false;
  if (const Ref<CooldownManager>& timers = CooldownManager::instance) {
    // Counted from the start of the dash, 4.5 s in all. A dash that ends after 0.5 s is followed
    // by 4 s of rest.
    timers->AddTimer(_uIdDashCooldown, _timeApplicationDash + _cooldownDash);
    timers->AddTimer(_uIdDashApplication, _timeApplicationDash);
  }
  _player->tController->isDash = true;
}

void WeaponManager::BeginStrike() {
  _player->canShoot = _thisLife.isOneSoot = true;
  _player->SetIsShooting(true);
  // isShootingFromButton also keeps AutoFireLogic from letting go of the trigger in the middle of
  // the blow.
  _player->isShootingFromCharge = _player->isShootingFromButton = true;
  _thisLife.currentTimeIsShootingDash = 0;
  targetForCharge = DashTarget();
}

// --- Its ends ---

void WeaponManager::StopDash() {
  _player->tController->isDash = false;
  _thisLife.approach = {};
}

void WeaponManager::ReturnControl(float time) {
  // Only the control over his movement waits. The dash itself stops now, so the next frame does
  // not take canMove away again.
  CallLater("EndShootAfterDash", time);
  StopDash();
}

void WeaponManager::EndShootAfterDash() {
  // Death and stun hold him for reasons of their own, which the end of a dash must not lift.
  if (!_player->isDead() && !_player->IsStunned()) _player->canMove = true;
  StopAimingAids();
}

void WeaponManager::EndStrikeFromDash() {
  _player->isShootingFromCharge = false;
  targetForCharge = nullptr;
}

void WeaponManager::TargetMiss() {
  if (_player->tController->isDash) ReturnControl(0);
}

void WeaponManager::CooldownComplete(const std::string& uId) {
  if (uId == _uIdDashApplication) {
    EndShootAfterDash();
    StopDash();
    // The dash may have taken canShoot away without a blow ever beginning, so it is given back
    // here.
    if (!_player->isDead() && !_player->IsStunned()) _player->canShoot = true;
  } else if (uId == _uIdDashCooldown) {
    _thisLife.canUseDash = true;
    if (DashTarget() && !_player->isDead() && HoldsMelee()) onEndCooldownDash();
  }
}

void WeaponManager::ResetApplicationDash() {
  if (_player->tController->isDash && CooldownManager::instance)
    CooldownManager::instance->ResetTimer(_uIdDashApplication);
}

void WeaponManager::ResetCooldownDash() {
  if (CooldownManager::instance) CooldownManager::instance->ResetTimer(_uIdDashCooldown);
}
