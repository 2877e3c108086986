/*
 * Eases a camera to its place behind and above a character. Wake finds the camera and the
 * controller, measures the middle of the body once and cuts to the place; after that LateUpdate
 * takes the yaw from FollowYaw and the height from FollowHeight, moves the camera and then turns
 * it to him. Without a controller LateUpdate does nothing. The two damping velocities carry over
 * from frame to frame.
 */
#include "controls/freecameras/ThirdPersonCameraCS.h"

#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/Camera.h"
#include "foundation/ZAVDebug.h"

// clang-format off
DESCRIBE(ThirdPersonCameraCS, Component) {
  FIELD(cameraTransform); FIELD(distance); FIELD(height);
  FIELD(angularSmoothLag); FIELD(angularMaxSpeed); FIELD(snapSmoothLag); FIELD(snapMaxSpeed); FIELD(heightSmoothLag);
  FIELD(clampHeadPositionScreenSpace); FIELD(lockCameraTimeout);
}
// clang-format on

thread_local bool ThirdPersonCameraCS::draggingByHand = false;

void ThirdPersonCameraCS::Wake() {
  if (!cameraTransform && Camera::Main()) cameraTransform = Camera::Main()->object;
  if (!cameraTransform) {
    ZAVDebug::Log("Please assign a camera to the ThirdPersonCamera script.");
    return SetEnabled(false);
  }
  controller = object.Find<ThirdPersonController>();
  if (!controller)
    return ZAVDebug::Log("Please assign a target to the camera that has a ThirdPersonController script attached.");
  centerOffset = object.Find<CharacterController>()->WorldBounds().center - object.Position();
  Cut();
}

void ThirdPersonCameraCS::Cut() {
  const auto usual = std::tuple(heightSmoothLag, snapSmoothLag, snapMaxSpeed);
  // One ordinary update with almost no lag and no speed limit amounts to a jump. The usual values
  // were copied before and come back after it, and the velocities are cleared so that the jump's
  // great speed doesn't carry into the next frame.
  heightSmoothLag = snapSmoothLag = 0.001f;
  snapMaxSpeed = Infinity;
  snap = true;
  LateUpdate();
  std::tie(heightSmoothLag, snapSmoothLag, snapMaxSpeed) = usual;
  heightVelocity = angleVelocity = 0;
}

void ThirdPersonCameraCS::DragCamera(Vector2 delta) {
  cameraTransform->Move(cameraTransform->DirectionToWorld({delta.x, delta.y, 0}));
}

float ThirdPersonCameraCS::AngleDistance(float a, float b) { return std::abs(Repeat(a, 360) - Repeat(b, 360)); }

void ThirdPersonCameraCS::LateUpdate() {
  if (!controller) return;
  const Vector3 center = object.Position() + centerOffset;
  const Vector3 back = Quaternion::Euler(0, FollowYaw(), 0) * Vector3{0, 0, -distance};
  Vector3 place = center + (draggingByHand ? cameraTransform->DirectionToWorld(back) : back);
  place.y = FollowHeight(center.y + height);
  cameraTransform->SetPosition(place);
  if (!draggingByHand) LookAtCenter(center);
}

float ThirdPersonCameraCS::FollowYaw() {
  const float yaw = cameraTransform->EulerAngles().y;
  float wanted = object.EulerAngles().y;
  if (snap || Input::IsButtonHeld("Fire2")) {
    // Stays set until the yaw is within 3 degrees, so a swing that was begun is finished even
    // after the button is let go.
    snap = AngleDistance(yaw, wanted) >= 3;
    return SmoothDampAngle(yaw, wanted, angleVelocity, snapSmoothLag, Clock::FrameTime(), snapMaxSpeed);
  }
  if (controller->lockCameraTimer < lockCameraTimeout) wanted = yaw;
  // He walks towards the camera: with the camera at yaw 0 and him at 175, the wanted yaw becomes
  // 355, just 5 degrees away, instead of half a turn.
  if (AngleDistance(yaw, wanted) > 160 && controller->movingBack) wanted += 180;
  return SmoothDampAngle(yaw, wanted, angleVelocity, angularSmoothLag, Clock::FrameTime(), angularMaxSpeed);
}

float ThirdPersonCameraCS::FollowHeight(float wanted) {
  constexpr float highestJump = 5;
  // In a jump the old height holds, unless he comes below it or rises more than 5 above it. The
  // huge first value of targetHeight gives way at the first call.
  if (!controller->jumping || wanted < targetHeight || wanted - targetHeight > highestJump) targetHeight = wanted;
  return SmoothDamp(cameraTransform->Position().y, targetHeight, heightVelocity, heightSmoothLag, Clock::FrameTime());
}

void ThirdPersonCameraCS::LookAtCenter(Vector3 center) {
  const Vector3 level = ProjectOnPlane(center - cameraTransform->Position(), Vector3::Up);
  cameraTransform->SetRotation(Quaternion::Look(level) * Quaternion::Look({0, -height, distance}));

  const Camera& camera = *cameraTransform->Find<Camera>();
  const auto rayAt = [&](float share) { return camera.ScreenRay({Screen::Width() / 2.0f, Screen::Height() * share}); };
  const Ray middle = rayAt(0.5f), upper = rayAt(clampHeadPositionScreenSpace);
  const auto heightOn = [&](const Ray& ray) { return ray.origin.y + ray.direction.y * distance; };
  const float band = Angle(middle.direction, upper.direction);
  // Estimates by proportion how many degrees his middle lies above the middle of the view. With a
  // band of 10 and an extra of 14, the camera tilts up by 4, which brings him back to the edge of
  // the band.
  const float extra = (heightOn(middle) - center.y) * band / (heightOn(middle) - heightOn(upper));
  if (extra >= band) cameraTransform->Turn({band - extra, 0, 0});
}
