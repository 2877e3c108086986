#pragma once

#include "engine/maths/Vector.h"
#include "hud/windows/BaseWindow.h"

/// The controls of a vehicle.
// STAND-IN: it has no controls
class CarWindow : public BaseWindow {
 public:
  static thread_local Ref<CarWindow> instance;

  /// How much of a tank the player has just shot away.
  void ShowHit([[maybe_unused]] int damagePercent, [[maybe_unused]] Vector3 worldPosition) {}

  void ActivateButRecharge(bool) {}
  void Wake() override { instance = this; }
};
