/*
 * Moves a thumb with a finger and turns its place into a position within the unit circle. A press
 * puts the thumb under the finger at once; a drag only notes the place, and Update draws the thumb
 * there frame by frame. A release starts Return, which lets it glide back to the centre.
 */
#include "controls/sticks/UIJoystick.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/touch/Finger.h"
#include "foundation/Smoothing.h"

DESCRIBE(UIJoystick, Component) {
  FIELD(target).Required();
  FIELD(radius);
  FIELD(canMove);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

DESCRIBE(JoystickHideControll, Component) {
  FIELD(joystickObject);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

void UIJoystick::OnDisable() {
  if (target) target->SetLocalPosition(Vector3::Zero);
  position = {};
  isPress = false;
  _finger.reset();
}

void UIJoystick::OnPress(bool isDown) {
  // Has to come before isPress is set, since NipleToTouch does nothing while the stick is held.
  if (isDown) NipleToTouch();
  isPress = isDown;
  // Without this Update would go on pulling the thumb to the last dragged place, against Return.
  _finger.reset();
  _return.Stop();
  if (!isDown) _return = StartRoutine(Return());
}

void UIJoystick::NipleToTouch() {
  if (canMove && !isPress) PutThumb(Finger::Current().PlaceIn(object));
}

void UIJoystick::OnDrag(Vector2) { _finger = Finger::Current().PlaceIn(object); }

void UIJoystick::Update() {
  const Vector3 thumb = target->LocalPosition();
  if (canMove && _finger) PutThumb(Lerp(Vector2{thumb.x, thumb.y}, *_finger, ShareInFrame(4)));
}

void UIJoystick::PutThumb(Vector2 place) {
  // With a radius of 87 a finger at (174, 0) puts the thumb at (87, 0), and position becomes (1,
  // 0).
  if (place.Length() > radius) place = place.Normalized() * radius;
  target->SetLocalPosition({place.x, place.y, 0});
  position = place / radius;
  distance = position.Length();
}

Routine UIJoystick::Return() {
  // Zero at once, while the thumb is still on its way back; distance keeps its last value.
  position = {};
  for (; target->LocalPosition().Length() > 0.01f; co_await NextFrame())
    target->SetLocalPosition(Lerp(target->LocalPosition(), Vector3::Zero, ShareInFrame(6)));
}

void JoystickHideControll::OnPress(bool isDown) {
  if (!joystickObject) return;
  const Vector2 place = Finger::Current().PlaceIn(object);
  // Moved before it is shown, so that it does not appear at its former place.
  if (isDown) joystickObject->SetPosition(object.PointToWorld({place.x, place.y, 0}));
  joystickObject->SetActive(isDown);
}

void JoystickHideControll::OnDrag(Vector2 delta) {
  if (joystickObject) joystickObject->Find<UIJoystick>()->OnDrag(delta);
}
