/*
 * Turns the real movement of one half of a mech into parameters of its animator. A routine begun
 * by Start compares the place of the half from frame to frame, smooths the result and derives
 * walking, landing and turning from it. Game code adds weapons, vehicles, falls and death through
 * the other calls. Both sides share the countdown to rest, which movement and most actions
 * restart, and the layer of the arms, which water and several whole-body animations switch off.
 */
#include "vehicles/titans/TitanAnimatorWrapper.h"

#include <cmath>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/animation/PlayerDeadAnimation.h"
#include "controls/camera/TPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanTransformNet.h"

DESCRIBE(TitanAnimatorWrapper, Component) {
  FIELD(_animator);
  FIELD(skinnedMesh);
  FIELD(lerpScript);
  FIELD(inParent);
}

namespace {

// A share of the full speed: 0.05 of 8 is 0.4 metres a second, and anything slower counts as
// standing.
constexpr float idleVelocity = 0.05f;
constexpr float fullSpeed = 8;       // metres a second
constexpr float transitionTime = 5;  // seconds without doing anything, until it rests
constexpr float teleport = 10;       // metres in a frame that nothing walks

}  // namespace

Ref<TitanBehavior> TitanAnimatorWrapper::Titan() const { return lerpScript ? lerpScript->titan : nullptr; }

Vector3 TitanAnimatorWrapper::Place() const { return inParent ? object.LocalPosition() : object.Position(); }

void TitanAnimatorWrapper::Start() {
  SetInWater(false);
  // Starting as grounded keeps ShowLanding from taking the first measurement for a touchdown.
  _isGrounded = true;
  SetIsGrounded(true);
  StartCheck();
}

/// The upper body sits on the legs, wherever their animation has just brought it.
void TitanAnimatorWrapper::LateUpdate() {
  const Ref<TitanBehavior> titan = Titan();
  if (titan && titan->topTitanPartPosition) titan->topTitanPart->SetPosition(titan->topTitanPartPosition->Position());
}

// --- Parameters ---

void TitanAnimatorWrapper::SetBool(std::string_view name, bool value) {
  if (_animator) _animator->SetBool(name, value);
}
// Without an animator this says false and the setters do nothing, so callers need not check for
// one.
bool TitanAnimatorWrapper::GetBool(std::string_view name) const { return _animator && _animator->GetBool(name); }
void TitanAnimatorWrapper::SetFloatAnim(std::string_view name, float value) {
  if (_animator) _animator->SetFloat(name, value);
}
void TitanAnimatorWrapper::SetTrigger(std::string_view name) {
  if (_animator) _animator->SetTrigger(name);
}
void TitanAnimatorWrapper::ResetTrigger(std::string_view name) {
  if (_animator) _animator->ResetTrigger(name);
}
void TitanAnimatorWrapper::ResetTriggers(std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names) ResetTrigger(name);
}
// For triggers that count as activity. A plain SetTrigger, as in Holster, leaves the countdown to
// rest running.
void TitanAnimatorWrapper::Act(std::string_view trigger) {
  SetTrigger(trigger);
  RefreshTransitionState();
}

// --- What the half did ---

void TitanAnimatorWrapper::StartCheck() {
  // The previous measuring loop has to end first, or two of them would advance the same smoothed
  // values.
  StopAllRoutines();
  SwitchUpperLayer(true);
  SetBool("IsMoving", false);
  StartRoutine(CheckAnimation());
}

Routine TitanAnimatorWrapper::CheckAnimation() {
  if (!_animator) co_return;
  while (true) {
    CountDownToIdle();
    // After the wait below the loop comes straight back here, so each way spans one whole frame,
    // from end to end.
    const Vector3 before = Place();
    co_await EndOfFrame();
    const Vector3 way = Place() - before;
    // While it is out of view, or after a jump of 10 metres or more, the last values stay as they
    // are. A frame time of 0 must not get through, because ShowMovement divides by it.
    if (skinnedMesh && skinnedMesh->IsVisible() && way.Length() < teleport && Clock::RealFrameTime() > 0)
      ShowMovement(object.DirectionToLocal(way));
  }
}

