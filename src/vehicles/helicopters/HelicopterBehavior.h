#pragma once

#include "vehicles/EntityBehavior.h"

/// What makes a vehicle a helicopter.
// STAND-IN: it does not fly
class HelicopterBehavior : public EntityBehavior {
 public:
  float GetCurrentSpeed() const { return 0; }
  /// The rotor stands still.
  void StopAnimationPropeler() {}
};
