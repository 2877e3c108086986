#pragma once

#include "engine/core/Component.h"

/// The gun on a car.
class WeaponCar : public Component {
 public:
  bool isShooting = false;
};
