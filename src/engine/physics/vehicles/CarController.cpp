/*
 * Drives cars, motorbikes, tanks and boats from their pedal and steering inputs, one physics step
 * at a time. PhysicsStep measures the motion once and hands it to each stage in turn. The order
 * matters: Shift picks the direction by which the pedals are read, Steer sets the angle and limit
 * that HoldCourse uses, and Roll runs the chassis before StayUpright asks it for the ground's
 * normal. Tyre forces go through the chassis, while the other stages mostly change the body's
 * velocity or spin directly.
 */
#include "engine/physics/vehicles/CarController.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/vehicles/Chassis.h"
#include "engine/physics/vehicles/Wheel.h"

DESCRIBE(CarController, Component) {
  FIELD(type);
  FIELD(wheels);
  FIELD(parts);
  FIELD(groundLayers);
  FIELD(maxSpeed);
  FIELD(engineTorque);
  FIELD(maxEngineRevolutions);
  FIELD(braking);
  FIELD(grip);
  FIELD(maxSteerAngle);
  FIELD(steeringAssist);
  FIELD(tankRotationSpeed);
  FIELD(hasStabilityAid);
  FIELD(hasTractionAid);
  FIELD(hasAntiLockAid);
  FIELD(hasSteeringAid);
  wakeOrder(1000);
}

namespace {

constexpr float stepTime = Clock::PhysicsStep;
constexpr float kmh = 3.6f;  // in a metre a second
constexpr float weight = 9.81f;
constexpr float walkingPace = 1;  // metres a second; below it the gear changes, and nothing skids

// Limits a value to between -1 and 1: -2 becomes 0 - 1.
float ClampBothWays(float value) { return Clamp01(value) - Clamp01(-value); }

/// Brings the spin about one axis a share of the way to another.
void SpinToward(RigidBody& body, Vector3 axis, float wanted, float share) {
  const Vector3 spin = body.AngularVelocity();
  // Touches only the part of the spin along the axis, which must have length 1. From 2 toward 1
  // with a share of 0.2 gives 1.8.
  body.SetAngularVelocity(spin + axis * ((wanted - Dot(spin, axis)) * share));
}

}  // namespace

CarHandling& CarHandling::Shared() {
  thread_local CarHandling handling;
  return handling;
}

CarController::CarController() = default;
CarController::~CarController() = default;

void CarController::SetPartsOn(bool areOn) {
  object.Find<RigidBody>()->SetKinematic(!areOn);
  for (const Ref<Component>& part : parts) part->SetEnabled(areOn);
  SetEnabled(areOn);
}

void CarController::PhysicsStep() {
  RigidBody& body = *object.Find<RigidBody>();
  btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(body);
  // Without a solid to push, only the speed is reset; gear, steering and revolutions keep their
  // last values.
  if (!solid) {
    speed = 0;
    return;
  }
  // A chassis belongs to one solid, so it is made anew when the body has got another.
  if (!_chassis || !_chassis->Carries(*solid)) _chassis = std::make_unique<Chassis>(body, *solid, wheels, groundLayers);

  const Motion motion = Measure(body);
  Shift(motion);
  Steer(motion);
  Roll(body, motion);
  HoldCourse(body, motion);
  TurnOnTheSpot(body);
  StayUpright(body, motion);
  Resist(body, motion);
  RunAground(body, motion);
  Rev(motion);

  const float pace = std::hypot(motion.forward, motion.sideways) * kmh;
  speed = pace < 0.5f ? 0 : pace;
}

// Skid is the angle in degrees between the nose and the way it moves: 10 forward and 10 to the
// right give -45. The absolute value keeps driving backwards from counting as a skid of 180.
CarController::Motion CarController::Measure(RigidBody& body) const {
  const Vector3 velocity = object.DirectionToLocal(body.Velocity());
  const bool isRolling = std::hypot(velocity.x, velocity.z) > walkingPace;
  return {.forward = velocity.z,
          .sideways = velocity.x,
          .skid = isRolling ? Degrees(std::atan2(-velocity.x, std::abs(velocity.z))) : 0,
          .groundedWheels = static_cast<int>(std::ranges::count_if(wheels, [](auto& w) { return w->isGrounded; }))};
}

// --- Pedals ---

void CarController::Shift(const Motion& motion) {
  // Gas wins over the brake. At 10 metres a second the brake pedal slows the car; once it is below
  // walking pace the direction flips, and the same pedal drives it backwards.
  const bool wantsBack = brakeInput > 0 && !(gasInput > 0);
  if (wantsBack && motion.forward < walkingPace) direction = -1;
  if (!wantsBack && motion.forward > -walkingPace) direction = 1;
}

