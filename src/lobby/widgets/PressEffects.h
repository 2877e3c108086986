#pragma once

#include <array>
#include <functional>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class Camera;
class Widget;

/// Lets its object give way under a finger, and spring back.
class PressScaleButton : public Component {
 public:
  void OnPress(bool isDown);

 private:
  void ScaleButton(float scale, float seconds, std::function<void()> then);
};

/// Shrinks a picture to half its size while it is pressed.
class AnimBut : public Component {
 public:
  Ref<SceneObject> objImage;

  void OnPress(bool isDown);

  void Wake() override;

 private:
  Vector3 scaleStart;
};

/// Fades the sprite on its object to another colour while it is pressed.
class ButtonColorSetter : public Component {
 public:
  float transitionTime = 0.2f;
  Color normalColor, pressedColor;

  void OnPress(bool isDown);

  void OnEnable() override;
};

/// Whether a point of the screen lies within a widget; its edges do not count.
class CheckClickInRect {
 public:
  Ref<Camera> camera;  // else that of the interface

  bool InRange(const Widget& rectangle, Vector2 position);
  bool InRangeHorizontal(const Widget& rectangle, Vector2 position);

 private:
  std::array<Vector3, 4> CornersOnScreen(const Widget& rectangle);
};
