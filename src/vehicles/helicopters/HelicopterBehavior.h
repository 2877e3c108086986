#pragma once

#include "vehicles/EntityBehavior.h"

/// What makes a vehicle a helicopter.
// STAND-IN: it does not fly
class HelicopterBehavior : public EntityBehavior {
 public:
  /// The rotor stands still.
  void StopAnimationPropeler() {}
};
