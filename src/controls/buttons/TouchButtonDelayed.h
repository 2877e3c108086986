#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"

class BoxCollider;
class Button;

/// Base of the buttons that are played with in a match. A press counts when the finger rests on the button for a
/// moment, so that a drag of the camera which begins there fires no shot; a quick tap presses it for one frame. A key
/// presses it at once.
class TouchButtonDelayed : public Component {
 public:
  Ref<BoxCollider> buttonCollider;  // its width is the side of the touch square
  bool _leavePressed = true;        // keeps the pressed look when the finger leaves

  /// The touch square in pixels.
  Rect zoneRect() const;

  /// Derived classes that override these call them.
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

  void OnPress(bool isPressed);

 protected:
  /// May come more than once while several fingers are on the button.
  virtual void SetPressed(bool isPressed);
  virtual void SetClicked() {}
  virtual bool CanPress() const { return true; }

 private:
  void BeginPress(Vector2 place);
  void EndPress(Vector2 place);
  void PressNow();
  void PressByRestingFingers();
  void PressByStayingFingers();
  void DeadMyPlayer() { _isPressProcessing = false; }

  Ref<Button> _attachedUIButton;
  Vector2 _pressPosition;
  float _delayTimer = 0;
  float _stayTimer = 0;
  bool _isPressProcessing = false;  // waits whether the finger rests
  bool _isStayProcessing = false;   // it moved: waits whether it stays on the button
  bool _pressing = false;           // a release here is a click
  int _tapFrame = -1;               // a quick tap pressed the button in that frame
  int _pressedFrame = -1;
};
