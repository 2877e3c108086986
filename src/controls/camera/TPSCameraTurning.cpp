// What turns the view in each frame: drags, the way of the target, and the return from looking around.

#include "combatants/health/Mortal.h"
#include "combatants/movement/FreeFallController.h"
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/storage/ZAVStorage.h"
#include "match/GameController.h"
#include "modes/royale/PlaneController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/helicopters/HelicopterBehavior.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/firing/WeaponCommandSettings.h"

void TPSCamera::LateUpdate() {
  lastHitPoint = cameraHitPoint;
  if (activateCamera && pivot()) {
    if (cameraTarget) {
      // A recoil holds the view as a drag does, so that FollowTarget doesn't pull it back. If a
      // drag already holds it, a new start would wipe the movement still owed to that drag.
      if (ApplyRecoil() && !dragCamera) OnStartRotation();
      MeasureTarget();
      TurnView();
      CountDown();
      PlacePivots();
      PlaceCamera();
    }
    Aim();
  }
  BaseCamera::LateUpdate();
}

/// How fast the target is, and whether it comes toward the camera.
void TPSCamera::MeasureTarget() {
  constexpr float fullSpeed = 65;
  const Vector3 place = cameraTarget->Position(), step = place - _lastTargetPosition;
  _lastTargetPosition = place;
  _direction = Dot(cameraTarget->Forward(), object.Forward());
  float speed = 0;
  if (_character) speed = std::min(_character->tController->moveSpeed, 10.0f);
  if (_car) {
    speed = _car->GetCurrentSpeed();
    _direction = _car->GetCurrentDirection();
    // The last real step is kept while the car stands, so FollowVehicle still has a course to
    // measure the drift against.
    if (!(step == Vector3::Zero)) _movement = step;
  }
  if (_parachute) {
    speed = _parachute->GetCurrentSpeed();
    _direction = 1;
    LookDownBy(_parachute->cameraAngle);
  }
  if (_helicopter) speed = _helicopter->GetCurrentSpeed();
  if (_currentCameraType == CameraType::Plane) {
    speed = 30;
    _direction = 1;
    if (PlaneController::instance) LookDownBy(PlaneController::instance->cameraAngel);
  }
  if (_currentCameraType == CameraType::Falling)
    speed = _glidesToTarget && _freeFall ? _freeFall->GetCurrentSpeed() : 0;
  // A share of full speed, held to 0 to 1: the plane's 30 gives about 0.46, and a character,
  // capped at 10, gets no further than about 0.15.
  _velocity = Clamp01(speed / fullSpeed);
}

void TPSCamera::TurnView() {
  const Vector2 drag = SmoothedDrag();
  // The first case that applies wins: a blocked drag, the way back from looking around, following,
  // and last the hand's drag, which a forced rotation of the auto aim holds off.
  if (blockCameraDragAndResetPos) return cameraDragAndResetPos();
  if (_isObserving && !_needToObserve) return ReturnFromObserving();
  if (!dragCamera) return FollowTarget();
  const Ref<AutoAim>& autoAim = CameraSettings::instance->autoAim;
  if (!autoAim || !autoAim->forcedRotation) TurnByDrag(drag);
}

void TPSCamera::CountDown() {
  const float time = Clock::FrameTime();
  _returnLeft -= time;
  // This timer runs only after OnEndRotation. Until it is out dragCamera stays true, so the view
  // rests where the drag left it instead of following at once.
  if (dragCamera && !_isRotating && (_dragLeft -= time) <= 0) dragCamera = false;
}

// --- Drags ---

void TPSCamera::OnStartRotation() {
  if (!pivot()) return;
  _isRotating = dragCamera = true;
  _isObserving &= _needToObserve;  // the next drag ends the way back
  _returnLeft = 0;
  smallMouseDelta = _owedDrag = {};
}

void TPSCamera::OnEndRotation() {
  if (!pivot()) return;
  _isRotating = false;
  _dragLeft = _vehicle || _parachute ? vehicleDragCameraOffTimer : dragCameraOffTimer;
}

/// The more sensitive the view, the less a drag is softened.
Vector2 TPSCamera::SmoothedDrag() {
  constexpr float highestSensitivity = 24;
  CameraSettings& rig = *CameraSettings::instance;
  const float share = ZAVStorage::Get<float>("keySensivity") / highestSensitivity;
  rig.currentLerpHackMod = rig.lerpHackModMinValue + share * (rig.lerpHackModMaxValue - rig.lerpHackModMinValue);
  return Followed(_owedDrag, smallMouseDelta, rig.currentLerpHackMod);
}

void TPSCamera::TurnByDrag(Vector2 drag) {
  constexpr float observingSensitivity = 20;
  const float sensitivity = _isObserving ? observingSensitivity : sensitivityX;
  // Dividing by the width makes a drag over the same part of the screen turn equally far at other
  // resolutions. While observing, a drag of 100 at a width of 1920 turns 100 * 600 / 1920 = 31.25
  // degrees.
  const Vector2 turn = drag * (30 * sensitivity / Screen::Width());
  const Vector3 angles = pivot()->EulerAngles();
  pivot()->SetEulerAngles({Tilted(FixAngle(angles.x), -turn.y), angles.y + turn.x, 0});
}

