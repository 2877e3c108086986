#pragma once

#include "vehicles/EntityBehavior.h"

class WeaponCar;

/// A vehicle on wheels.
class CarBehavior : public EntityBehavior {
 public:
  Ref<WeaponCar> weaponCar;

  /// Of all its materials.
  void SetRenderQueue(int queue);
};
