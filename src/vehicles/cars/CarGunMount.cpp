/*
 * Turns a car's gun smoothly to the point that the player's view aims at, within the limits of its
 * mount. Update finds the target rotation from the local player's camera; with another driver it
 * turns towards the last one wanted.
 */
#include "vehicles/cars/CarGunMount.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/Smoothing.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(CarGunMount, Component) {
  FIELD(lowest);
  FIELD(highest);
}

void CarGunMount::Wake() {
  _car = object.FindAbove<EntityBehavior>();
  wanted = object.LocalRotation();
}

void CarGunMount::Update() {
  constexpr float swiftness = 14;
  if (!_car->haveDriver()) return;
  if (_car->getMainHuman() == PlayerBehavior::MyPlayer() && TPSCamera::instance) {
    // Taken into the parent's space, because the rotation set below is local: the aim holds
    // however the car tilts.
    const Vector3 way = object.Parent()->PointToLocal(AimedPoint(TPSCamera::instance->object)) - object.LocalPosition();
    // Level is 0, straight up is -90: with a highest of 30, a target 45 degrees up gives -45 and
    // is held at -30.
    const float down = Angle(way, Vector3::Up) - 90;
    wanted = Quaternion::Euler(std::clamp(down, -highest, lowest), Degrees(std::atan2(way.x, way.z)), 0);
  }
  object.SetLocalRotation(Slerp(object.LocalRotation(), wanted, ShareInFrame(swiftness)));
}

/// What stands between the view and the gun does not count.
Vector3 CarGunMount::AimedPoint(const SceneObject& view) const {
  constexpr float reach = 150;
  const Vector3 ahead = view.Forward();
  // With the gun 6 ahead of the camera along the view, the ray starts 6 ahead.
  const Vector3 from = view.Position() + ahead * Dot(object.Position() - view.Position(), ahead);
  for (const RayHit& hit : Physics::CastRayThrough(from, ahead, reach, _car->collisionLayer))
    if (hit.collider->object.FindAbove<EntityBehavior>() != _car) return hit.point;
  return from + ahead * reach;
}
