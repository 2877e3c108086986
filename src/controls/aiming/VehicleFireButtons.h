#pragma once

#include "engine/core/Component.h"

/// Held, it fires the gun of the car that the local player drives.
class butShootFromCar : public Component {
 public:
  bool sniperModeButton = false;  // this one only stops the fire

  void OnPress(bool isDown);
  /// A finger that lets go of it while it is hidden tells nobody.
  void OnDisable() override;
};

/// The same in a helicopter.
class butShootFromHelicopter : public Component {
 public:
  void OnPress(bool isDown);
  void OnDisable() override;
};
