#pragma once

#include "vehicles/EntityBehavior.h"

class WeaponCar;

/// A vehicle on wheels.
class CarBehavior : public EntityBehavior {
 public:
  Ref<WeaponCar> weaponCar;
  float steerInput = 0;  // -1, left, to 1

  /// Of all its materials.
  void SetRenderQueue(int queue);
};
