// Where the rig and the camera stand in each frame. Nothing solid may come between the camera and the target's head,
// and the view must not jump where a wall begins or ends.

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/MapSettingsController.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "foundation/Smoothing.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/titans/TitanBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

constexpr float inSight = 0.1f;  // how far behind the shoulder, while looking through a weapon's sight

bool IsInTheWay(const Collider& collider) {
  const std::string& tag = collider.object.tag;
  return !collider.IsTrigger() && tag != "MyVehicle" && tag != "ShootHead";
}

}  // namespace

void TPSCamera::PlacePivots() {
  FollowMiddleOfTarget();
  MeasureCourse();
  PlaceShoulder();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && audioListener) audioListener->SetPosition(player->object.Position() + Vector3::Up * 2.25f);
}

void TPSCamera::FollowMiddleOfTarget() {
  const Vector3 middle = MiddleOfTarget();
  if (!_glidesToTarget) {
    pivotRelCenter = middle;
    return;
  }
  constexpr float arrived = 0.015f;
  if (_glideTarget) pivotRelCenter += middle - *_glideTarget;
  _glideTarget = middle;
  pivotRelCenter = Lerp(pivotRelCenter, middle, ShareInFrame(7));
  _glidesToTarget = Distance(pivotRelCenter, middle) > arrived;
}

Vector3 TPSCamera::MiddleOfTarget() {
  const bool isCrouching = _currentCameraType == CameraType::Crouch;
  const float wanted = _settingPivotHeight + (isCrouching ? _scopeHeight : 0);
  _pivotHeight = isCrouching && sniperMode && _isTeleported
                     ? wanted
                     : Lerp(_pivotHeight, wanted, ShareInFrame(cameraSpeed * 1.2f));
  if (FollowsArmedCar()) _pivotHeight = 6;
  if (_parachute) _pivotHeight = 0;
  if (_titan) {
    _pivotHeight = _titan->cameraUpOffset;
    MaxTopAngle = MaxBottomAngle = _titan->cameraAngle;
    _rightOffset = 0;
  }
  const Vector3 feet = cameraTarget->Position() + Vector3::Up * LevelledStep();
  return feet + (onLoop ? cameraTarget->Up() : Vector3::Up) * _pivotHeight;
}

/// Stairs lift a character in jerks, but not the view: how far it is behind him.
float TPSCamera::LevelledStep() {
  constexpr float highestStep = 0.5f;
  const float height = cameraTarget->Position().y, step = height - std::exchange(_lastHeight, height);
  if (_character && _character->isGrounded() && std::abs(step) < highestStep) _stepBehind -= step;
  _stepBehind = Lerp(_stepBehind, 0, ShareInFrame(12));
  return _stepBehind;
}

/// The view goes past the right shoulder, as far as there is room.
void TPSCamera::PlaceShoulder() {
  constexpr float leastShare = 0.6f;
  const Vector3 right = pivot()->Right(), up = pivot()->Up();
  pivot()->SetPosition(pivotRelCenter + right * _rightOffset + up * _upOffset);

  _normalUpOffset = Lerp(_normalUpOffset, _upOffset, ShareInFrame(cameraSpeed));
  curUpShoulderLength = FreeWay(pivotRelCenter, up * _normalUpOffset);

  const Vector3 neck = pivotRelCenter + up * curUpShoulderLength;
  const float share = _obstacle ? leastShare : std::max(FreeWay(neck, right), leastShare);
  curShoulderLength = Foresee(curShoulderLength, share * _rightOffset, [&](float time) {
    const Quaternion view = ViewIn(time);
    return FreeWay(MiddleIn(time) + view * Vector3::Up * curUpShoulderLength, view * Vector3::Right * _rightOffset);
  });
  dinamicPivot()->SetPosition(neck + right * curShoulderLength);
}

void TPSCamera::PlaceCamera() {
  if (PassLoop()) return;
  const float wanted = WantedDistance();
  const Vector3 shoulder = ViewIn(0).Inverse() * (pivotShake()->Position() - pivotRelCenter);
  const float distance =
      Foresee(-object.LocalPosition().z, wanted, [&](float time) { return FreeDistance(time, shoulder, wanted); });
  object.SetLocalPosition({0, 0, -distance});
  StayBelowCeiling();
  object.LookAt(pivotShake()->Position());
  _obstacle = FreeDistance(0, shoulder, wanted) < wanted;
  mainCamera->nearDistance = _obstacle || distance <= inSight || IsAtWall() ? 0.01f : 0.1f;
  ShowOwnPlayer(distance);
}

/// So near that its near plane would cut into one.
bool TPSCamera::IsAtWall() const { return !Physics::OverlapSphere(object.Position(), 0.2f, normalLayerCast).empty(); }

/// From close up, with the back to a wall, his head would hide half of the view.
void TPSCamera::ShowOwnPlayer(float distance) {
  constexpr float tooNear = 0.7f, farEnough = 0.8f;
  if (distance < tooNear) mainCamera->layers &= ~GameLayers::Of(GameLayers::OwnPlayer);
  if (distance > farEnough) mainCamera->layers |= GameLayers::Of(GameLayers::OwnPlayer);
}

