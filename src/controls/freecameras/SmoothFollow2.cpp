/*
 * Places a camera behind a target by smoothed angles, as far away as walls allow. In each frame
 * LateUpdate fixes the point to look at, GetInput moves the angles towards the target's, and
 * CheckCameraClipPlane shortens the distance before the camera is placed. GetInput still sees the
 * position and distance of the frame before. Start has to run before
 * CheckSettingsHelicopter(false), which restores the values saved there.
 */
#include "controls/freecameras/SmoothFollow2.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"

// clang-format off
DESCRIBE(SmoothFollow2, Component) {
  FIELD(target); FIELD(TimeRotationCam); FIELD(Height); FIELD(distance); FIELD(distanceMax);
  FIELD(mouseSmoothingFactor); FIELD(camBottomDistance); FIELD(collisionLayer);
}
// clang-format on

thread_local Ref<SmoothFollow2> SmoothFollow2::instance;

namespace {

constexpr float nearestTrail = 0.05f;

// True for a hit that has to stop the camera; a collider with one of these tags doesn't. The test
// of the hit comes first, as a miss has no collider to ask.
bool OwnerCollider(const RayHit& hit) {
  constexpr std::string_view passed[] = {"Car", "Player", "Vision", "colliderPoint", "pointExitCar"};
  return hit && std::ranges::count(passed, hit.collider->object.tag) == 0;
}

}  // namespace

void SmoothFollow2::Start() {
  startDesiredDistance = desiredDistance = distance = std::clamp(distance, nearestTrail, distanceMax);
  startTimeRotationCam = TimeRotationCam;
  startHeight = Height;
  SetEnabled(false);
}

void SmoothFollow2::CheckSettingsHelicopter(bool helic) {
  TimeRotationCam = helic ? 3 : startTimeRotationCam;
  Height = helic ? 33 : startHeight;
  distance = desiredDistance = helic ? 19 : startDesiredDistance;
}

void SmoothFollow2::CameraSetup() {
  if (Camera::Main()) return;
  SceneObject& eye = SceneObject::Create("Main Camera");
  eye.tag = "MainCamera";
  eye.Add<Camera>().isMain = true;
}

void SmoothFollow2::LateUpdate() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!target || !player) return;
  curTargetPosition = target->Position();
  // Holds the point at least 1 above the parent, even when a vehicle lies upside down and the
  // target hangs below it.
  curTargetPosition.y = std::max(curTargetPosition.y, target->Parent()->Position().y + 1);
  _currentHeightParam = Lerp(_currentHeightParam, 1, Clock::FrameTime() * 5);
  GetInput();

  // The factor falls from 1.5 to 0.5 as the parameter grows, so a desired distance of 5 goes from
  // 7.5 to 2.5 in a car. It applies after the clamp.
  distance = std::clamp(desiredDistance, nearestTrail, distanceMax) * (player->inCar ? 1.5f - _currentHeightParam : 1);
  distance = CheckCameraClipPlane(curTargetPosition, GetCameraPosition(distance)).value_or(distance);
  object.SetPosition(GetCameraPosition(distance));
  // Right at the target there is hardly a direction to look in, so the camera keeps its rotation.
  if (distance > nearestTrail) object.LookAt(curTargetPosition);
}

void SmoothFollow2::GetInput() {
  constexpr float steepest = 89.5f;
  const float seconds = Clock::FrameTime();
  const Vector3 eye = object.Position(), angles = target->EulerAngles();
  if (distance > 0.1f)
    camBottom = bool(Physics::CastSegment(eye, eye - Vector3::Up * camBottomDistance, collisionLayer));
  const bool isOnGround = camBottom && eye.y <= curTargetPosition.y;

  mouseX = LerpAngle(mouseX, angles.y, TimeRotationCam * seconds);
  mouseY = std::clamp(LerpAngle(mouseY, angles.x + Height, TimeRotationCam * seconds), -steepest, steepest);
  mouseXSmooth = SmoothDamp(mouseXSmooth, mouseX, mouseXVel, mouseSmoothingFactor, seconds);
  mouseYSmooth = SmoothDamp(mouseYSmooth, mouseY, mouseYVel, mouseSmoothingFactor, seconds);
  // A smaller pitch means a lower eye. Near the ground and not above the target, the pitch may not
  // fall below the one aimed for, which keeps the eye from sinking further.
  mouseYSmooth = std::clamp(mouseYSmooth, isOnGround ? mouseY : -steepest, steepest);
}

Vector3 SmoothFollow2::GetCameraPosition(float away) const {
  return curTargetPosition + Quaternion::Euler(mouseYSmooth, mouseXSmooth, 0) * Vector3{0, 0, -away};
}

std::optional<float> SmoothFollow2::CheckCameraClipPlane(Vector3 from, Vector3 to) const {
  const Camera& camera = *object.Find<Camera>();
  std::optional<float> nearest;
  if (const RayHit hit = Physics::CastSegment(from, to, collisionLayer); OwnerCollider(hit))
    nearest = hit.distance - camera.nearDistance;

  const Vector2 half = camera.HalfSizeAt(camera.nearDistance);
  for (const Vector2 side : {Vector2{-1, 1}, {1, 1}, {-1, -1}, {1, -1}}) {
    const Vector3 corner = object.DirectionToWorld({side.x * half.x, side.y * half.y, 0});
    const RayHit hit =
        Physics::CastSegment(from + corner, to + corner + object.Forward() * camera.nearDistance, collisionLayer);
    // The ray ran beside the middle line by the corner's offset, so that offset is taken off again
    // before measuring how far the camera itself may go.
    if (OwnerCollider(hit) && (!nearest || hit.distance < *nearest)) nearest = Distance(from, hit.point - corner);
  }
  return nearest;
}
