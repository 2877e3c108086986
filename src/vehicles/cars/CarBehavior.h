#pragma once

#include "vehicles/EntityBehavior.h"

class WeaponCar;

/// A vehicle on wheels.
// STAND-IN: it does not drive
class CarBehavior : public EntityBehavior {
 public:
  Ref<SceneObject> cameraP;  // what the view follows, if not the car itself
  bool carWithWeapon_ = false;
  bool isFlaing = false;  // in the air

  float GetCurrentSpeed() const { return 0; }
  /// Below 0 it goes backwards.
  float GetCurrentDirection() const { return 0; }
  Ref<WeaponCar> weaponCar;
  float steerInput = 0;  // -1, left, to 1

  /// Of all its materials.
  void SetRenderQueue(int queue);
};