float TPSCamera::WantedDistance() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
  if (weapon && weapon->inOpticalAIM) return inSight;
  return _forwardOffset + (_car ? 0 : _maxVelocityOffset * _velocity);
}

void TPSCamera::StayBelowCeiling() {
  if (!MapSettingsController::instance) return;
  Vector3 place = object.Position();
  place.y = std::min(place.y, MapSettingsController::instance->GetHeight(place));
  object.SetPosition(place);
}

/// In a loop the camera hangs behind its car. For a while after it, it only turns upright.
bool TPSCamera::PassLoop() {
  constexpr float upright = 0.8f, afterLoop = 2;
  if (onLoop) {
    const float up = Dot(cameraTarget->Up(), Vector3::Up);
    currentCameraAmgle = up > 0 ? _wantedCameraAngel : -_wantedCameraAngel;
    if (up >= upright) {
      onLoop = false;
      _afterLoopLeft = afterLoop;
    }
    return true;
  }
  if (_afterLoopLeft <= 0) return false;
  _afterLoopLeft -= Clock::FrameTime();
  object.SetRotation(
      Lerp(object.Rotation(), Quaternion::Look(pivotShake()->Forward()), cameraSpeed * Clock::FrameTime()));
  return true;
}

// --- Room ---

/// How much of the way is free, with a gap before what ends it.
float TPSCamera::FreeWay(Vector3 from, Vector3 way) const {
  constexpr float gap = 0.1f;
  const float length = way.Length();
  for (const RayHit& hit : Physics::CastRayThrough(from, way, length + gap, normalLayerCast))
    if (IsInTheWay(*hit.collider)) return std::clamp(hit.distance - gap, 0.0f, length);
  return length;
}

/// How far behind the shoulder the camera can be after some time, and still see the head of the target.
float TPSCamera::FreeDistance(float time, Vector3 shoulderFromMiddle, float wanted) const {
  const Quaternion view = ViewIn(time);
  const Vector3 middle = MiddleIn(time), back = view * -Vector3::Forward;
  const Vector3 shoulder = middle + view * shoulderFromMiddle;
  float distance = FreeWay(shoulder, back * wanted);
  for (int attempt = 0; attempt < 3; ++attempt) {
    const Vector3 way = shoulder + back * distance - middle;
    const float free = FreeWay(middle, way);
    if (free >= way.Length()) break;
    distance = std::clamp(Dot(middle + way.Normalized() * free - shoulder, back), 0.0f, distance);
  }
  return distance;
}

// --- Foresight ---

/// A length on its way to the wanted one. What will cut it short soon counts already, the more the sooner, so that
/// nothing has to jump when it is there. `freeIn` tells how much will be free after some time.
float TPSCamera::Foresee(float length, float wanted, const std::function<float(float)>& freeIn) const {
  constexpr float horizon = 0.35f, look = horizon / 10, edge = 0.05f, pullingIn = 20, lag = 1 / pullingIn;
  const float now = freeIn(0);
  float goal = std::min(now, wanted), before = now;
  for (float time = look; time < horizon; time += look) {
    const float free = freeIn(time);
    float begin = time;
    for (float step = look / 2; free < before - edge && step > look / 10; step /= 2)  // when exactly it begins
      begin += freeIn(begin - step) < before - edge ? -step : 0;
    const float share = Clamp01((begin - lag) / (horizon - lag));
    if (free < wanted) goal = std::min(goal, Lerp(free, wanted, share * share * (3 - 2 * share)));
    before = free;
  }
  length = Lerp(length, goal, ShareInFrame(goal < length ? pullingIn : cameraSpeed));
  return std::min(length, now);
}

/// How the target and the view move now.
void TPSCamera::MeasureCourse() {
  constexpr float body = 0.25f;
  const float time = Clock::FrameTime();
  const Vector3 angles = pivotShake()->EulerAngles();
  if (_course && time > 0) {
    _course->velocity = (pivotRelCenter - _course->middle) / time;
    _course->turning = Vector2{DeltaAngle(_course->angles.x, angles.x), DeltaAngle(_course->angles.y, angles.y)} / time;
  } else {
    _course = Course();
  }
  _course->middle = pivotRelCenter;
  _course->angles = angles;
  const float speed = _course->velocity.Length();
  _course->timeToWall = speed > 0 ? std::max(FreeWay(pivotRelCenter, _course->velocity) - body, 0.0f) / speed : 0;
}

Vector3 TPSCamera::MiddleIn(float time) const {
  return _course->middle + _course->velocity * std::min(time, _course->timeToWall);
}

Quaternion TPSCamera::ViewIn(float time) const {
  const Vector2 turn = _course->turning * time;
  return Quaternion::Euler(_course->angles + Vector3{turn.x, turn.y, 0});
}
