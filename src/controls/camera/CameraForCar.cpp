/*
 * Eases the yaw and the height towards those of the target in each late update, while the distance
 * behind it stays fixed.
 */
#include "controls/camera/CameraForCar.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"

DESCRIBE(CameraForCar, Component) {
  FIELD(target);
  FIELD(distance);
  FIELD(height);
  FIELD(heightDamping);
  FIELD(rotationDamping);
}

void CameraForCar::LateUpdate() {
  if (!target) return;
  const float time = Clock::FrameTime();
  const Vector3 place = target->Position();
  const float yaw = LerpAngle(object.EulerAngles().y, target->EulerAngles().y, rotationDamping * time);
  Vector3 position = place - Quaternion::Euler(0, yaw, 0) * Vector3::Forward * distance;
  // With a damping of 2 and a frame of 0.02 s, 4% of the gap closes.
  position.y = Lerp(object.Position().y, place.y + height, heightDamping * time);
  object.SetPosition(position);
  object.LookAt(place);
}
