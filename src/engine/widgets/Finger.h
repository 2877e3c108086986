#pragma once

#include "engine/core/SceneObject.h"

class Camera;

/// A finger, or the mouse, on the interface. Its record stays the same object from touch to touch.
///
/// Every component on a touched object that describes one of these operations gets the message, disabled ones included:
///
///   OnPress(bool isPressed)              finger down; and up again, wherever it is then
///   OnHover(bool isOver)                 a pressed finger is above it, or no more
///   OnClick()                            after the release, if the finger is still there and did not scroll or drag
///   OnDrag(Vector2 movement)             in pixels, each frame in which a finger that was pressed here moves
///   OnDragOver(Ref<SceneObject> pressed) a finger comes onto it that was pressed here or elsewhere
///   OnDragOut(Ref<SceneObject> pressed)  and leaves it
///   OnDrop(Ref<SceneObject> pressed)     a finger that was pressed elsewhere is lifted here
///   OnSelect(bool isSelected)            for input fields
class Finger : public Object {
 public:
  int id = 0;             // never negative
  Vector2 position;       // in pixels, from the lower left
  Vector2 movement;       // since the last frame
  Vector2 totalMovement;  // since it was pressed
  Ref<SceneObject> pressed;
  Ref<SceneObject> under;  // what it is above now
  Ref<Camera> camera;      // that saw it
  Vector3 hit;             // the last point in the world that it touched

  /// A scroll or a drag has begun: no click follows.
  void CancelClick() { _isClick = false; }

  /// The one whose message is being handled, and between messages the last one that had any.
  static Finger& Current();

 private:
  friend class TouchMessages;
  bool _isClick = false;
  bool _isDead = false;  // what it had pressed is gone: it counts again once it was lifted
};
