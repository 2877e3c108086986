/*
 * Tells taps, resting fingers and drags apart with two timers that Update runs down. BeginPress
 * starts the first one; when it is up, a finger that has hardly moved presses the button, and one
 * that has moved within the touch square starts the second, after which being inside is enough.
 * EndPress turns an early release into a short press and reports a click if the touch began here.
 * Derived classes hear of it through SetPressed and SetClicked.
 */
#include "controls/buttons/TouchButtonDelayed.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/KeyFingers.h"

DESCRIBE(TouchButtonDelayed, Component) {
  FIELD(buttonCollider).Required();
  FIELD(_leavePressed);
  OPERATION(OnPress);
}

namespace {
constexpr float pressDelay = 0.045f;
constexpr float stayTime = 0.1f;
constexpr float restingShare = 0.01f;  // of the screen's height that a resting finger may move
}  // namespace

void TouchButtonDelayed::Wake() {
  _attachedUIButton = object.Find<Button>();
  if (!_attachedUIButton) return;
  // The look has to follow SetPressed, which comes after the delay, so the Button must not show
  // presses by itself.
  _attachedUIButton->showsPresses = false;
  _attachedUIButton->staysPressed = _leavePressed;
}

void TouchButtonDelayed::OnEnable() { PlayerBehavior::OnDeadMyPlayer.Add(this, &TouchButtonDelayed::DeadMyPlayer); }

void TouchButtonDelayed::OnDisable() {
  PlayerBehavior::OnDeadMyPlayer.Remove(this, &TouchButtonDelayed::DeadMyPlayer);
  _isPressProcessing = _isStayProcessing = _pressing = false;  // no release comes while it is off
}

Rect TouchButtonDelayed::zoneRect() const {
  const Ref<Camera> camera = WidgetRoot::MainCamera();
  if (!camera || !buttonCollider) return {};
  const Vector3 center = Widget::BoundsBelow(buttonCollider->object).center;
  const Vector3 toEdge = Vector3::Right * (buttonCollider->Size().x / 2 * object.WorldScale().x);
  const Vector3 middle = camera->WorldToScreen(center);
  // The width is measured on the screen and the height copies it: a middle at x 900 and an edge at
  // 960 give a half of 60 and a square 120 pixels wide that starts at 840.
  const float half = camera->WorldToScreen(center + toEdge).x - middle.x;
  return {middle.x - half, middle.y - half, 2 * half, 2 * half};
}

void TouchButtonDelayed::OnPress(bool isPressed) {
  if (isPressed) BeginPress(Finger::Current().position);
  else EndPress(Finger::Current().position);
}

void TouchButtonDelayed::BeginPress(Vector2 place) {
  if (!CanPress() || !zoneRect().Contains(place)) return;
  if (KeyFingers::IsOfKey(Finger::Current().id)) {
    PressNow();
    // A key clicks as it goes down. _pressing is not set on this path, so its release brings no
    // click of its own.
    return SetClicked();
  }
  _pressing = true;
  _isPressProcessing = true;
  _isStayProcessing = false;  // that was about the finger before
  _delayTimer = pressDelay;
  _pressPosition = place;
}

void TouchButtonDelayed::PressNow() {
  SetPressed(true);
  _pressedFrame = Clock::FrameNumber();
}

void TouchButtonDelayed::EndPress(Vector2 place) {
  const int frame = Clock::FrameNumber();
  const bool isHere = zoneRect().Contains(place);
  // A press of this frame or the one before is held on as well: pressed in frame 200 and released
  // in 201, the button lets go in 202. Released in 202, it lets go at once.
  if (isHere && (_isPressProcessing || _isStayProcessing || _pressedFrame >= frame - 1)) {
    SetPressed(true);  // the next frame lets go
    _tapFrame = frame;
  } else SetPressed(false);
  if (isHere && _pressing) SetClicked();
  _pressing = false;
  _isPressProcessing = false;
}

void TouchButtonDelayed::Update() {
  if (_tapFrame >= 0 && _tapFrame < Clock::FrameNumber()) {
    _tapFrame = -1;
    SetPressed(false);
  }
  if (_isPressProcessing) {
    // The time is tested before it is taken off: at 0.02 s a frame, three updates bring 0.045 down
    // to -0.015 and the fourth one acts.
    if (_delayTimer <= 0) PressByRestingFingers();
    _delayTimer -= Clock::FrameTime();
  }
  if (_isStayProcessing) {
    if (_stayTimer <= 0) PressByStayingFingers();
    _stayTimer -= Clock::FrameTime();
  }
}

void TouchButtonDelayed::PressByRestingFingers() {
  _isPressProcessing = false;
  if (!CanPress()) return;
  // All touches are looked at, not only the one that began the press. At a screen height of 1080
  // pixels, a touch less than 10.8 pixels from the starting place counts as resting.
  for (const Touch& touch : std::vector(Input::Touches()))
    if (Distance(touch.position, _pressPosition) < restingShare * Screen::Height()) {
      PressNow();
    } else if (zoneRect().Contains(touch.position)) {
      _isStayProcessing = true;
      _stayTimer = stayTime;
    }
}

void TouchButtonDelayed::PressByStayingFingers() {
  _isStayProcessing = false;
  if (!CanPress()) return;
  for (const Touch& touch : std::vector(Input::Touches()))
    if (zoneRect().Contains(touch.position)) PressNow();
}

void TouchButtonDelayed::SetPressed(bool isPressed) {
  if (_attachedUIButton) _attachedUIButton->Show(isPressed ? Button::State::Pressed : Button::State::Normal);
}
