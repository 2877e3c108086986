#pragma once

#include "engine/widgets/ActionList.h"
#include "engine/widgets/Sprite.h"

/// A value from 0 to 1. Without a handle it is a bar that only shows it.
class Slider : public Component {
 public:
  Ref<BasicSprite> bar;  // filled as far as the value goes
  Ref<SceneObject> handle;
  Ref<Widget> track;  // the way of the handle and of the finger; else the widget on the same object
  bool isVertical = false;
  bool isInverted = false;
  int steps = 0;  // 0 for any value
  /// Runs on a change by finger and by code alike, once the slider has started.
  ActionList onChange;

  float Value() const { return value; }
  void SetValue(float value);

  float value = 1;  // authored; code calls SetValue

  void Start() override;
  void LateUpdate() override;
  void OnPress(bool isPressed);
  void OnDrag(Vector2 movement);

 protected:
  /// What it looks like at its value.
  virtual void Show();
  virtual void FollowFinger();

 private:
  bool _hasStarted = false;
  bool _isTelling = false;
};
