#pragma once

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"

class Camera;
class Finger;

/// Brings touches to the objects under them; `Finger` lists the messages.
class TouchMessages {
 public:
  static void Step();
  /// While a message is handled.
  static Ref<Camera> SeeingCamera();

 private:
  static void Follow(Finger& finger, const Touch& touch);
  static void Press(Finger& finger);
  static void Drag(Finger& finger, const Ref<SceneObject>& underBefore);
  static void Release(Finger& finger, bool isCancelled);
  static void TurnWheel();
  static void SelectFieldOn(const Ref<SceneObject>& object);
};
