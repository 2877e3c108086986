/*
 * Flies the local player's parachute by turning the stick into tilt, and the tilt into heading and
 * speed. The order within Update matters: ReadStick sets the wanted course, Tilt works out the
 * angles and the incline shares, Move turns those into speeds and shifts the parachute, and
 * Landing then searches the stretch just flown. ShowTilt gives the same shares to the HUD. Without
 * a local player set, Update does nothing.
 */
#include "combatants/movement/ParachuteController.h"

#include <algorithm>
#include <cmath>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "devtools/testing/PlayerBotManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "hud/status/ParachuteHud.h"
#include "hud/windows/WalkWindow.h"
#include "modes/royale/BrawlfieldsController.h"

DESCRIBE(ParachuteController, Component) {
  FIELD(landingRaysOrigin).Required();
  FIELD(landingLayerMask);
}

namespace {

// Gives 1 for 0.996 and 0 for 0.004, so a tilt that has almost died away counts as exactly level.
float InHundredths(float value) { return static_cast<float>(Rounded(value * 100)) / 100; }
// Measured from the z axis towards x: a direction along z gives 0 degrees, one along x gives 90.
float HeadingOf(Vector3 direction) { return Degrees(std::atan2(direction.x, direction.z)); }

}  // namespace

bool ParachuteController::isMine() const { return _player && _player->isMine(); }

// Clears the limits, not the current speed, so the sinking fades out over the next frames in Move.
// The extra forward speed from tilting remains.
void ParachuteController::StopParachute() {
  minVerticalSpeed = maxForwardVerticalSpeed = maxSideVerticalSpeed = normalHorizontalSpeed = 0;
}

void ParachuteController::OnEnable() {
  _currAngelTurn = object.EulerAngles().y;
  // Starts the landing search afresh. Otherwise the first segment would run from where the last
  // flight ended and could hit anything in between.
  lastLandingRaysOriginPosition = landingRaysOrigin->Position();
  if (!isMine()) return;
  joyScript = WalkWindow::instance ? WalkWindow::instance->joystickWalk : nullptr;
  if (joyScript) joyScript->SetCanSprint(false);
  if (_player->animatorWrapper) _player->animatorWrapper->SetIsGrounded(false);
}

void ParachuteController::OnDisable() {
  if (ParachuteHud::instance) ParachuteHud::instance->Show({});
}

// Half the time is the upright position. At 0 the roll would be -80 degrees, a full lean to the
// right.
void ParachuteController::Start() { _sideTime = maxSideAngelTime / 2; }

void ParachuteController::Update() {
  if (!isMine()) return;
  ReadStick();
  Tilt();
  ShowTilt();
  Move();
  if (_player->soundsManager) _player->soundsManager->BlowBySpeed(_moveSpeed + _verticalSpeed);
  Landing();
}

/// The stick's sides bend its way, which otherwise leads straight on.
void ParachuteController::ReadStick() {
  _stick = joyScript ? joyScript->position : Vector2();
  // The tilt of the canopy also tilts him, so the height is dropped to get a level direction.
  const Vector3 ahead = _player->object.Forward(), forward = Vector3{ahead.x, 0, ahead.z}.Normalized();
  // The first term points to his right. With the stick fully right both terms are equally long,
  // and the course lies 45 degrees to the right of where he faces.
  targetDirection = Vector3{forward.z, 0, -forward.x} * _stick.x + forward;
}

void ParachuteController::Tilt() {
  const float time = Clock::FrameTime(), middle = maxSideAngelTime / 2;
  const float aside = InHundredths(_stick.x), along = InHundredths(_stick.y);
  // Stick fully right aims for 0, fully left for 4, and centred for 2, so a full lean from upright
  // takes 2 seconds.
  _sideTime = MoveToward(_sideTime, middle * (1 - aside), time);
  _forwardTime = MoveToward(_forwardTime, maxForwardAngelTime * std::max(along, 0.0f), time);
  _backTime = MoveToward(_backTime, maxBackAngelTime * std::max(-along, 0.0f), time);

  const Vector3 angles = object.EulerAngles();
  // When the stick flips from forward to back, one timer runs down while the other fills, and the
  // pitch is the difference of the two.
  const float wantedPitch = Lerp(0, maxRotateAngelForward, _forwardTime / maxForwardAngelTime) -
                            Lerp(0, maxRotateAngelBack, _backTime / maxBackAngelTime);
  const float wantedRoll = Lerp(-maxRotateAngelSide, maxRotateAngelSide, _sideTime / maxSideAngelTime);
  // DeltaAngle makes the angle signed, so 350 reads as -10. Without it the blend would swing the
  // long way round.
  const float pitch = Lerp(DeltaAngle(0, angles.x), wantedPitch, _forwadLerpParam);
  const float roll = Lerp(DeltaAngle(0, angles.z), wantedRoll, _sideLerpParam);
  // A pitch of 20 out of 40 gives 0.5 forward and, through the clamp, 0 back, so at most one of
  // the two is above zero.
  inclineForward = InHundredths(Clamp01(pitch / maxRotateAngelForward));
  inclineBack = InHundredths(Clamp01(-pitch / maxRotateAngelBack));
  inclineSide = InHundredths(Clamp01(std::abs(roll) / maxRotateAngelSide));
  // Leaning right is a negative roll, hence the minus: at -80 the heading grows by 10 degrees a
  // second.
  _currAngelTurn -= maxSpeedRotate * time * roll / maxRotateAngelSide;
  object.SetEulerAngles({pitch, _currAngelTurn, roll});
}

