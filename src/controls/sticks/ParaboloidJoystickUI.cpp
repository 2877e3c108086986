/*
 * Moves a thumb after the pressing finger and publishes its place as position and distance,
 * measured in radii. Update follows the finger first and then counts how long the thumb has been
 * far out, which starts the sprint. A release sends the thumb back to the middle, except during a
 * sprint, when it stays out until StopSprint. The sprint timer and the parabola apply only where
 * CanSprint holds.
 */
#include "controls/sticks/ParaboloidJoystickUI.h"

#include "controls/sticks/TouchArea.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Line.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/touch/Finger.h"
#include "hud/Showing.h"
#include "match/GameController.h"

DESCRIBE(ParaboloidJoystickUI, Component) {
  FIELD(target).Required();
  FIELD(_touchDetectionCollider).Required();
  FIELD(sprThumb);
  FIELD(sprRing);
  FIELD(_sprintIconUI);
  FIELD(_preSprintIconUI);
  FIELD(_fillingSprintBarUI);
  FIELD(radius);
  FIELD(_canSprint);
  FIELD(_timeForActivateSprint);
  FIELD(_distanceFromCenterToActivateSprint);
  FIELD(distanceFromNipleToPreSprintIcon);
  FIELD(centerOffsetForParabola);
  FIELD(A);
  FIELD(B);
  FIELD(C);
  FIELD(_drawParabola);
  FIELD(_parabolaUILineRenderer);
  OPERATION(OnPress);
}

void ParaboloidJoystickUI::Wake() {
  SetShown(_sprintIconUI, false);
  SetShown(_preSprintIconUI, false);
}

void ParaboloidJoystickUI::OnDisable() {
  _fingerId = -1;
  _isPressed = false;
}

bool ParaboloidJoystickUI::CanSprint() const {
  // Without a GameController the field alone decides.
  if (GameController::instance && !GameController::IsPlaying(GameTypes::Royale)) return false;
  return _canSprint;
}

// --- The finger ---

void ParaboloidJoystickUI::OnPress(bool pressed) {
  if (pressed) {
    if (_fingerId != -1) return;
    _fingerId = TouchArea::PressingFinger(object, *_touchDetectionCollider);
    // This has to come before _isPressed is set, because it does nothing on a pressed stick. A
    // finger that takes over a stick still held thus does not make the thumb jump.
    NipleToTouch();
    _skipDelta = true;
    _isPressed = true;
    _return.Stop();
    return;
  }
  // A release does not say whose it is. If the known finger is still down, another one was lifted:
  // the stick stays pressed but follows nobody until a new press.
  const bool isAnotherFinger = TouchArea::IsDown(_fingerId);
  _fingerId = -1;
  if (isAnotherFinger) return;
  _isPressed = false;
  // In a sprint the thumb stays out and with it the zone flag, so CountSprintTime keeps the sprint
  // going without a finger.
  if (!_inSprint) StartReturn();
}

void ParaboloidJoystickUI::Update() {
  if (_isPressed) FollowFinger();
  if (!CanSprint()) return;
  if (_drawParabola && _parabolaUILineRenderer) DrawParabola();
  CountSprintTime();
}

void ParaboloidJoystickUI::FollowFinger() {
  if (!TouchArea::IsDown(_fingerId)) {  // the thumb stays where it is
    _fingerId = -1;
    return;
  }
  const Touch& touch = *Input::TouchOf(_fingerId);
  // The first frame with movement only clears the flag; dragging begins with the next one.
  if (!_skipDelta) OnDragNiple(touch.position);
  else if (touch.movement.SquaredLength() > 0) _skipDelta = false;
}

void ParaboloidJoystickUI::OnDragNiple(Vector2 screenPosition) {
  const Ref<Camera> camera = WidgetRoot::CurrentCamera();
  if (!canMove || !camera) return;
  const Vector3 finger = camera->ScreenRay(screenPosition).origin;
  // The thumb closes a share of the gap, 8 percent in a frame of 0.02 s, so it trails the finger.
  // This ignores the bounds, which is why HoldThumb has to follow.
  target->SetPosition(Lerp(target->Position(), {finger.x, finger.y, 0}, 4 * Clock::FrameTime()));
  if (_preSprintIconUI && _preSprintIconUI->IsActive()) PlacePreSprintIcon(screenPosition);
  HoldThumb();
}

void ParaboloidJoystickUI::NipleToTouch() {
  const Ref<Camera> camera = WidgetRoot::CurrentCamera();
  if (!canMove || _isPressed || !camera) return;
  const Vector3 finger = camera->ScreenRay(Finger::Current().position).origin;
  target->SetPosition({finger.x, finger.y, 0});
  HoldThumb();
}

/// Above the thumb, and above the finger that may be further out.
void ParaboloidJoystickUI::PlacePreSprintIcon(Vector2 finger) {
  const Vector3 centre = WidgetRoot::MainCamera()->WorldToScreen(object.Position());
  // How far the finger is beyond the thumb: 100 from the middle with the thumb at 70 gives 30. A
  // finger behind the thumb gives less than zero, which the clamp below turns into no shift.
  const float ahead = Distance({centre.x, centre.y}, finger) - target->LocalPosition().Length();
  const Touch* touch = Input::TouchOf(_fingerId);
  const float height = std::clamp(ahead, 0.0f, radius) + distanceFromNipleToPreSprintIcon + (touch ? touch->radius : 0);
  _preSprintIconUI->SetLocalPosition({0, height, 0});
}