/// A drag ends at the limits. A pitch that new limits leave outside may stay a little beyond them.
float TPSCamera::Tilted(float pitch, float change) const {
  constexpr float multiForMaxAngles = 1.1f;
  // The range is stretched to take in the present pitch, so a drag can't go further out but can
  // come back. With limits of -40 and 60, a pitch of 64 stays there for a change of 3 and goes to
  // 59 for -5; a pitch of 70 is cut to 66 by the next line.
  const float dragged = std::clamp(pitch + change, std::min(MaxBottomAngle, pitch), std::max(MaxTopAngle, pitch));
  return std::clamp(dragged, MaxBottomAngle * multiForMaxAngles, MaxTopAngle * multiForMaxAngles);
}

void TPSCamera::ReturnFromObserving() {
  constexpr float arrived = 1;
  if (!_character && !_freeFall && !_parachute) return;  // a vehicle's view stays until then
  dragCamera = false;
  const Vector3 target = cameraTarget->EulerAngles();
  const Vector3 behind{target.x + currentCameraAmgle, target.y, 0};
  TurnTo(behind, _character ? 8 : 15);
  if (Angle(pivot()->Rotation(), Quaternion::Euler(behind)) >= arrived) return;
  _isObserving = false;
  dragCamera = _isRotating;  // the mouse is a finger that never lifts
}

// --- Following ---

void TPSCamera::FollowTarget() {
  const Vector3 target = cameraTarget->EulerAngles();
  const float pitch = target.x + currentCameraAmgle;
  if (_returnLeft > 0) return TurnTo({pitch, target.y, target.z}, cameraSpeed);
  if (!_character) return FollowVehicle(target);
  if (_currentCameraType == CameraType::Spectator) return TurnTo({pitch, target.y, 0}, cameraSpeed * 2);

  constexpr float towardCamera = -0.85f, standing = 0.01f;
  const bool isWalking = _character->isGrounded() && _velocity > standing && !sniperMode && !streif;
  // A character who faces the camera within about 32 degrees, where the dot product falls to
  // -0.85, is still seen from the front; otherwise the view would swing round him. If he stands,
  // the view stays as it is.
  if (isWalking || _isDeath) TurnTo({pitch, target.y + (_direction > towardCamera ? 0 : 180), 0}, cameraSpeed * 0.4f);
}

void TPSCamera::FollowVehicle(Vector3 target) {
  constexpr float standing = 0.03f, straight = 1.5f, tumblingPitch = 30;
  if (_velocity <= standing || FollowsArmedCar() || GameController::IsPlaying(TypeGame::Boostball)) return;
  if (_car && IsTumbling()) {
    onLoop = false;
    const Vector3 angles = pivot()->EulerAngles();
    return TurnTo({tumblingPitch, angles.y, angles.z}, cameraSpeed);
  }
  float drift = _car ? SignedAngle(_movement, cameraTarget->Forward(), Vector3::Up) : 0;
  if (std::abs(drift) < straight) drift = 0;
  const float speed = cameraSpeed * _vehicleSpeed * _velocity;
  // A car's view follows its course, not its nose: with the nose at yaw 90 and the course at 80,
  // the drift is 10 and the yaw heads for 80. In straight reverse the drift is 180, so the view
  // looks back, and the pitch of the slope changes its sign.
  if (_direction >= 0) TurnTo({target.x + currentCameraAmgle, target.y - drift, target.z}, speed);
  else TurnTo({currentCameraAmgle - target.x, target.y + drift, target.z}, speed);
}

bool TPSCamera::IsTumbling() const {
  constexpr float upright = 45;
  const Vector3 right = cameraTarget->Right();
  // True when the nose or a flank points within 45 degrees of straight up: a car rolled by 60
  // degrees has one flank 30 from it.
  return _car->isFlaing || Angle(cameraTarget->Forward(), Vector3::Up) < upright ||
         Angle(right, Vector3::Up) < upright || Angle(-right, Vector3::Up) < upright;
}

void TPSCamera::TurnTo(Vector3 eulerAngles, float speed) {
  // Covers a share of what is left, so it slows as it nears: at speed 8 and a frame of 0.02
  // seconds, 16 percent.
  pivot()->SetRotation(Lerp(pivot()->Rotation(), Quaternion::Euler(eulerAngles), speed * Clock::FrameTime()));
}

// --- Aiming ---

void TPSCamera::Aim() {
  constexpr float reach = 800, nothing = 100;  // where it aims when it meets nothing
  const Vector3 eye = object.Position(), forward = object.Forward();
  const RayHit hit = Physics::CastRay(eye, forward, reach, WeaponCommandSettings::instance().layerMaskForShooting);
  cameraHitPoint = hit ? hit.point : eye + forward * nothing;
  mortalHit = hit ? hit.collider->object.FindAbove<Mortal>() : nullptr;
  // Without a hit the last tag stays, while mortalHit is cleared.
  if (hit) cameraHitTag = hit.collider->object.tag;

  const Vector3 center = pivot()->Position(), ahead = pivot()->Forward();
  const RayHit fromPivot = Physics::CastRay(center, ahead, reach, defaultLayerCast);
  cameraHitPointFromCamera = fromPivot ? fromPivot.point : center + ahead * nothing;
  rayLenght = Distance(center, cameraHitPoint);

  if (startCameraHitPoint == Vector3::Zero) return;
  // The point is used up here, so the view jumps to it once; the rotation started below then holds
  // it there against FollowTarget. A zero vector stands for no point.
  pivot()->LookAt(std::exchange(startCameraHitPoint, {}));
  OnStartRotation();
}

float TPSCamera::SignedAngle(Vector3 a, Vector3 b, Vector3 normal) {
  return Dot(Cross(normal, a), b) < 0 ? -Angle(a, b) : Angle(a, b);
}
