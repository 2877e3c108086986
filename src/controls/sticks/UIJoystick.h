#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// A plain stick, for vehicles: its thumb follows a finger softly, within a ring around its object.
class UIJoystick : public Component {
 public:
  Ref<SceneObject> target;  // the thumb, a child
  float radius = 87;
  bool canMove = true;

  Vector2 position;    // in radii
  float distance = 0;  // its length, as of the last time that it was held
  bool isPress = false;

  void Update() override;
  void OnDisable() override;
  void OnPress(bool isDown);
  void OnDrag(Vector2 delta);
  void NipleToTouch();

 private:
  void PutThumb(Vector2 place);
  Routine Return();

  std::optional<Vector2> _finger;  // where it was dragged to; the thumb goes on there while it rests
  RoutineHandle _return;
};

/// An area in which a stick appears wherever a finger comes down.
class JoystickHideControll : public Component {
 public:
  Ref<SceneObject> joystickObject;

  void OnPress(bool isDown);
  void OnDrag(Vector2 delta);
};
