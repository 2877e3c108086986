#pragma once

#include "combatants/health/Mortal.h"
#include "engine/text/Enums.h"

class Humanoid;
class RigidBody;

NAMED_ENUM(CarType, Car = 0, Tank = 1, Boat = 2, Helicopter = 3, Motorcycle = 4, Titan = 5, Parachute = 6);

/// Base of everything that people ride in.
// STAND-IN: only what cameras and players read; nobody gets in or drives
class EntityBehavior : public Mortal {
 public:
  CarType Type = CarType::Car;
  Ref<Humanoid> mainHuman;  // drives
  float cameraOffset = 7;   // the view's distance behind it,
  float cameraAngle = 10;   // and how far it looks down
  Ref<RigidBody> rigidCar;
  float distanceFindCar = 3;
  bool blocked = false;
  bool inWater = false;  // too deep to drive on
  bool privateCar = false;

  const Ref<Humanoid>& getMainHuman() const { return mainHuman; }
  bool IsVehicle() const override { return true; }
  bool isFree() const { return !mainHuman; }
};
