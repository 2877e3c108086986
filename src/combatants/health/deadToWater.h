#pragma once

#include "engine/core/Component.h"

class EntityBehavior;

/// Watches how deep the local player is: a vehicle that sinks with him is flooded, and who falls off the map dies.
class deadToWater : public Component {
 public:
  float posYForDeadToWater = -3.5f;  // vehicles flood below this
  float posY = -20;                  // and who is on foot or in a mech dies below this

  void Start() override;
  void Update() override;
  /// Floods the vehicle that the local player is in.
  void dead();

 private:
  static void Surface(EntityBehavior& vehicle);
};
