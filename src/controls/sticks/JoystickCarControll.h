#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class UIJoystick;

/// Drives a vehicle with the stick on the same object: down is the brake, and any other way gas.
class JoystickCarControll : public Component {
 public:
  /// The one that was shown last.
  static thread_local Ref<UIJoystick> joystick;

  float steerThreshold = 0.1f;  // less to a side does not steer,
  float tankThreshold = 0.85f;  // and more turns a tank on the spot
  float inputModificator = 1;

  /// Zero when there is none.
  static Vector3 joysticPosition();

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
};
