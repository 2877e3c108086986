/*
 * Smooths the vehicle's velocity in the physics step, then in LateUpdate sets the camera behind
 * that course, short of obstacles, and looks back at a point above the target.
 */
#include "controls/freecameras/CarCamera.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"

DESCRIBE(CarCamera, Component) {
  FIELD(target).Required();
  FIELD(height);
  FIELD(velocityDamping);
  FIELD(ignoreLayers);
}

Vector3 CarCamera::Velocity() const { return target->FindAbove<RigidBody>()->Velocity(); }

void CarCamera::PhysicsStep() {
  currentVelocity = Lerp(currentVelocity, Velocity(), velocityDamping * Clock::FrameTime());
  // Without this a fall or a climb would push the camera up or down.
  currentVelocity.y = 0;
}

void CarCamera::LateUpdate() {
  constexpr float fullSpeed = 70;
  const float share = Velocity().Length() / fullSpeed;
  // At speed 35 the share is 0.5: a view of 63.5 degrees from a distance of 7.
  object.Find<Camera>()->fieldOfView = Lerp(55, 72, share);
  const Vector3 lookedAt = target->Position() + Vector3::Up * height;
  const Vector3 behind = lookedAt - currentVelocity.Normalized() * Lerp(7.5f, 6.5f, share);
  const RayHit obstacle = Physics::CastSegment(lookedAt, behind, ~ignoreLayers);
  object.SetPosition(obstacle ? obstacle.point : behind);
  object.LookAt(lookedAt);
}
