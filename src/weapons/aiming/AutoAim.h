#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Turns the view onto the target that the player aims near to, and holds it there for a moment.
// STAND-IN: no target is followed
class AutoAim : public Component {
 public:
  bool autoAim = false;         // follows its target
  bool forcedRotation = false;  // turns the camera itself: drags are left out
  bool outOfRect = false;       // the finger was lifted beside the target

  void InitPivots([[maybe_unused]] const Ref<SceneObject>& pivot, [[maybe_unused]] const Ref<SceneObject>& dinamicPivot,
                  [[maybe_unused]] const Ref<SceneObject>& autoAimPivot) {}
  void SetMouseDelta([[maybe_unused]] Vector2 delta) {}
  void ResetAimParameters() {}
  void StopTracking() {}
  void CheckAimInRect() {}
};
