#pragma once

#include "engine/core/Component.h"

/// What makes a vehicle a helicopter.
class HelicopterBehavior : public Component {
 public:
  float GetCurrentSpeed() const { return 0; }
  /// The rotor stands still.
  void StopAnimationPropeler() {}
};
