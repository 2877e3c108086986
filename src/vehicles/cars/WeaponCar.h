#pragma once

#include "engine/core/Component.h"

/// The gun on a car.
// STAND-IN: it does not shoot
class WeaponCar : public Component {
 public:
  bool isShooting = false;
};