void TitanAnimatorWrapper::ShowMovement(Vector3 way) {
  const float seconds = Clock::RealFrameTime(), share = Clock::FrameTime();
  const float ratio = way.Length() / seconds / fullSpeed;
  // Moves a share of the way to the measured ratio. At 8 metres a second and 0.02 seconds a frame
  // the ratio is 1 and the share 0.08, so from rest it shows about 0.08, then about 0.15. The cap
  // of 1 prevents overshoot in frames longer than a quarter of a second, and cutting to
  // thousandths lets a fading speed reach exactly 0.
  currentVelocuty = std::trunc(Lerp(prevVel, ratio, std::min(seconds * 4, 1.0f)) * 1000) / 1000;
  if (currentVelocuty > idleVelocity) RefreshTransitionState();
  ShowWhetherItMoves();
  // Only now, because ShowWhetherItMoves compares the old value with the new one.
  prevVel = currentVelocuty;

  const Vector3 speed = way.Normalized() * currentVelocuty;
  verticalSpeed = Lerp(verticalSpeed, (speed.y + 1) / 2, share * 3);
  ShowLanding();
  forwardSpeed = Lerp(forwardSpeed, speed.z, share * 3);
  sideSpeed = Lerp(sideSpeed, speed.x, share * 3);
  // With 45 degrees left to turn this heads for 0.5. It is added to the forward speed below, so
  // the half does not appear to stand while it turns on the spot.
  rotationSpeedLerp = Lerp(rotationSpeedLerp, std::abs(WayLeftToTurn()) / 90, share * 4);
  Move(forwardSpeed + rotationSpeedLerp, sideSpeed, verticalSpeed);
}

// Compares the speed before and after this frame with the threshold. The grounded flag is still
// that of the previous frame, since ShowLanding runs later. A speed of exactly 0.05 fits neither
// strict comparison and changes nothing.
void TitanAnimatorWrapper::ShowWhetherItMoves() {
  const bool wasMoving = GetBool("IsMoving");
  if ((!_isGrounded || _inWater) && wasMoving) {
    SetBool("IsMoving", isMoving = false);
    Move(0, 0, 0);
  } else if ((prevVel < idleVelocity || !wasMoving) && currentVelocuty > idleVelocity) {
    SetBool("IsMoving", isMoving = true);
    SwitchUpperLayer(true);
  } else if (currentVelocuty < idleVelocity && (prevVel > idleVelocity || isMoving)) {
    SetBool("IsMoving", isMoving = false);
  }
}

void TitanAnimatorWrapper::ShowLanding() {
  const Ref<TitanBehavior> titan = Titan();
  const bool isDown = titan && titan->titanController->isGrounded;
  // The vertical value heads for (y + 1) / 2, so level flight gives 0.5 and -0.18 needs a y of
  // -1.36. That is a fall of about 10.9 metres a second; gentler drops end without this trigger.
  if (!_isGrounded && isDown && verticalSpeed < -0.18f && forwardSpeed < 1 && sideSpeed < 1) SetTrigger("Landing");
  // Tests the flag of the previous frame: the speed of the fall is still sent in the frame of
  // touchdown, and is zero from the next one on.
  if (_isGrounded) verticalSpeed = 0;
  _isGrounded = isDown;
  SetIsGrounded(isDown);
}

// In degrees. The player's own mech asks its controller; other copies compare the legs as shown
// with the heading held by lerpScript.
float TitanAnimatorWrapper::WayLeftToTurn() const {
  const Ref<TitanBehavior> titan = Titan();
  if (!titan) return 0;
  if (titan->isMine()) return titan->titanController->currentRotation;
  return DeltaAngle(titan->bottomTitanPart->EulerAngles().y, lerpScript->bottomPartRot);
}

void TitanAnimatorWrapper::CountDownToIdle() {
  if (isIdle || (curTransitionTime -= Clock::FrameTime()) >= 0) return;
  // The countdown goes on below zero meanwhile, so the rest begins in the first frame after streif
  // ends.
  if (TPSCamera::instance && TPSCamera::instance->streif) return;
  Idle(isIdle = true);
}

void TitanAnimatorWrapper::RefreshTransitionState() {
  if (isIdle) Idle(isIdle = false);
  curTransitionTime = transitionTime;
}

void TitanAnimatorWrapper::Move(float straight, float side, float vertical) {
  SetFloatAnim("SpeedStraight", straight);
  SetFloatAnim("SpeedSide", side);
  SetFloatAnim("SpeedVertical", vertical);
}

// --- The layer of the arms ---

void TitanAnimatorWrapper::SwitchUpperLayer(bool value, bool force) {
  constexpr int arms = 1;
  // An animator with a single layer has no arms to weigh.
  if ((_inWater && !force) || !_animator || _animator->LayerCount() <= arms) return;
  _animator->SetLayerWeight(arms, value ? 1 : 0);
}

Routine TitanAnimatorWrapper::OnUpperBody() {
  co_await Seconds(1);
  SwitchUpperLayer(true);
}

void TitanAnimatorWrapper::SwitchUpperLayerOnLater() {
  // Repeated calls leave one timer, which counts from the latest.
  _upperBody.Stop();
  if (object.IsActive()) _upperBody = StartRoutine(OnUpperBody());
}

