/*
 * Carries a body on springs that are rays, with Bullet's vehicle doing the sums. The constructor
 * gives Bullet one wheel for each Wheel, in the same order, so an index means the same in both
 * lists. Set hands over the work of a tyre and has to come before Step to count in it. Within
 * Step, Bullet calls castRay wheel by wheel to find the ground, then moves the body, and Show
 * writes the outcome back to the wheels.
 */
#include "engine/physics/vehicles/Chassis.h"

#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/vehicles/Wheel.h"

namespace {

constexpr float springRate = 12;                          // radians a second at which the body would bounce
constexpr float sag = 9.81f / (springRate * springRate);  // under its own weight
constexpr float dampingIn = 0.45f, dampingOut = 0.6f;     // shares of what would just end all bouncing
constexpr float hardening = 4;                            // fully compressed, a spring is that much stiffer

}  // namespace

// Bullet multiplies stiffness and damping by the body's mass, so they are given for each kilogram:
// 144 / 4 = 36 for each of four wheels. Bullet keeps the pointer to this object for its rays, so a
// Chassis must stay where it was built.
Chassis::Chassis(RigidBody& body, btRigidBody& solid, std::span<const Ref<Wheel>> wheels, LayerMask ground)
    : _body(body),
      _wheels(wheels.begin(), wheels.end()),
      _ground(ground),
      _vehicle({}, &solid, this),
      _stiffness(springRate * springRate / static_cast<float>(wheels.size())) {
  const float criticalDamping = 2 * springRate / static_cast<float>(wheels.size());
  _vehicle.setCoordinateSystem(0, 1, 2);
  for (const Ref<Wheel>& wheel : wheels) {
    btRaycastVehicle::btVehicleTuning tuning;
    tuning.m_suspensionStiffness = _stiffness;
    tuning.m_suspensionCompression = dampingIn * criticalDamping;
    tuning.m_suspensionDamping = dampingOut * criticalDamping;
    tuning.m_maxSuspensionTravelCm = 100 * (wheel->travel + sag);
    tuning.m_maxSuspensionForce = 60 * body.mass;
    // Bullet measures from the centre of mass, not from the object's origin.
    const Vector3 hub = body.object.DirectionToLocal(wheel->object.Position() - body.object.Position()) -
                        Scaled(body.CenterOfMass(), body.object.WorldScale());
    // The spring hangs one travel above the hub and is longer by the sag, so under the body's
    // weight it settles with the hub at the Wheel's object.
    btWheelInfo& info = _vehicle.addWheel(ToBullet(hub + Vector3::Up * wheel->travel), {0, -1, 0}, {-1, 0, 0},
                                          wheel->travel + sag, wheel->radius, tuning, wheel->steers);
    info.m_rollInfluence = 0.15f;  // enough to see the body lean
  }
}

void Chassis::Set(int wheel, const TyreWork& work) {
  btWheelInfo& info = _vehicle.getWheelInfo(wheel);
  info.m_steering = Radians(_wheels[wheel]->steerAngle);
  info.m_engineForce = work.push;
  // Bullet takes the push as a force but the brake as an impulse, hence the step's length.
  info.m_brake = work.brake * Clock::PhysicsStep;
  info.m_frictionSlip = work.grip;
}

void Chassis::Step() {
  // castRay counts this up; without the reset the next step would read past the last wheel.
  _nextRay = 0;
  _vehicle.updateVehicle(Clock::PhysicsStep);
  for (int i = 0; i < _vehicle.getNumWheels(); ++i) Show(*_wheels[i], _vehicle.getWheelInfo(i));
}

void* Chassis::castRay(const btVector3& from, const btVector3& to, btVehicleRaycasterResult& result) {
  Wheel& wheel = *_wheels[_nextRay];
  btWheelInfo& info = _vehicle.getWheelInfo(_nextRay++);
  const Vector3 origin = FromBullet(from), down = FromBullet(to - from).Normalized();
  const float length = from.distance(to);

  std::optional<VolumeHit> nearest;
  PhysicsWorld::Latest().ForEachOnRay(origin, down, length, [&](const ColliderPart& part, float& reach) {
    if (part.isTrigger || !Layers::Has(_ground, part.layer) || part.body == &_body) return;
    const auto met = Cast(origin, down, reach, part.volume);
    if (!met || part.object.IsBelow(_body.object)) return;
    nearest = met;
    // The shorter reach makes a later part count only if it is nearer.
    reach = met->distance;
    wheel.ground = part.collider;
  });
  wheel.isGrounded = nearest.has_value();
  if (!nearest) return nullptr;

  // Landings and loops are borne by the springs, not by the floor of the body.
  const float compression = Clamp01(1 - (nearest->distance - wheel.radius) / wheel.travel);
  // At rest on level ground compression is 0, so the hardening leaves the ride height alone. Half
  // compressed, the spring is 1 + 4 * 0.25 = 2 times as stiff.
  info.m_suspensionStiffness = _stiffness * (1 + hardening * compression * compression);
  result.m_hitPointInWorld = ToBullet(origin + down * nearest->distance);
  result.m_hitNormalInWorld = ToBullet(nearest->normal);
  result.m_distFraction = nearest->distance / length;
  // Bullet only checks this for null, which means no ground.
  return this;
}

void Chassis::Show(Wheel& wheel, const btWheelInfo& info) const {
  wheel.revolutions = info.m_deltaRotation / Clock::PhysicsStep / (2 * Pi) * 60;
  if (!wheel.hub) return;
  // A spring shorter than travel lifts the hub, a longer one lowers it.
  wheel.hub->SetLocalPosition(Vector3::Up * (wheel.travel - info.m_raycastInfo.m_suspensionLength));
  wheel.hub->SetLocalEulerAngles({0, wheel.steerAngle, 0});
}

Vector3 Chassis::GroundNormal() const {
  Vector3 sum;
  for (int i = 0; i < _vehicle.getNumWheels(); ++i)
    if (const auto& ray = _vehicle.getWheelInfo(i).m_raycastInfo; ray.m_isInContact)
      sum += FromBullet(ray.m_contactNormalWS);
  // Normals that cancel out count as no ground too.
  return sum == Vector3::Zero ? Vector3::Up : sum.Normalized();
}
