/*
 * Turns visible wheels in two ways: OnlineWheel from the speed and direction guessed for another
 * player's car, CopyWheelTransform from the physics wheel of the car controller.
 */
#include "vehicles/cars/WheelVisuals.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/Wheel.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(OnlineWheel, Component) {
  FIELD(TargetWheel);
  FIELD(steerWheel);
}

DESCRIBE(CopyWheelTransform, Component) {
  FIELD(wheelTransform);
  FIELD(wheelCollider).Required();
  FIELD(copyYposition);
  FIELD(copyXrotation);
  FIELD(copyYrotation);
  FIELD(copyAllRotation);
}

void OnlineWheel::Update() {
  constexpr float standing = 0.005f, straight = 0.01f, turned = 30;
  if (!carBehavior || !TargetWheel || carBehavior->isMine() || carBehavior->currentSpeedOnline <= standing) return;
  const float direction = carBehavior->currentDirectionOnline, steer = carBehavior->currentSteerDirectionOnline;
  TargetWheel->Turn({carBehavior->currentSpeedOnline * direction * 5, 0, 0});
  // Steering is all or nothing: a steer of 0.3 while reversing, direction -1, gives -30 degrees,
  // and 0.005 gives 0.
  if (steerWheel)
    object.SetLocalEulerAngles({0, 0, std::abs(steer) > straight ? std::copysign(turned, steer * direction) : 0});
}

void CopyWheelTransform::Update() {
  if (copyYposition) object.SetPosition(wheelTransform->Position());
  // Revolutions are per minute: 60 of them in a frame of 0.02 seconds make 7.2 degrees.
  const float roll = Clock::FrameTime() * wheelCollider->revolutions / 60 * 360;
  if (copyXrotation) {
    object.Turn({roll, 0, 0});
  } else if (copyYrotation) {
    object.SetLocalEulerAngles({0, wheelCollider->steerAngle, 0});
  } else if (copyAllRotation) {
    // The angles are written as a whole below, so the roll so far has to be kept here.
    _rolled = Repeat(_rolled + roll, 360);
    object.SetLocalEulerAngles({_rolled, wheelCollider->steerAngle, 0});
  }
}
