#pragma once

#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/ActionList.h"

/// A value from 0 to 1. Without a handle it is a bar that only shows it.
class Slider : public Component {
 public:
  float value = 1;          // authored; code calls SetValue
  Ref<BasicSprite> bar;     // drawn as far as the value goes
  Ref<SceneObject> handle;  // moves along the track
  Ref<Widget> track;        // else the widget on the same object
  bool isVertical = false;  // 0 is left, or below
  /// Runs on every change, by finger and by code alike, once the slider has started.
  ActionList onChange;
  Event<> onDragFinished;  // the finger lets go of it

  float Value() const { return value; }
  /// Kept within 0 and 1; what is no number counts as 0.
  void SetValue(float value);

  void Wake() override;
  void Start() override;
  void LateUpdate() override;
  void OnPress(bool isPressed);
  void OnDrag(Vector2 movement);

 protected:
  /// Brings the widgets in line with the value.
  virtual void Show();
  /// Its middle, by the share of the track that lies to the left of it, or below.
  void PutHandle(float share);
  /// The value where the finger points, as a share of the track.
  virtual float ValueAt(float share) const { return share; }
  void FollowFinger();

 private:
  bool _hasStarted = false;
  bool _isTelling = false;
};
