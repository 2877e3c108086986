#pragma once

#include "engine/core/Component.h"

/// Steers a character that has jumped from the plane.
// STAND-IN: it steers nothing
class FreeFallController : public Component {
 public:
  float cameraAngle = 30;  // how far the view looks down on him

  float GetCurrentSpeed() const { return 0; }
};
