#pragma once

#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

class Camera;

/// A finger, or the mouse, on the interface. Its record is the same object from touch to touch.
///
/// Every component on a touched object that describes one of these operations gets the message, disabled ones too:
///
///   OnPress(bool isPressed)               a finger comes down; and it goes up again, wherever it is then
///   OnHover(bool isOver)                  together with it
///   OnDrag(Vector2 movement)              in pixels, in each frame in which a finger that was pressed here moves
///   OnDragOut(Ref<SceneObject> pressed)   a pressed finger leaves; `pressed` is where it came down, perhaps here
///   OnDragOver(Ref<SceneObject> pressed)  and comes in
///   OnClick()                             after the release, if it is still here and neither scrolled nor dragged; not
///                                         by quick taps that follow one which has closed what they were meant for
///   OnDrop(Ref<SceneObject> pressed)      it came down elsewhere and is lifted here
///   OnSelect(bool isSelected)             an input field gets the keyboard, or loses it
///   OnWheel(int notches)                  the wheel of a free mouse turns above it, up if positive
class Finger : public Object {
 public:
  int id = 0;             // never negative
  Vector2 position;       // in pixels from the lower left
  Vector2 movement;       // since the last frame
  Vector2 totalMovement;  // since it came down
  Ref<SceneObject> pressed;
  Ref<SceneObject> under;  // what it is above now
  Ref<Camera> camera;      // that saw what it met last
  Vector3 hit;             // the last point in the world that it met

  /// Where it points in the plane of an object, in the object's own units.
  Vector2 PlaceIn(const SceneObject& object) const;

  /// A scroll or a drag has begun: no click follows.
  void CancelClick() { _isClick = false; }

  /// The one whose message is being handled; between messages, the last one that had any.
  static Finger& Current();

 private:
  friend class TouchMessages;
  bool _isClick = false;
  bool _isLate = false;  // what it was meant for is gone
  bool _pressedSomething = false;
};
