#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"

class BoxCollider;
struct Touch;

/// The part of the match's screen on which a dragging finger turns the camera. A finger that rests for a moment while
/// the player walks the other way lets the view glide on; what it glided too far is taken back with the next movement.
/// Pressing hard aims, where the device feels it.
class CameraZone : public Component {
 public:
  bool pointerDown = false;
  Vector2 mouseDelta;  // of this frame, in pixels
  bool allowDifferendDirectionsCompensate = true;
  bool compensate = false;  // always, not only while walking the other way

  static bool touchPressureSupported();

  void Start() override;
  void OnDisable() override;
  void Update() override;
  void OnPress(bool isDown);

  /// A button hands its press on, so that the finger on it turns the camera too.
  void PressFromButton(bool isDown);
  void OnPressFromButton(bool isDown, bool allow3dTouch, const Rect& buttonRect = {});
  void ReturnFingerId() { fingerId = -1; }

 private:
  bool IsLeft() const;
  void Release();
  void ReadMouse();
  void Read(const Touch& touch);
  bool IsCompensated(Vector2 movement) const;
  void AimByPressure();
  void HoldView() const;

  Ref<BoxCollider> touchDetectionCollider;
  int fingerId = -1;
  bool pressedFromButton = false;
  bool skipDelta = false;  // the first movement is still to come
  int firstTouchFrame = 0;
  Vector2 compensationDelta;  // sent without a movement of the finger
  int stationaryCount = 0;
  float _frameTime = 0;  // a finger knows no slow motion

  bool aim3dTouch = false;  // it presses hard
  bool allow3dTouch = true;
  Rect currentButtonRect;  // on which pressing hard does not aim yet
  Vector2 currentPointerPosition;
};
