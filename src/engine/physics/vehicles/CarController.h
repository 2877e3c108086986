#pragma once

#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"
#include "engine/text/Enums.h"

class Chassis;
class RigidBody;
class Wheel;

NAMED_ENUM(VehicleType, Car = 0, Moto = 1, Tank = 2, Boat = 3, Titan = 4, Non = 5);

/// How all vehicles of this client hold the road.
struct CarHandling {
  bool isDrift = false;         // the tail swings out as far as the wheel is turned
  float sidewaysStiffness = 2;  // of all tyres
  float slip = 0.25f;           // loosens the rear ones

  static CarHandling& Shared();
};

/// Drives the RigidBody on its object on the Wheels below it: cars, motorbikes, tanks and boats. It is made for thumbs,
/// not for engineers: all wheels pull, no turn rolls it over, and it lands on its wheels.
/// It steps after all other components, so inputs count in the step in which they were written.
class CarController : public Component {
 public:
  CarController();
  ~CarController() override;

  // --- What it is ---
  VehicleType type = VehicleType::Car;
  std::vector<Ref<Wheel>> wheels;     // from the front to the rear, left before right
  std::vector<Ref<Component>> parts;  // switched on and off with it
  LayerMask groundLayers = Layers::All;
  float maxSpeed = 140;       // km/h
  float engineTorque = 4000;  // newton metres, at all wheels together
  float maxEngineRevolutions = 7000;
  float braking = 14;  // metres a second, lost in a second
  float grip = 1.8f;   // the tightest turn, in multiples of the weight
  float maxSteerAngle = 34;
  float steeringAssist = 0.5f;  // 0 to 1: how eagerly the nose follows the wheel
  float tankRotationSpeed = 2;  // degrees a step

  // --- Aids ---
  bool hasStabilityAid = true;  // catches a skid
  bool hasTractionAid = true;   // takes gas away in one
  bool hasAntiLockAid = true;   // braking wheels still steer
  bool hasSteeringAid = true;

  // --- Inputs; they are cut to 0..1, those that steer to -1..1 ---
  float gasInput = 0;
  float brakeInput = 0;  // held at a stand, it drives backwards
  float steerInput = 0;
  float handbrakeInput = 0;
  float fuelInput = 1;
  float tankTurnInput = 0;
  bool isEngineRunning = false;

  // --- As of its last step; while it is off they stay as anybody writes them ---
  float speed = 0;    // km/h; never negative, and exactly 0 at rest
  int direction = 1;  // -1 in reverse gear
  float engineRevolutions = 0;
  float steerAngle = 0;
  float steerLimit = 0;  // less at speed

  Wheel& FrontLeft() const { return *wheels.front(); }
  Wheel& FrontRight() const { return *wheels[wheels.size() > 2 ? 1 : 0]; }  // a motorcycle has one in front
  Wheel& RearRight() const { return *wheels.back(); }

  /// Off, it is parked: the body is kinematic, and nothing of it costs time. Works before it wakes too.
  void SetPartsOn(bool areOn);

  /// Its engine turns the wheels, also while something holds it.
  bool IsPulling() const { return Throttle({}) > 0; }

  void OnEnable() override { _course = {}; }
  void PhysicsStep() override;

 private:
  /// How the body moves, as it sees it itself.
  struct Motion {
    float forward, sideways;  // metres a second
    float skid;               // degrees by which the nose points to the right of the way
    int groundedWheels;
  };

  Motion Measure(RigidBody& body) const;
  void Shift(const Motion& motion);
  float Throttle(const Motion& motion) const;
  float Brake() const;
  float Wheelbase() const;
  void Steer(const Motion& motion);
  void Roll(RigidBody& body, const Motion& motion);
  void HoldCourse(RigidBody& body, const Motion& motion) const;
  void TurnOnTheSpot(RigidBody& body);
  void StayUpright(RigidBody& body, const Motion& motion) const;
  void Resist(RigidBody& body, const Motion& motion) const;
  void RunAground(RigidBody& body, const Motion& motion);
  void Rev(const Motion& motion);

  std::unique_ptr<Chassis> _chassis;
  float _tankTurnSpeed = 0;
  Vector3 _course;  // of a boat, as it was last afloat
};
