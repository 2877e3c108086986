/*
 * Keeps the object's yaw on that of the third-person camera: it jumps there when enabled and eases
 * there each frame, while its pitch and roll stay its own.
 */
#include "vehicles/cars/CarPointForShoot.h"

#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "foundation/Smoothing.h"

DESCRIBE(CarPointForShoot, Component) { FIELD(_radius); }

void CarPointForShoot::OnEnable() { object.SetRotation(TurnedWithView()); }

void CarPointForShoot::Update() {
  const Ref<BaseCamera> camera =
      CameraModeControl::instance ? CameraModeControl::instance->GetCurrentCamera() : nullptr;
  // Without a current camera there is no sensitivity to set the pace by, and the heading stays.
  if (camera) object.SetRotation(Slerp(object.Rotation(), TurnedWithView(), ShareInFrame(camera->sensitivityX)));
  if (_radius != _oldRadius) MoveAhead();
}

void CarPointForShoot::MoveAhead() {
  object.Move(object.Forward() * _radius);
  _oldRadius = _radius;
}

Quaternion CarPointForShoot::TurnedWithView() const {
  Vector3 angles = object.EulerAngles();
  // Without this camera the object's own yaw goes back in.
  if (TPSCamera::instance) angles.y = TPSCamera::instance->object.EulerAngles().y;
  return Quaternion::Euler(angles);
}
