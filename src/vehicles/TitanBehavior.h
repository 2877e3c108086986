#pragma once

#include "vehicles/EntityBehavior.h"

/// A walking mech.
class TitanBehavior : public EntityBehavior {
 public:
  bool mainWeaponsShooting = false;  // their triggers are held
  bool additionalWeaponsShooting = false;
};