/// The share of the engine's torque that reaches the road.
float CarController::Throttle(const Motion& motion) const {
  if (!isEngineRunning || Brake() > 0) return 0;
  constexpr float reverseShare = 0.3f, lostSkid = 60;
  const float top = (direction > 0 ? maxSpeed : maxSpeed * reverseShare) / kmh;
  // Thrust falls with the cube of this share: at half the top speed 0.875 of it is left, at the
  // top none. Rolling against the chosen direction counts as standing still.
  const float share = Clamp01(motion.forward * static_cast<float>(direction) / top);
  const float traction = hasTractionAid ? 1 - Clamp01(std::abs(motion.skid) / lostSkid) : 1;
  return Clamp01(direction > 0 ? gasInput : brakeInput) * Clamp01(fuelInput) * (1 - share * share * share) * traction;
}

// The pedals swap roles in reverse.
float CarController::Brake() const { return Clamp01(direction > 0 ? brakeInput : gasInput); }

// --- Steering ---

float CarController::Wheelbase() const {
  return Distance(FrontRight().object.Position(), RearRight().object.Position());
}

/// A full turn of the wheel is always the tightest curve that the tyres hold.
void CarController::Steer(const Motion& motion) {
  // Never less than one step, which also keeps the division below from dividing by zero.
  const float secondsToFull = std::max(0.36f * (1 - Clamp01(steeringAssist)), stepTime);
  // At 20 metres a second with a grip of 1 the radius is about 41 metres, which allows a wheelbase
  // of 2.5 some 3.5 degrees. At a standstill the radius is 0 and maxSteerAngle alone decides.
  const float tightestRadius = motion.forward * motion.forward / (grip * weight);
  steerLimit = std::min(maxSteerAngle, Degrees(std::atan2(Wheelbase(), tightestRadius)));
  // The old angle is clamped first, as the limit shrinks when the car gets faster.
  steerAngle = MoveToward(std::clamp(steerAngle, -steerLimit, steerLimit), ClampBothWays(steerInput) * steerLimit,
                          steerLimit * stepTime / secondsToFull);
  for (const Ref<Wheel>& wheel : wheels) wheel->steerAngle = wheel->steers ? steerAngle : 0;
}

void CarController::Roll(RigidBody& body, const Motion& motion) {
  constexpr float reserve = 1.25f, coasting = 0.12f, locked = 0.6f, handbrakeShare = 0.7f;
  const CarHandling& handling = CarHandling::Shared();
  const auto count = static_cast<float>(wheels.size());
  // A touch of the handbrake is felt already: who lets go of the gas would else roll on for ever.
  const float brake = std::max(Brake(), std::sqrt(Clamp01(handbrakeInput)) * handbrakeShare);
  const float push = Throttle(motion) * static_cast<float>(direction) * engineTorque / FrontLeft().radius;
  // With gas and handbrake together the stronger one wins.
  const float brakeForce = std::max(brake, push == 0 ? coasting : 0) * braking * body.mass;
  // Push and brake are set off against each other, so a wheel gets one or the other. A push of
  // 5000 against a brake of 2000 leaves 3000, or 750 for each of four wheels.
  const float surplus = std::abs(push) - brakeForce;

  TyreWork work{.push = std::copysign(std::max(surplus, 0.0f), push) / count,
                .brake = std::max(-surplus, 0.0f) / count};
  // Only the pedal pressed all the way locks the wheels; the handbrake is not part of Brake().
  const float hold = grip * reserve * handling.sidewaysStiffness / 2 * (Brake() == 1 && !hasAntiLockAid ? locked : 1);
  for (int i = 0; i < std::ssize(wheels); ++i) {
    // Wheels that do not steer hold 15 percent more at a slip of 0, the same at 1 and less beyond,
    // where the tail breaks out first.
    work.grip = wheels[i]->steers ? hold : hold * 1.15f / (1 + 0.15f * handling.slip);
    _chassis->Set(i, work);
  }
  const float before = body.Velocity().Length();
  _chassis->Step();

  // A drift is a way through a bend, not a brake: most of what the tyres scrub off comes back.
  const float scrubbed = before - body.Velocity().Length();
  // Of 1 metre a second lost at a skid of 7.5 degrees, 0.4 is given back; from 15 degrees on it is
  // 0.8.
  if (handling.isDrift && Brake() == 0 && scrubbed > 0)
    body.SetVelocity(body.Velocity() +
                     body.Velocity().Normalized() * (0.8f * scrubbed * Clamp01(std::abs(motion.skid) / 15)));
}

/// What the aids do, and a drift: all of them turn the nose.
void CarController::HoldCourse(RigidBody& body, const Motion& motion) const {
  if (motion.groundedWheels == 0) return;
  constexpr float widestDrift = 30, driftPace = 6;
  const Vector3 up = object.Up();
  // The turning rate that the front wheels ask for, in radians a second: 10 metres a second at 5
  // degrees over 2.5 metres give 0.35.
  const float curve = motion.forward * std::tan(Radians(steerAngle)) / Wheelbase();
  // Full steering aims at a skid of 30 degrees. At a skid of 10, the missing 20 add 100 degrees a
  // second to the curve.
  if (CarHandling::Shared().isDrift && motion.forward > driftPace)
    return SpinToward(body, up, curve + 5 * Radians(steerAngle / steerLimit * widestDrift - motion.skid), 1);
  const float caught = hasStabilityAid && motion.forward > driftPace ? 4 * Radians(motion.skid) : 0;
  // With no aid on this is 0, and the tyres alone turn the car.
  const float eagerness = (hasSteeringAid ? 0.4f * Clamp01(steeringAssist) : 0) + (hasStabilityAid ? 0.1f : 0);
  SpinToward(body, up, curve - caught, eagerness);
}