/// Keeps the thumb within its bounds and says where it is.
void ParaboloidJoystickUI::HoldThumb() {
  Vector3 thumb = target->LocalPosition();
  // Inside the circle nothing is held back. Outside it, the circle is the limit without sprint or
  // low down; higher up the parabola is, so distance can exceed 1 there.
  if (const float length = thumb.Length(); length > radius) {
    if (!CanSprint() || thumb.y <= centerOffsetForParabola) thumb *= radius / length;
    else if (thumb.y > C - A * thumb.x * thumb.x / B) {
      // Back along its direction: t with y t = C - A (x t)² / B.
      const float a = A * thumb.x * thumb.x / B;
      // The root is written with the square root in the divisor, so it also works for x = 0, where
      // a is 0. With C = 100 and a thumb at (0, 200) it gives 200 / (200 + 200) = 0.5, and the
      // thumb lands at 100.
      thumb *= 2 * C / (thumb.y + std::sqrt(thumb.y * thumb.y + 4 * a * C));
    }
    target->SetLocalPosition(thumb);
  }
  // With a radius of 100, a thumb at (30, 40) gives (0.3, 0.4) and a distance of 0.5.
  position = Vector2{thumb.x, thumb.y} / radius;
  distance = position.Length();
  if (CanSprint()) _nipleInSprintZone = distance > _distanceFromCenterToActivateSprint;
}

/// Whoever walks stops at once, also while the stick is hidden.
void ParaboloidJoystickUI::StartReturn() {
  position = {};
  _nipleInSprintZone = false;
  if (_fillingSprintBarUI) _fillingSprintBarUI->SetFillAmount(0);
  SetShown(_preSprintIconUI, false);
  // Two routines would otherwise pull at the same thumb.
  _return.Stop();
  _return = StartRoutine(Return());
}

Routine ParaboloidJoystickUI::Return() {
  // Each step takes off a share of what is left: in frames of 0.02 s, 50 becomes 44 and then
  // 38.72. As such steps get ever smaller, the loop ends at a small remainder instead of zero.
  while (target->LocalPosition().Length() > 0.01f) {
    target->SetLocalPosition(Lerp(target->LocalPosition(), Vector3{}, 6 * Clock::FrameTime()));
    co_await NextFrame();
  }
}

// --- Sprint ---

void ParaboloidJoystickUI::CountSprintTime() {
  // One frame outside the zone resets the time, so the wait has to be unbroken.
  _timeInSprintZone = _nipleInSprintZone ? _timeInSprintZone + Clock::FrameTime() : 0;
  if (!_nipleInSprintZone) SetInSprint(false);
  else if (_timeInSprintZone >= _timeForActivateSprint) SetInSprint(true);

  const bool isWaiting = _nipleInSprintZone && !_inSprint;
  SetShown(_preSprintIconUI, isWaiting);
  if (_fillingSprintBarUI)
    _fillingSprintBarUI->SetFillAmount(isWaiting ? _timeInSprintZone / _timeForActivateSprint : 0);
}

// Draws the curve that HoldThumb uses as its limit, rebuilt on each call so that changed values
// show at once.
void ParaboloidJoystickUI::DrawParabola() {
  std::vector<Vector3>& points = _parabolaUILineRenderer->points;
  points.clear();
  for (float x = -112; x <= 112; ++x) points.push_back({x, C - A * x * x / B, 0});
}

void ParaboloidJoystickUI::SetInSprint(bool isSprinting) {
  // CountSprintTime calls this every frame; listeners hear only of a change.
  if (_inSprint == isSprinting) return;
  _inSprint = isSprinting;
  SetShown(_sprintIconUI, isSprinting);
  if (isSprinting) SetShown(_preSprintIconUI, false);
  onChangeSprintStatus(isSprinting);
}

// The zone flag has to go too, or CountSprintTime would go on counting towards another sprint. A
// finger that keeps dragging far out sets it again and waits the full time anew.
void ParaboloidJoystickUI::LeaveSprintZone() {
  SetInSprint(false);
  _nipleInSprintZone = false;
  _timeInSprintZone = 0;
}

void ParaboloidJoystickUI::StopSprint() {
  if (!CanSprint()) return;
  LeaveSprintZone();
  // A thumb that the sprint had kept out without a finger returns now; a held one stays.
  if (!_isPressed) StartReturn();
}

// Puts the thumb back at once, without the glide of StartReturn. The position is cleared here
// because HoldThumb, which works it out, does not run.
void ParaboloidJoystickUI::ResetParameters() {
  target->SetLocalPosition({});
  position = {};
  _fingerId = -1;
  _isPressed = false;
  if (CanSprint()) LeaveSprintZone();
}

void ParaboloidJoystickUI::ResetParametersIfNotInSprint() {
  // A sprint that goes on without a finger survives this call.
  if (!_inSprint) ResetParameters();
}