void ParachuteController::ShowTilt() const {
  constexpr float epsilon = 0.03f;
  const Ref<ParachuteHud>& hud = ParachuteHud::instance;
  if (!hud) return;
  // The tilt nears its limit by a share of the rest each frame, so 0.97 already counts as full.
  const auto isFull = [](float incline) { return incline >= 1 - epsilon; };
  const bool isLevel = inclineForward == 0 && inclineBack == 0 && inclineSide == 0;
  hud->Show({.calm = _stick == Vector2() && isLevel,
             .forward = _stick.y > 0 && isFull(inclineForward),
             .back = _stick.y < 0 && isFull(inclineBack),
             .left = _stick.x < 0 && isFull(inclineSide),
             .right = _stick.x > 0 && isFull(inclineSide),
             .towardsWater = IsBoundForWater()});
}

/// Where he comes down if he goes on like this.
bool ParachuteController::IsBoundForWater() const {
  constexpr float farthest = 1000;
  constexpr LayerMask water = GameLayers::Of(GameLayers::Water);
  const Vector3 way = _moveDirection * _moveSpeed - Vector3::Up * _verticalSpeed;
  // Land is included so that the nearest surface decides: water behind a hill does not count, nor
  // does anything beyond the farthest distance.
  const RayHit end = Physics::CastRay(object.Position(), way, farthest, landingLayerMask | water);
  return end && Layers::Has(water, end.collider->object.Layer());
}

void ParachuteController::Move() {
  constexpr float smooth = 0.1f;  // share of the way a frame
  const float time = Clock::FrameTime();
  const float course = HeadingOf(targetDirection);
  // With no direction yet, the wanted course is taken at once. Later it turns by at most 500
  // degrees a second, which is 10 in a frame of 0.02 seconds.
  const float turned = _moveDirection == Vector3::Zero
                           ? course
                           : MoveTowardAngle(HeadingOf(_moveDirection), course, _rotateSpeedCamera * time);
  _moveDirection = Quaternion::Euler(0, turned, 0) * Vector3::Forward;

  // Level flight makes 5, full forward tilt 5 + 18 = 23, and full backward tilt 5 - 3 = 2.
  float along = normalHorizontalSpeed - substractHorizontalSpeed * inclineBack +
                maxForwardHorizontalSpeed * inclineForward + maxSideHorizontalSpeed * inclineSide;
  float down = inclineForward * maxForwardVerticalSpeed + inclineSide * maxSideVerticalSpeed;
  if (Input::IsHeld("Left Shift") || Input::IsHeld("Right Shift")) {
    along = _player->tController->RunSpeed();
    down = 50;
  }
  _moveSpeed = Lerp(_moveSpeed, along, smooth);
  // The minimum is a floor, not an addition: a sideways share of 0.05 gives 0.5, and he still
  // sinks at 1.
  _verticalSpeed = Lerp(_verticalSpeed, std::max(minVerticalSpeed, down), smooth);
  _visualVerticalSpeed = Lerp(_visualVerticalSpeed, _verticalSpeed, time * smoothVisualSpeed);
  object.Move((_moveDirection * _moveSpeed - Vector3::Up * _verticalSpeed) * time);
}

/// A long frame takes him so far that he would be below the ground before he looks for it.
bool ParachuteController::StopAtWhatHePassed(Vector3 lastEye) {
  constexpr float clearance = 0.5f;
  const Vector3 feet = _player->object.Position();
  const RayHit passed = Physics::CastSegment(lastEye, feet, landingLayerMask);
  // He is a child of the parachute, so shifting it moves him as well, until his feet are half a
  // metre off the surface along its normal.
  if (passed) object.Move(passed.point + passed.normal * clearance - feet);
  return bool(passed);
}

void ParachuteController::Landing() {
  // The new position is stored before the tests, so each frame's segment begins where the previous
  // one ended.
  const Vector3 eye = landingRaysOrigin->Position(), lastEye = std::exchange(lastLandingRaysOriginPosition, eye);
  // Any one of three finds lands him: something passed since the last frame, ground close below,
  // or an obstacle just ahead on the line of flight.
  if (!StopAtWhatHePassed(lastEye) && !Physics::CastRay(eye, -Vector3::Up, downLandingDistance, landingLayerMask) &&
      !Physics::CastRay(eye, (eye - lastEye).Normalized(), forwardLandingDistance, landingLayerMask))
    return;
  if (PlayerBotManager::Instance().IsActive()) PlayerBotManager::AddItemToInventory();
  if (BrawlfieldsController::instance) BrawlfieldsController::instance->playerLanded = true;
  _player->ParachuteStage(false);
}
