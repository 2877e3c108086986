#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// The controls of a vehicle.
class CarWindow : public Component {
 public:
  static thread_local Ref<CarWindow> instance;

  /// How much of a tank the player has just shot away.
  void ShowHit(int /*damagePercent*/, Vector3 /*worldPosition*/) {}

  void Wake() override { instance = this; }
};
