/*
 * Keeps a value between 0 and 1 and turns it into the fill of a bar and the place of a handle.
 * Fingers and code both end in SetValue, which clamps, redraws and then runs onChange. LateUpdate
 * redraws each frame. Dragging needs a handle and a track; derived classes replace Show and
 * ValueAt to alter the mapping.
 */
#include "engine/widgets/controls/Slider.h"

#include "engine/widgets/touch/Finger.h"

DESCRIBE(Slider, Component) {
  FIELD(value);
  FIELD(bar);
  FIELD(handle);
  FIELD(track);
  FIELD(isVertical);
  FIELD(onChange);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

void Slider::Wake() {
  if (!track) track = object.Find<Widget>();
  value = Clamp01(value);
}

void Slider::Start() { _hasStarted = true; }

/// The track may have changed its size.
void Slider::LateUpdate() { Show(); }

void Slider::SetValue(float newValue) {
  newValue = Clamp01(newValue);
  if (newValue == value) return;
  value = newValue;
  Show();
  // Values set before Start are shown but not told.
  if (!_hasStarted || _isTelling) return;  // a handler that corrects the value is not told again
  _isTelling = true;
  onChange.Run();
  _isTelling = false;
}

void Slider::Show() {
  if (bar) {
    if (bar->filling == Filling::Partly) bar->fillAmount = value;
    else bar->drawRegion = isVertical ? Vector4{0, 0, 1, value} : Vector4{0, 0, value, 1};
  }
  if (handle && track) PutHandle(value);
}

void Slider::PutHandle(float share) {
  const Rect way = track->LocalRect();
  const Vector2 place = isVertical ? Vector2{way.Center().x, way.y + way.height * share}
                                   : Vector2{way.x + way.width * share, way.Center().y};
  const Vector3 position = track->object.PointToWorld({place.x, place.y, 0});
  if (position != handle->Position()) handle->SetPosition(position);
}

void Slider::OnPress(bool isPressed) {
  if (isPressed) FollowFinger();
  else if (IsEnabled() && handle) onDragFinished();
}
void Slider::OnDrag(Vector2) { FollowFinger(); }

void Slider::FollowFinger() {
  if (!IsEnabled() || !handle || !track) return;
  const Vector2 finger = Finger::Current().PlaceIn(track->object);
  const Rect way = track->LocalRect();
  const float length = isVertical ? way.height : way.width;
  // A track from -100 with a width of 200 and the finger at 50 give (50 + 100) / 200 = 0.75. A
  // track without length is skipped, as it would divide by zero.
  if (length > 0) SetValue(ValueAt((isVertical ? finger.y - way.y : finger.x - way.x) / length));
}
