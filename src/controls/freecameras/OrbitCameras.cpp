/*
 * Turns mouse movement or drags into a yaw and a pitch, and leads the camera softly around its
 * target by them. Start takes both angles from the present view; Orbit adds the turn, smooths the
 * angles and places the camera at its distance. While SmoothRotate isn't dragged, Chase moves the
 * camera instead and writes the angles back after each step.
 */
#include "controls/freecameras/OrbitCameras.h"

#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "foundation/Smoothing.h"

DESCRIBE(OrbitCamera, Component) {
  FIELD(target);
  FIELD(distance);
  FIELD(xSpeed);
  FIELD(ySpeed);
  FIELD(yMinLimit);
  FIELD(yMaxLimit);
  FIELD(smoothTime);
}

DESCRIBE(SmoothRotateMove, OrbitCamera) {}

DESCRIBE(SmoothRotate, OrbitCamera) {
  FIELD(playerController);
  FIELD(damping);
  FIELD(rotationDamping);
  FIELD(isDragging);
}

void OrbitCamera::Start() {
  TakeOverView();
  if (const Ref<RigidBody> body = object.Find<RigidBody>()) body->isRotationFrozen = true;
}

void OrbitCamera::TakeOverView() {
  x = object.EulerAngles().y;
  // Brings the pitch to between -180 and 180, so that 350 becomes -10 and can be compared with the
  // limits.
  y = DeltaAngle(0, object.EulerAngles().x);
}

void OrbitCamera::Orbit(Vector2 turn) {
  x += turn.x * xSpeed;
  y -= turn.y * ySpeed;
  xSmooth = SmoothDamp(xSmooth, x, xVelocity, smoothTime, Clock::FrameTime());
  ySmooth = std::clamp(SmoothDamp(ySmooth, y, yVelocity, smoothTime, Clock::FrameTime()), yMinLimit, yMaxLimit);
  const Quaternion rotation = Quaternion::Euler(ySmooth, xSmooth, 0);
  object.SetPose(target->Position() - rotation * Vector3::Forward * distance, rotation);
}

void SmoothRotateMove::LateUpdate() {
  if (target) Orbit(Vector2{Input::Axis("Mouse X"), Input::Axis("Mouse Y")} * 0.02f);
}

SmoothRotate::SmoothRotate() {
  distance = 7;
  yMinLimit = 0;
  yMaxLimit = 60;
}

void SmoothRotate::Start() {
  OrbitCamera::Start();
  lastYPosition = distance / 2;
}

void SmoothRotate::LateUpdate() {
  if (!playerController || !target) return;
  // Emptied even when it isn't used, so that no old drag turns the view once dragging begins.
  const Vector2 drag = std::exchange(smoothRotateVector, {});
  if (!isDragging) return Chase();
  Orbit(drag * 0.002f);
  // Kept for Chase, which goes on at the height where the drag left the camera.
  lastYPosition = object.Position().y - target->Position().y;
}

void SmoothRotate::Chase() {
  const Vector3 wanted =
      target->PointToWorld({0, lastYPosition, playerController->movingBack ? distance * 2 : -distance});
  object.SetPosition(Lerp(object.Position(), wanted, ShareInFrame(damping)));
  const Quaternion toTarget = Quaternion::Look(target->Position() - object.Position(), target->Up());
  object.SetRotation(Slerp(object.Rotation(), toTarget, ShareInFrame(rotationDamping)));
  TakeOverView();
}
