#pragma once

#include "net/sync/SynchronizedGameObject.h"

/// A player's parachute, with the player on it.
// STAND-IN: it neither opens nor sinks
class ParachuteBehavior : public SynchronizedGameObject {
 public:
  float cameraAngle = 0;  // how far the view looks down on it

  float GetCurrentSpeed() const { return 0; }
};
