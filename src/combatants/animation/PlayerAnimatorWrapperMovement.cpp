/*
 * Measures how far the character moved during a frame and turns that into the animator's speeds
 * and idle flag. CheckAnimation loops: it stores a position, waits for the end of the frame and
 * calls ShowMovement, which takes the difference. Direction brings that way into the body's axes,
 * FollowBody scales and smooths it, and Move writes the result. currentVelocuty and _lastVelocity
 * carry the speed from frame to frame, and the idle logic reads the former.
 */
#include <cmath>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ParachuteController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Maths.h"
#include "engine/physics/vehicles/CarController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/firing/BaseWeapon.h"

/// Legs follow what the body really did: the same for the local player, for copies that the network moves, and for
/// enemies.

namespace {

constexpr float teleport = 1;       // metres in a frame that nobody walks
constexpr float secondsToIdle = 5;  // without moving or doing anything
constexpr float movingVelocity = 0.05f;

}  // namespace

void PlayerAnimatorWrapper::StartCheck(const Ref<Renderer>& skinnedMesh) {
  _mesh = skinnedMesh;
  // Ends a check that is still running, so two loops do not write the same values. It also cuts
  // off pose changes, which is why their flags are cleared and the pose is shown again below.
  StopAllRoutines();
  changingState = inJumpEndAnimation = false;
  SetBoolAnim("IsMoving", false, true);
  if (const Ref<ThirdPersonController> motor = Motor()) {
    motor->needStopPlayer = false;
    ShowPose(motor->playerState);  // whose change may just have been cut off
  }
  StartRoutine(CheckAnimation());
}

Routine PlayerAnimatorWrapper::CheckAnimation() {
  if (!_animator) co_return;
  // Read once as the loop starts. It divides the measured speed in FollowBody, so it must not be
  // zero.
  _maxVelocity = isMob ? mobVelocity : FullSpeedIn(Motor() ? Motor()->playerState : PlayerState::Stand);
  while (true) {
    CountDownToIdle();
    _lastPosition = GetPositionInCheckAnimation();
    co_await EndOfFrame();
    ShowMovement();
  }
}

// Whoever rides is measured by his vehicle, and whoever has a parent in the parent's space, so
// that being carried along does not count as walking. Direction has to undo the same choice of
// space.
Vector3 PlayerAnimatorWrapper::GetPositionInCheckAnimation() const {
  if (curentBehavior && curentBehavior->inCar && curentBehavior->CurrentCar())
    return curentBehavior->CurrentCar()->object.Position();
  if (parentObjectTransform) return parentObjectTransform->PointToLocal(object.Position());
  return inParent ? object.LocalPosition() : object.Position();
}

void PlayerAnimatorWrapper::ShowMovement() {
  const float seconds = Clock::RealFrameTime();
  // FollowBody divides by this time, so a frame without duration is left out.
  if (!(seconds > 0)) return;
  const Vector3 way = GetPositionInCheckAnimation() - _lastPosition;
  const bool isInTheSky = curentBehavior && (curentBehavior->isFreeFalling || curentBehavior->inParachute);
  // Falling is exempt because it can be that fast: 40 metres a second at 30 frames a second is
  // 1.33 metres in a frame.
  if (way.Length() > teleport && !isInTheSky) {
    currentVelocuty = _lastVelocity = 0;
    return Move(0, 0);
  }
  if (_isBlocked) {
    // The frame in which the block runs out still returns, and movement shows again from the next
    // one.
    _isBlocked = Clock::GameTime() < _blockedUntil;
    return;
  }
  if (isMob) {
    // Mobs are not measured for speed: currentVelocuty is used as it stands, and the way only
    // decides whether they count as moving.
    Move(isMobMoving ? currentVelocuty : 0, 0);
    return SetBoolAnim("IsMoving", isMobMoving && way.Length() > 0, true);
  }
  if (!_mesh || (curentBehavior && !curentBehavior->IsPlayerSubscribed())) return Move(currentVelocuty, 0);
  FollowBody(Direction(way), seconds);
}