void CarController::TurnOnTheSpot(RigidBody& body) {
  if (type != VehicleType::Tank) return;
  const float input = ClampBothWays(tankTurnInput);
  // Builds up slowly while the input is held and starts from nothing after each release. It counts
  // degrees a step, hence the division by the step's length below.
  _tankTurnSpeed = input == 0 ? 0 : Lerp(_tankTurnSpeed, tankRotationSpeed, stepTime * 0.65f);
  if (input != 0) SpinToward(body, object.Up(), Radians(_tankTurnSpeed * input) / stepTime, 1);
}

// --- What keeps it on the road ---

void CarController::StayUpright(RigidBody& body, const Motion& motion) const {
  const Vector3 up = object.Up(), wanted = _chassis->GroundNormal();
  // A turn written as axis times radians, which would bring the car's up onto the wanted one.
  const Vector3 tilt = Cross(up, wanted).Normalized() * Radians(Angle(up, wanted));
  const auto level = [&](Vector3 axis, float rate, float share) {
    SpinToward(body, axis, Dot(tilt, axis) * rate, share);
  };
  // A motorbike's lean is corrected in full at every step: 0.1 radians off gives a spin of 1 back.
  // Others are only helped, and only with a wheel off the ground.
  if (type == VehicleType::Moto) level(object.Forward(), 10, 1);
  else if (motion.groundedWheels < std::ssize(wheels)) level(object.Forward(), 4, 0.2f);
  if (motion.groundedWheels == 0) level(object.Right(), 1.5f, 0.12f);
}

void CarController::Resist(RigidBody& body, const Motion& motion) const {
  constexpr float aboveTopSpeed = 1.5f, creeping = 0.3f;  // share of the excess lost in a second; metres a second
  const float excess = motion.forward - maxSpeed / kmh;
  // Slows rather than caps: 2 metres a second too fast costs 3 metres a second squared.
  if (excess > 0) body.PushLocal({0, 0, -excess * aboveTopSpeed}, PushKind::Acceleration);

  // Tyres alone would let it creep down every slope.
  const Vector3 along = ProjectOnPlane(body.Velocity(), object.Up());
  // Takes away only the motion along the car's own floor, so it can still move up and down on its
  // wheels.
  if (motion.groundedWheels == std::ssize(wheels) && Throttle(motion) == 0 && along.Length() < creeping)
    body.SetVelocity(body.Velocity() - along);
}

/// Ashore the ground brakes a boat, and its propeller is all that moves it, though not further up.
void CarController::RunAground(RigidBody& body, const Motion& motion) {
  constexpr float braking = 10, pace = 3;
  if (type != VehicleType::Boat) return;
  const Vector3 slide = ProjectOnPlane(body.Velocity(), Vector3::Up);
  // With all wheels on the ground layers the boat counts as afloat, and its course is kept for the
  // moment it runs ashore.
  if (motion.groundedWheels == std::ssize(wheels)) return void(_course = slide);
  if (motion.groundedWheels > 0 && slide.Length() > pace) return;  // it leans in a turn
  const Vector3 way = object.Forward() * static_cast<float>(direction);
  // After going ashore at 5 metres a second, driving on along that course gives 5 and is refused,
  // while reversing gives -5 and is allowed.
  const bool getsOff = Dot(way, _course) < 1;
  // Throttle gets an empty motion, so neither speed nor skid weakens it.
  const Vector3 wanted = getsOff ? way * pace * Throttle({}) : Vector3::Zero;
  body.SetVelocity(body.Velocity() - slide + MoveToward(slide, wanted, braking * stepTime));
}

void CarController::Rev(const Motion& motion) {
  constexpr float gears = 4, idle = 0.15f, afterShifting = 0.45f;
  // The whole part is the gear and the rest the place within it: at 60 percent of top speed 2.39,
  // so about 0.67 of full revolutions. The 0.01 keeps top speed from wrapping round to a fifth
  // gear.
  const float gear = Clamp01(std::abs(motion.forward) * kmh / maxSpeed) * (gears - 0.01f);
  const float byWheels = Lerp(gear < 1 ? idle : afterShifting, 1, Repeat(gear, 1));
  // With no wheel on the ground nothing holds the engine back, and it follows the gas alone.
  const float share = !isEngineRunning ? 0 : motion.groundedWheels == 0 ? Lerp(idle, 1, gasInput) : byWheels;
  engineRevolutions = Lerp(engineRevolutions, share * maxEngineRevolutions, 10 * stepTime);
}
