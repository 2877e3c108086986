#pragma once

#include <vector>

#include "engine/core/Component.h"

class EntityBehavior;
class Sprite;

/// Holds the gas for a player who has chosen so, while he does not brake.
class AutoAcceleration : public Component {
 public:
  void Update() override;
  void OnDisable() override;
};

/// Steers by how the device is tilted.
class GyroscopeSteerControl : public Component {
 public:
  float sensitivity = 5;
  float threshold = 0.15f;

  void Update() override;
};

/// Lets the keys drive, whichever way of steering is on the screen.
class KeyboardSteering : public Component {
 public:
  /// After the controls on the screen have had their say.
  void LateUpdate() override;
  /// What covers the window lets go of everything, also of what a finger held.
  void OnDisable() override;

 private:
  bool IsOnTheSpot(const EntityBehavior& vehicle);

  float _gas = 0, _brake = 0, _steering = 0, _tankTurn = 0;  // a frame ago
  float _heldFor = 0;                                        // seconds that it has not moved though he drives
};

/// Counts and shows the time until the car can jump again.
class CarJumpButton : public Component {
 public:
  /// None before the HUD has shown it.
  static thread_local Ref<CarJumpButton> instance;

  std::vector<Ref<Sprite>> cooldownSprites;
  float jumpCooldownTime = 2.4f;
  float fillAmount = 0;

  void Wake() override { instance = this; }
  void OnJump();
};
