#pragma once

#include "engine/maths/Vector.h"

class BoxCollider;
class SceneObject;

/// The strip of the screen that belongs to a touch control: as wide as its collider, from top to bottom.
class TouchArea {
 public:
  static bool Contains(const SceneObject& control, const BoxCollider& area, Vector2 pixel);
  /// The one whose press is being handled, and not another that came down in the same frame; -1 if it is elsewhere.
  static int PressingFinger(const SceneObject& control, const BoxCollider& area);
  /// Whether that finger is still on the screen.
  static bool IsDown(int finger);
};