void PlayerAnimatorWrapper::FollowBody(Vector3 direction, float seconds) {
  const Vector3 heading = direction.Normalized();
  const bool isClimbing = !shopPlayer && _animator && _animator->GetBool("OnLadder");
  // A share of full speed: 0.1 metres in 0.02 seconds are 5 metres a second, which is 1 when
  // _maxVelocity is 5.
  const float velocity = direction.Length() / seconds / _maxVelocity;
  currentVelocuty = isClimbing ? velocity * 10 : Lerp(_lastVelocity, velocity, seconds * 100);
  // Cutting to three decimals lets the smoothing end at exactly 0, as 0.0009 becomes 0.
  // HandledBlendingTransition waits for that to let him rest.
  currentVelocuty = std::trunc(currentVelocuty * 1000) / 1000;
  if (currentVelocuty > movingVelocity) RefreshTransitionState();
  if (isClimbing) {
    _lastVelocity = currentVelocuty;
    // The direction alone sets the pace up or down, 1 for straight up and -1 for straight down;
    // sideways movement adds its share of the speed.
    return Move(heading.y + std::abs(heading.x) * currentVelocuty, 0);
  }

  _straightSpeed = Lerp(_straightSpeed, heading.z * currentVelocuty, seconds * 5);
  _sideSpeed = Lerp(_sideSpeed, heading.x * currentVelocuty, seconds * 5);
  if (curentBehavior && curentBehavior->inCar) {  // vehicles gather speed slowly
    // The speed changes by at most 0.005 a frame: from 0.2 toward 0.5 it goes to 0.205, and
    // currentVelocuty becomes 1.64. _lastVelocity keeps the value without the factor 8, which
    // would otherwise multiply anew in each frame.
    const float mean = _lastVelocity + std::clamp(currentVelocuty - _lastVelocity, -0.01f, 0.01f) / 2;
    currentVelocuty = mean * 8;
    _lastVelocity = mean;
  } else {
    _lastVelocity = currentVelocuty;
  }
  Move(_straightSpeed, _sideSpeed);
}

Vector3 PlayerAnimatorWrapper::Direction(Vector3 way) {
  const bool steersParachute = IsMine() && curentBehavior->inParachute && curentBehavior->myParachute();
  // Under his own parachute the stick replaces the measured way, so the pose shows steering and
  // not the fall.
  if (steersParachute) return {curentBehavior->myParachute()->parachuteController->h() / 7, 0, 0};
  if (curentBehavior && curentBehavior->inCar && curentBehavior->CurrentCar()) return DirectionInVehicle(way);
  // The way was measured in the parent's space, so it goes through the world into the body's own
  // axes.
  if (parentObjectTransform) return object.DirectionToLocal(parentObjectTransform->DirectionToWorld(way));
  return inParent ? object.LocalRotation().Inverse() * way : object.DirectionToLocal(way);
}

/// Drivers lean into their curves.
Vector3 PlayerAnimatorWrapper::DirectionInVehicle(Vector3 way) {
  const EntityBehavior& vehicle = *curentBehavior->CurrentCar();
  const Vector3 forward = vehicle.object.Forward();
  const float ahead = Dot(way, forward);
  if (!curentBehavior->IsDriver()) return {0, 0, ahead};

  // Stored before the branches, so the turn is measured from the driver's previous call.
  const Vector3 lastForward = std::exchange(_lastVehicleForward, forward);
  if (!IsMine()) {
    const float turn = TPSCamera::SignedAngle(forward, lastForward, vehicle.object.Up());
    // Two degrees or more in a frame are a full lean: a turn of 3 is clamped to 2 and gives -1.
    return {-std::clamp(turn, -2.0f, 2.0f) * 0.5f, 0, ahead};
  }
  const auto* car = dynamic_cast<const CarBehavior*>(&vehicle);
  // Starting from 0 each time scales the input and does not add it up: at 0.02 seconds a
  // steerInput of 1 gives 0.08. Vehicles that are not cars give no lean.
  return {car ? Lerp(0, car->kitCarController->steerInput, Clock::FrameTime() * 4) : 0, 0, ahead};
}

