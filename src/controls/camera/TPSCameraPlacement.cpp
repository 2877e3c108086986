// Where the rig and the camera stand in each frame, and how they give way to walls.

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/MapSettingsController.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "foundation/Smoothing.h"
#include "match/GameController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/titans/TitanBehavior.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

constexpr float inSight = 0.1f;          // how far behind the shoulder, while looking through a weapon's sight
constexpr float leastShoulder = 0.6f;    // the share of it that is left beside a wall
constexpr Vector2 halfView{1.6f, 0.6f};  // the rectangle around the camera whose corners feel for walls

bool IsInTheWay(const Collider& collider) {
  const std::string& tag = collider.object.tag;
  return !collider.IsTrigger() && tag != "MyVehicle" && tag != "ShootHead";
}

}  // namespace

void TPSCamera::PlacePivots() {
  FollowMiddleOfTarget();
  PlaceShoulder();
  const Ref<GameController>& match = GameController::instance;
  const Ref<PlayerBehavior> player = match ? match->TargetedPlayer() : nullptr;
  if (player && audioListener) audioListener->SetPosition(player->object.Position() + Vector3::Up * 2.25f);
}

/// To what is far away it jumps, rather than to fly through the level.
void TPSCamera::FollowMiddleOfTarget() {
  constexpr float arrived = 0.015f, farthest = 20;
  const Vector3 middle = MiddleOfTarget();
  _glidesToTarget &= Distance(pivotRelCenter, middle) < farthest;
  if (!_glidesToTarget) {
    pivotRelCenter = middle;
    return;
  }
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

/// The view goes past the right shoulder; a low ceiling lowers it.
void TPSCamera::PlaceShoulder() {
  const Vector3 right = pivot()->Right(), up = pivot()->Up();
  pivot()->SetPosition(pivotRelCenter + right * _rightOffset + up * _upOffset);
  const RayHit ceiling = Physics::CastRay(pivotRelCenter, up, _normalUpOffset, normalLayerCast);
  curUpShoulderLength = ceiling && IsInTheWay(*ceiling.collider) ? ceiling.distance * 0.75f : _normalUpOffset;
  const Vector3 neck = pivotRelCenter + up * curUpShoulderLength;
  curShoulderLength = FreeWay(neck, right * _normalRightOffset);
  if (!sniperMode) dinamicPivot()->SetPosition(neck + right * curShoulderLength);
}

/// At a wall it jumps forward; everything else it does softly.
void TPSCamera::PlaceCamera() {
  if (PassLoop()) return;
  object.SetLocalPosition({0, 0, -_distance});  // without what a ceiling did to it
  object.SetLocalRotation(Quaternion::Identity);
  const float closest = ClosestWall();
  const bool keepsOff = _car || sniperMode || (_obstacle && IsCloseToWall());
  const float wanted = keepsOff ? closest - mainCamera->nearDistance : WantedDistance();
  EaseShoulder();

  const bool jumps = (_obstacle && wanted < _distance) || wanted == inSight;
  _distance = InSightOfTarget(jumps ? std::max(wanted, 0.0f) : Lerp(_distance, wanted, ShareInFrame(cameraSpeed)));
  object.SetLocalPosition({0, 0, -_distance});
  StayBelowCeiling();
  object.LookAt(pivotShake()->Position());
  const float pastHead = HidesSomebody() ? 1.25f * Distance(object.Position(), pivotRelCenter) : 0;
  mainCamera->thinsOutWithin =
      std::max(SeenThrough(_distance), Lerp(mainCamera->thinsOutWithin, pastHead, ShareInFrame(8)));
  mainCamera->nearDistance = _obstacle || _distance <= inSight || IsAtWall() ? 0.01f : 0.1f;
}

/// With the back to a wall he would hide half of the view, and while aiming a quarter: the closer he is, the more of
/// him goes, with his weapon last. From afar, trees get between.
float TPSCamera::SeenThrough(float distance) {
  constexpr float inStride = 1.2f, most = 2.6f;
  return std::max(std::lerp(most, inStride, InverseLerp(0.4f, 1.45f, distance)),
                  std::lerp(inStride, most, InverseLerp(3, 5, distance)));
}

/// Behind his own head the player would lose an opponent, or whom he talks to.
bool TPSCamera::HidesSomebody() const {
  constexpr float inPlay = 30;
  if (!_character || _character->IsRiding()) return false;
  const RayHit behind =
      Physics::CastRay(pivotRelCenter, pivotRelCenter - object.Position(), inPlay, GameLayers::ShotMask);
  return behind && behind.collider->object.Layer() == GameLayers::OtherPlayer;
}

/// So near that its near plane would cut into one.
bool TPSCamera::IsAtWall() const { return !Physics::OverlapSphere(object.Position(), 0.2f, normalLayerCast).empty(); }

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

// --- Walls ---

/// How far toward the camera the nearest wall in that direction is; below 0 without one.
float TPSCamera::LinecastAll(Vector3 start, Vector3 end) const {
  const Vector3 toCamera = _distance > 0 ? (object.Position() - start).Normalized() : -object.Forward();
  float nearest = Infinity;
  for (const RayHit& hit : Physics::CastRayThrough(start, end - start, _forwardOffset, normalLayerCast))
    if (IsInTheWay(*hit.collider)) nearest = std::min(nearest, std::abs(Dot(hit.point - start, toCamera)));
  return nearest == Infinity ? -1 : nearest;
}

/// By the rays to the corners of the view. The one that met the nearest wall is kept, until no wall is left.
float TPSCamera::ClosestWall() {
  _obstacle = false;
  if (_lastObstacle) {
    const float again =
        LinecastAll(pivot()->PointToWorld(_lastObstacle->first), pivot()->PointToWorld(_lastObstacle->second));
    _supportRayDistance = again < 0 ? _forwardOffset : std::round(again * 100) / 100;
    _obstacle = _supportRayDistance < _forwardOffset;
  }

  float closest = _forwardOffset;
  const Vector3 start = autoAimPivot()->Position(),
                middle = start - autoAimPivot()->Forward() * (1.1f * WantedDistance());
  for (const float side : {-halfView.x, halfView.x})
    for (const float height : {halfView.y, -halfView.y}) {
      const Vector3 corner = middle + object.Right() * side + object.Up() * height;
      const float distance = LinecastAll(start, corner);
      if (distance < 0 || distance >= closest) continue;
      closest = distance;
      _obstacle = true;
      if (distance >= _supportRayDistance) continue;
      _lastObstacle = {pivot()->PointToLocal(start), pivot()->PointToLocal(corner)};
      _supportRayDistance = distance;
    }

  _supportRayDistanceLerped = Lerp(_supportRayDistanceLerped, _supportRayDistance, ShareInFrame(5));
  if (!_obstacle) {
    _lastObstacle.reset();
    _supportRayDistance = _supportRayDistanceLerped = _forwardOffset;
  }
  return closest;
}

/// Whether a wall would be in the view also with the shoulder drawn in.
bool TPSCamera::IsCloseToWall() const {
  const Vector3 back = -autoAimPivot()->Forward(), neck = pivotRelCenter + pivot()->Up() * curUpShoulderLength;
  const Vector3 start = neck + pivot()->Right() * (_rightOffset * leastShoulder);
  const Vector3 left = neck + back * (1.1f * WantedDistance()) - object.Right() * halfView.x;
  const Vector3 right = pivot()->Position() + back * _forwardOffset + pivot()->Right() * halfView.x;
  const Vector3 up = object.Up() * halfView.y;
  return std::ranges::any_of(std::array{left + up, left - up, right - up, right + up},
                             [&](Vector3 corner) { return LinecastAll(start, corner) > 0; });
}

/// It draws in beside a wall, and where one is behind it.
void TPSCamera::EaseShoulder() {
  constexpr float sideRay = 1;
  if (sniperMode) return;
  const Vector3 right = pivot()->Right();
  const float side =
      LinecastAll(pivot()->Position() - right * _rightOffset, dinamicPivot()->Position() + right * sideRay);
  float share = _obstacle ? 0.5f * _supportRayDistanceLerped / WantedDistance() : 1;
  if (side >= 0 && side < sideRay - 0.01f) share = side / sideRay;
  const float ease = ShareInFrame(cameraSpeed);
  _normalRightOffset = Lerp(_normalRightOffset, std::max(share, leastShoulder) * _rightOffset, ease);
  if (!_obstacle) _normalUpOffset = Lerp(_normalUpOffset, _upOffset, ease);
}

/// How much of the way is free, with a gap before what ends it.
float TPSCamera::FreeWay(Vector3 from, Vector3 way) const {
  constexpr float gap = 0.1f;
  const float length = way.Length();
  for (const RayHit& hit : Physics::CastRayThrough(from, way, length + gap, normalLayerCast))
    if (IsInTheWay(*hit.collider)) return std::clamp(hit.distance - gap, 0.0f, length);
  return length;
}

/// The rays to the corners pass on both sides of a post, and end before a wall that the camera would just reach.
/// So it goes no farther back than it sees the head of its target.
float TPSCamera::InSightOfTarget(float distance) const {
  const Vector3 shoulder = pivotShake()->Position(), back = -pivotShake()->Forward();
  distance = FreeWay(shoulder, back * distance);
  for (int attempt = 0; attempt < 3; ++attempt) {
    const Vector3 way = shoulder + back * distance - pivotRelCenter;
    const float free = FreeWay(pivotRelCenter, way);
    if (free >= way.Length()) break;
    distance = std::clamp(Dot(pivotRelCenter + way.Normalized() * free - shoulder, back), 0.0f, distance);
  }
  return distance;
}
