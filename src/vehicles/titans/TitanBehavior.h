#pragma once

#include "vehicles/EntityBehavior.h"

/// A walking mech.
// STAND-IN: it neither walks nor shoots
class TitanBehavior : public EntityBehavior {
 public:
  float cameraUpOffset = 8;          // of the view above its feet
  bool mainWeaponsShooting = false;  // their triggers are held
  bool additionalWeaponsShooting = false;
};
