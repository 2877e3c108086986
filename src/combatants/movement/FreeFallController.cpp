/*
 * Flies the local player's character through the air until his parachute opens. BeginFalling takes
 * hold of him, sets up camera, animation, stick and particles, and enables the component. Each
 * Update then reads the stick, turns a downward view into a pitch, leans him and moves him at
 * smoothed speeds. Without _player neither Update nor OnDisable does anything, so BeginFalling has
 * to come first.
 */
#include "combatants/movement/FreeFallController.h"

#include <algorithm>
#include <cmath>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/CameraShakeController.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "hud/Showing.h"
#include "hud/windows/WalkWindow.h"

DESCRIBE(FreeFallController, Component) {
  FIELD(cameraAngle);
  FIELD(_cloudParticles);
  FIELD(_hailsParticles);
  FIELD(_skydiveDropsParticle);
  wakeOrder(10);  // after the camera has moved
}

bool FreeFallController::isMine() const { return _player && _player->isMine(); }

void FreeFallController::BeginFalling() {
  _player = PlayerBehavior::MyPlayer();
  if (!_player) return;
  // Freed from any parent, so that its movement no longer adds to his.
  _player->object.SetParent(nullptr);
  _player->SetVisiblePlayerBesidesControl(true);
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(BaseCamera::CameraType::Falling, object, true);
  if (_player->animatorWrapper) _player->animatorWrapper->FreeFallStage();
  joyScript = WalkWindow::instance ? WalkWindow::instance->joystickWalk : nullptr;
  if (joyScript) joyScript->SetCanSprint(false);
  if (CameraShakeController::instance)
    CameraShakeController::instance->SetSettingsShakeCamera(StateCameraShake::FreeFall);
  ShowParticles(true);
  // Last, since Update needs _player and the stick that are set above.
  SetEnabled(true);
}

void FreeFallController::OnDisable() {
  if (!_player) return;
  if (CameraShakeController::instance) CameraShakeController::instance->ResetCameraShake();
  ShowParticles(false);
}

void FreeFallController::ShowParticles(bool areShown) {
  for (const Ref<SceneObject>& particles : {_cloudParticles, _hailsParticles, _skydiveDropsParticle})
    SetShown(particles, areShown);
}

void FreeFallController::Update() {
  if (!_player) return;
  _stick = joyScript ? joyScript->position : Vector2();
  const float pitch = WantedPitch();
  Lean(pitch);
  Move(pitch);
  if (_player->soundsManager) _player->soundsManager->BlowBySpeed(GetCurrentSpeed());
  OpenBeforeTheGround();
}

/// The HUD offers and opens it much earlier, but may be hidden by a menu.
void FreeFallController::OpenBeforeTheGround() {
  constexpr float least = 40;
  if (Physics::CastRay(_player->object.Position(), -Vector3::Up, least, GameLayers::GroundMask))
    _player->ParachuteStage(true);
}

void FreeFallController::LateUpdate() {
  // Read again after the camera's move, so that the drops do not trail a frame behind the view.
  const Ref<Camera> view = CameraSettings::instance ? CameraSettings::instance->WorldCamera : nullptr;
  if (view && _skydiveDropsParticle) _skydiveDropsParticle->SetPose(view->object.Position(), view->object.Rotation());
}

float FreeFallController::WantedPitch() const {
  const Ref<Camera> view = CameraSettings::instance ? CameraSettings::instance->WorldCamera : nullptr;
  if (_stick.y <= 0 || !view) return 0;
  constexpr float usualView = 30;  // looks down on him so far by itself
  // A view at 50 degrees gives a pitch of 20, and one at 80 or steeper is held at 50. Looking up,
  // say at 350, is a difference of -40 and gives 0.
  return std::clamp(DeltaAngle(usualView, view->object.EulerAngles().x), 0.0f, maxVerticalAngle);
}

void FreeFallController::Lean(float pitch) {
  const Vector3 angles = object.EulerAngles();
  // Only the pitch is replaced; the other two angles are those of this component's object.
  _player->object.SetRotation(
      Lerp(object.Rotation(), Quaternion::Euler(pitch, angles.y, angles.z), upDownRotationSmooth * Clock::FrameTime()));
}

void FreeFallController::Move(float pitch) {
  // Flattened, so that a steep dive neither weakens the steering nor turns it into sinking.
  const Vector3 ahead = _player->object.Forward(), forward = Vector3{ahead.x, 0, ahead.z}.Normalized();
  const Vector3 wish = Vector3{forward.z, 0, -forward.x} * _stick.x + forward * _stick.y;
  // Kept while the stick rests, so that the remaining speed fades out in the last direction.
  if (!(wish == Vector3::Zero)) _moveDirection = wish.Normalized();

  const float push = std::min(wish.Length(), 1.0f);
  float side = push * std::abs(_stick.x) * maxSideSpeed;
  // Speeds are lengths along _moveDirection, which already points backward when the stick does, so
  // the factor for pulling back is negative. A stick at -1 gives -1 * 20 * -0.5 = 10, half the
  // forward speed.
  float along = push * _stick.y * maxForwardSpeed * (_stick.y < 0 ? -0.5f : 1);
  // With the usual tuning a pitch of 3.25 gives 5 * 3.25 * 8 / 13 = 10. A level fall is raised to
  // 5, and from a pitch of 6.5 on it stays at 20.
  float down = std::clamp(minVerticalSpeed * pitch * verticalSpeedMultiplier / 13, minVerticalSpeed, maxVerticalSpeed);
  // Comes after the clamp, so the 50 set here may exceed maxVerticalSpeed.
  if (Input::IsHeld("Left Shift") || Input::IsHeld("Right Shift")) {
    side = _player->tController->RunSpeed();
    along = down = 50;
  }
  // These shares are taken once a frame, without the frame time. At 0.5, a fall going from 5
  // toward 20 passes 12.5 and then 16.25.
  _sideSpeed = Lerp(_sideSpeed, side, playerHorizontalSmooth);
  _forwardSpeed = Lerp(_forwardSpeed, along, playerForwardSmooth);
  _verticalSpeed = Lerp(_verticalSpeed, down, playerVerticalSmooth);
  const float time = Clock::FrameTime();
  // This one is scaled by time, so the indicator trails the real speed.
  _visualVerticalSpeed = Lerp(_visualVerticalSpeed, _verticalSpeed, time * smoothVisualSpeed);
  _player->object.Move((_moveDirection * (_sideSpeed + _forwardSpeed) - Vector3::Up * _verticalSpeed) * time);
}