// Scales the two speeds by kind and pose before writing them. Standing or crouching doubles them,
// sprinting takes 1.75 and additional aim leaves them alone; other poses pass unscaled unless he
// is a zombie.
void PlayerAnimatorWrapper::Move(float straightSpeed, float sideSpeed) {
  Vector2 speed{sideSpeed, straightSpeed};
  const bool isMyPlayer = curentBehavior && curentBehavior == PlayerBehavior::MyPlayer();
  if (curentBehavior && curentBehavior->isZombie) {
    speed = {sideSpeed * 2, straightSpeed * 1.8f};
  } else if (IsIn(PlayerState::Stand) || IsIn(PlayerState::Crouch)) {
    // The test for the local player comes first, so Motor() is not read for others.
    const bool isSprinting = isMyPlayer && Motor()->isPlayerInSprint();
    if (!isSprinting)
      SetFloatAnim("CrouchSprintSpeedMulti", isMyPlayer && IsIn(PlayerState::Crouch) && HoldsLongWeapon() ? 0.85f : 1);
    if (isSprinting) speed *= 1.75f;
    else if (!curentBehavior->inAdditionalAim) speed *= 2;
  }
  if (IsMine()) HandledBlendingTransition();
  SetFloatAnim("SpeedStraight", speed.y);
  SetFloatAnim("SpeedSide", speed.x);
}

bool PlayerAnimatorWrapper::HoldsLongWeapon() const {
  const Ref<BaseWeapon> weapon = curentBehavior->Weapon();
  if (!weapon) return false;
  const WeaponTypeSpecific type = weapon->weaponTypeSpecific;
  return type == WeaponTypeSpecific::Rifles || type == WeaponTypeSpecific::Shotguns ||
         type == WeaponTypeSpecific::SniperRifles;
}

// --- At rest ---

/// Who plays here rests as soon as he lets go of the stick.
void PlayerAnimatorWrapper::HandledBlendingTransition() {
  // In the air the flag stays as it was.
  if (!_isGrounded) return;
  const Ref<ThirdPersonController> motor = Motor();
  const bool isPushed = motor && motor->joyScript && motor->joyScript->isPressed();
  SetBoolAnim("IsIdle", !isPushed && currentVelocuty <= 0, true);
}

void PlayerAnimatorWrapper::CountDownToIdle() {
  if (isMob || _isIdle) return;
  _untilIdle -= Clock::FrameTime();
  // While streif is set the time still runs down, so he goes idle as soon as it ends.
  if (_untilIdle >= 0 || (TPSCamera::instance && TPSCamera::instance->streif)) return;
  Idle(true);
  _isIdle = true;
}

void PlayerAnimatorWrapper::RefreshTransitionState() {
  // Clears the flag only if the countdown had set it, and then starts the five seconds anew.
  if (std::exchange(_isIdle, false)) SetBoolAnim("IsIdle", false);
  _untilIdle = secondsToIdle;
}

// --- What others decide ---

void PlayerAnimatorWrapper::BlockAnimation(float maxSec) {
  _isBlocked = true;
  _blockedUntil = Clock::GameTime() + maxSec;
}
// Puts the end in the past; the next ShowMovement lifts the block, and the one after shows
// movement.
void PlayerAnimatorWrapper::UnblockAnimation() { _blockedUntil = 0; }

void PlayerAnimatorWrapper::SprintAnimation(bool value) { SetBoolAnim("Sprint", value, true); }

void PlayerAnimatorWrapper::SetMaxMovementSpeedForAnimations(float runSpeed, float crouchSpeed) {
  // A running CheckAnimation keeps the _maxVelocity it began with; these values count when
  // FullSpeedIn is next asked.
  _runSpeed = runSpeed;
  _crouchSpeed = crouchSpeed;
}

float PlayerAnimatorWrapper::FullSpeedIn(PlayerState stance) const {
  switch (stance) {
    case PlayerState::Crouch:
      return _crouchSpeed;
    case PlayerState::Liedown:
      return 0.5f;
    case PlayerState::Grabble:
      return 1;
    case PlayerState::Swimming:
      return 2;
    default:
      return _runSpeed;
  }
}
