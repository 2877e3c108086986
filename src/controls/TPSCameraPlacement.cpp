// Where the rig and the camera stand in each frame. Nothing solid may come between the camera and the target's head,
// and the view must not jump where a wall begins or ends.

#include "combatants/PlayerBehavior.h"
#include "controls/MapSettingsController.h"
#include "controls/TPSCamera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "foundation/Smoothing.h"
#include "vehicles/CarBehavior.h"
#include "vehicles/TitanBehavior.h"
#include "weapons/BaseWeapon.h"
#include "weapons/WeaponManager.h"

namespace {

constexpr float gap = 0.1f;  // that the camera keeps to walls

bool IsInTheWay(const Collider& collider) {
  const std::string& tag = collider.object.tag;
  return !collider.IsTrigger() && tag != "MyVehicle" && tag != "ShootHead";
}

}  // namespace

void TPSCamera::PlacePivots() {
  FollowMiddleOfTarget();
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
  constexpr float sight = 1, leastShare = 0.6f;
  const Vector3 right = pivot()->Right(), up = pivot()->Up(), ahead = pivot()->Forward();
  pivot()->SetPosition(pivotRelCenter + right * _rightOffset + up * _upOffset);

  _normalUpOffset = Lerp(_normalUpOffset, _upOffset, ShareInFrame(cameraSpeed));
  curUpShoulderLength = FreeWay(pivotRelCenter, up * _normalUpOffset);
  const Vector3 neck = pivotRelCenter + up * curUpShoulderLength;

  const float room = sight * FreeShare(neck, right * sight, ahead * 0.8f);
  const float share = _obstacle ? leastShare : std::max(room / sight, leastShare);
  _normalRightOffset = Lerp(_normalRightOffset, share * _rightOffset, ShareInFrame(cameraSpeed));
  curShoulderLength = std::min(_normalRightOffset, room);
  dinamicPivot()->SetPosition(neck + right * curShoulderLength);
}

void TPSCamera::PlaceCamera() {
  if (PassLoop()) return;
  const Vector3 shoulder = pivotShake()->Position(), back = -pivotShake()->Forward();
  const float wanted = WantedDistance();
  const Vector3 place = shoulder + back * wanted, right = object.Right() * 1.2f, up = object.Up() * 0.8f;
  const float free = wanted * std::min({FreeShare(shoulder, place - shoulder, right),
                                        FreeShare(shoulder, place - shoulder, up),
                                        FreeShare(pivotRelCenter, place - pivotRelCenter, right)});
  _obstacle = free < wanted;

  float distance = -object.LocalPosition().z;
  distance = Lerp(distance, free, ShareInFrame(free < distance ? 15 : cameraSpeed));
  distance = KeepHeadInSight(distance);
  object.SetLocalPosition({0, 0, -distance});
  StayBelowCeiling();
  object.LookAt(shoulder);
  mainCamera->nearDistance = _obstacle ? 0.01f : 0.1f;
}

float TPSCamera::WantedDistance() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<BaseWeapon> weapon =
      player && player->weaponManager ? player->weaponManager->currentWeaponScript() : nullptr;
  if (weapon && weapon->inOpticalAIM) return 0.1f;
  return _forwardOffset + (_car ? 0 : _maxVelocityOffset * _velocity);
}

/// Whatever comes too fast to be dodged softly is dodged at once.
float TPSCamera::KeepHeadInSight(float distance) const {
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
  const float length = way.Length();
  for (const RayHit& hit : Physics::CastRayThrough(from, way, length + gap, normalLayerCast))
    if (IsInTheWay(*hit.collider)) return std::clamp(hit.distance - gap, 0.0f, length);
  return length;
}

/// Which share of the way is free. What stands beside it, as far as that to both sides, takes something off already, and
/// the more the nearer it is to the way: so passing an edge is no jump.
float TPSCamera::FreeShare(Vector3 from, Vector3 way, Vector3 besides) const {
  constexpr int feelers = 4;  // to each side; the last one would take nothing off
  float share = 1;
  for (int i = 1 - feelers; i < feelers; ++i) {
    const float aside = static_cast<float>(i) / feelers;
    const Vector3 feeler = way + besides * aside;
    share = std::min(share, Lerp(FreeWay(from, feeler) / feeler.Length(), 1, std::abs(aside)));
  }
  return share;
}
