#pragma once

#include "content/vehicles/CarModels.h"

class CarBehavior;
class SceneObject;

/// What makes a vehicle a tank. Places are the hull's, but the cannon's is the turret's.
struct TankTurret {
  void (*turret)(const Bodywork&);
  void (*cannon)(const Bodywork&);
  Vector3 place, cannonPlace;
  float muzzle;   // from there to the end of the barrel
  float turning;  // degrees a second; the cannon rises half as fast
  float damage, reload;
};

const std::vector<CarModel>& TankModels();

/// The turret and the wheels in the tracks, which do not turn yet.
struct TankGear {
  Ref<SceneObject> turret, cannon;
  std::vector<Ref<SceneObject>> right, left;
};
TankGear AddTankGear(SceneObject& body, const CarModel& model, const std::string& material);
/// With all that turns them, once the car controller has its wheels. `roller` is what one of those turns.
void AddTankDrive(CarBehavior& tank, SceneObject& body, const CarModel& model, const std::string& material,
                  SceneObject& roller);
