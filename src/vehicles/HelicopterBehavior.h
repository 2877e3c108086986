#pragma once

#include "vehicles/EntityBehavior.h"

/// A helicopter.
class HelicopterBehavior : public EntityBehavior {
 public:
  /// The rotor stands still.
  void StopAnimationPropeler() {}
};