void TitanAnimatorWrapper::SetInWater(bool value) {
  // Forced, because _inWater still holds the old value here and would block the switch back on
  // when leaving the water. On a ladder the layer stays as SwitchLadder left it.
  if (!GetBool("OnLadder")) SwitchUpperLayer(!value, true);
  _inWater = value;
  SetBool("InWater", value);
}

void TitanAnimatorWrapper::SwitchLadder(bool value) {
  SetBool("OnLadder", value);
  SwitchUpperLayer(!value);
}

void TitanAnimatorWrapper::Fall(std::string_view trigger) {
  SwitchUpperLayer(false);
  // Holds until StandUp or Respawn clears it.
  SetBool("Downed", true);
  Act(trigger);
}

void TitanAnimatorWrapper::StandUp() {
  SwitchUpperLayer(true);
  SetBool("Downed", false);
  Act("StandUp");
}

// --- Weapons ---

void TitanAnimatorWrapper::SetWeapon(const Ref<AnimationSet>& controller, float reloadTime, float timeBetweenShots,
                                     bool pullable) {
  // Ends a reload of the previous weapon before its animations are replaced.
  CancelReload();
  SetAnimatorController(controller);
  SwitchUpperLayer(true);
  SetWeaponPullable(pullable);
  CalculateAnimationSpeed(reloadTime, timeBetweenShots);
  Holster();
}

void TitanAnimatorWrapper::SetAnimatorController(const Ref<AnimationSet>& controller) {
  if (_animator && object.IsActive()) _animator->animations = controller;
}

void TitanAnimatorWrapper::CalculateAnimationSpeed(float reloadTime, float timeBetweenShots) {
  if (_animator) PlayerAnimatorWrapper::FitToWeapon(*_animator, reloadTime, timeBetweenShots);
}

void TitanAnimatorWrapper::ShootRight() {
  // During a reload the shot is not shown, but it still puts off the rest.
  if (_animator && _animator->StateName(0) != "Reload") SetTrigger("WeaponShootR");
  RefreshTransitionState();
}

void TitanAnimatorWrapper::DeactivateShootTriggers() {
  ResetTriggers({"WeaponShootR", "WeaponShootRAlt", "WeaponShootL", "WeaponShootLAlt"});
}

void TitanAnimatorWrapper::HoldShoot(bool value) {
  SetBool("WeaponShootHold", value);
  // Listeners run before isShooting changes: isShootHold already tells them the new state,
  // isShooting the old one.
  eventHoldShoot(value);
  // A trigger that no transition has used yet would otherwise play a shot after the release.
  if (!value) DeactivateShootTriggers();
  isShooting = value;
}

void TitanAnimatorWrapper::Reload() {
  // SetWeapon may have left this trigger set, and it would cancel the new reload.
  ResetTrigger("CancelWeaponReload");
  Act("WeaponReload");
}

void TitanAnimatorWrapper::SwitchAim(bool value) {
  SetBool("WeaponAim", value);
  eventAimMode(value);
}

// --- Vehicles ---

void TitanAnimatorWrapper::GetInCar(bool left) {
  ResetTriggers({"CarGetInL", "CarGetInR", "CarGetOut", "CarGetOutR", "CarGetOutL"});
  // A return of the arms still pending from GetOutCar would switch their layer on again in the
  // seat.
  _upperBody.Stop();
  SwitchUpperLayer(false);
  SetTrigger(left ? "CarGetInL" : "CarGetInR");
}

void TitanAnimatorWrapper::GetOutCar(bool left) {
  SwitchUpperLayerOnLater();
  ResetTriggers({"CarGetInL", "CarGetInR", "CarGetOut", "CarGetOutR", "CarGetOutL"});
  SetTrigger(left ? "CarGetOutR" : "CarGetOutL");
}

// --- Life and death ---

void TitanAnimatorWrapper::Dead() { ShowDeath(0); }
void TitanAnimatorWrapper::Dead(PlayerDeadAnimation dead) { ShowDeath(static_cast<float>(dead)); }

void TitanAnimatorWrapper::ShowDeath(float type) {
  DeadAnimIsPlayed = true;
  Idle(false);
  SwitchUpperLayer(false);
  // A leftover Respawn trigger could raise the dead mech again.
  ResetTrigger("Respawn");
  SetTrigger("Death");
  SetFloatAnim("DeathType", type);
}

void TitanAnimatorWrapper::Respawn() {
  HoldShoot(false);
  DeadAnimIsPlayed = false;
  SetBool("Downed", false);
  // Off at once and back after a second, which leaves the start of the respawn animation to the
  // whole body.
  SwitchUpperLayer(false);
  SwitchUpperLayerOnLater();
  Act("Respawn");
}
