#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// The stick that steers vehicles.
// STAND-IN: it takes no touches
class JoystickCarControll : public Component {
 public:
  Vector2 position;

  /// Of the one on the screen; zero when there is none.
  static Vector3 joysticPosition();
};
