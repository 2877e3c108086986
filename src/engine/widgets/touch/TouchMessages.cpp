/*
 * Turns the raw touches of each step into messages to scene objects. Every touch updates the
 * lasting record of its finger, looks up what lies under it, and then goes either to a press or to
 * dragging and, at its end, release. The object met at the press stays the partner of the whole
 * gesture, even when the finger moves elsewhere. The state is thread-local and also remembers the
 * last click, so that hasty further taps on something that has just closed cause no click.
 */
#include "engine/widgets/touch/TouchMessages.h"

#include "engine/core/Clock.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "engine/widgets/touch/TouchTargets.h"

namespace {

struct Click {
  Ref<SceneObject> around;  // what it hit: that itself may be a row that the next one takes the place of
  Vector2 place;
  // At -1 for both times the limit is min(-0.6, 1), so no tap counts as late before the first
  // click on a clock that starts at zero.
  double time = -1;
  double lastTap = -1;  // that was meant for it, too
};

struct TouchMessagesState {
  std::map<int, std::unique_ptr<Finger>> fingers;
  Click lastClick;
  // Stays valid between steps, since fingers are held by pointer and none is erased.
  Finger* current = nullptr;
  Ref<Camera> seeing;

  Finger& Of(int id) {
    std::unique_ptr<Finger>& finger = fingers[id];
    if (!finger) finger = std::make_unique<Finger>(), finger->id = id;
    return *finger;
  }
};
thread_local TouchMessagesState touchMessages;

/// Whoever goes on tapping on what his first tap closes does not mean what appears there. But nobody waits for ever.
bool IsMeantForWhatIsGone(const Finger& finger) {
  constexpr double quick = 0.4, longest = 2;  // seconds
  constexpr float thumb = 0.04f;              // heights of the screen
  const Click& last = touchMessages.lastClick;
  // After a click at 10.0 a tap at 10.3 is late; its release moves the limit to 10.7. Going on
  // like this ends at 12.0 at the latest. On a screen 1000 pixels high the tap must also be less
  // than 40 pixels away.
  return Clock::RealTime() < std::min(last.lastTap + quick, last.time + longest) &&
         Distance(finger.position, last.place) < thumb * Screen::Height() &&
         !(last.around && last.around->IsActive()) && !KeyFingers::IsOfKey(finger.id);
}

}  // namespace

Finger& Finger::Current() { return touchMessages.current ? *touchMessages.current : touchMessages.Of(0); }

Vector2 Finger::PlaceIn(const SceneObject& object) const {
  const Ref<Camera> eye = camera ? camera : WidgetRoot::MainCamera();
  if (!eye) return {};
  const Ray ray = eye->ScreenRay(position);
  const Vector3 from = object.PointToLocal(ray.origin), way = object.PointToLocal(ray.At(1)) - from;
  // Follows the ray to the object's own plane z = 0. From (0, 0, -10) along (1, 0, 2) the factor
  // is -5, which gives (5, 0). A ray parallel to the plane never meets it, so its start is taken
  // instead.
  const Vector3 place = way.z != 0 ? from - way * (from.z / way.z) : from;
  return {place.x, place.y};
}

Ref<Camera> TouchMessages::SeeingCamera() { return touchMessages.seeing; }

void TouchMessages::Step() {
  // The loop runs over its own vector, so handlers that change the input's touches cannot upset
  // it.
  for (const Touch& touch : std::vector(Input::Touches())) {
    Finger& finger = touchMessages.Of(touch.finger);
    touchMessages.current = &finger;
    Follow(finger, touch);
  }
  touchMessages.seeing = nullptr;
  TurnWheel();
}

void TouchMessages::TurnWheel() {
  // Up counts as positive and down as negative; equal numbers of both cancel out and send nothing.
  const int notches = Input::WentDown("Wheel Up") - Input::WentDown("Wheel Down");
  if (notches == 0 || Input::HasMouse()) return;
  if (const TouchHit hit = TouchTargets().HitAt(Input::PointerPosition()); hit.object)
    hit.object->Send("OnWheel", notches);
}

void TouchMessages::Follow(Finger& finger, const Touch& touch) {
  const bool begins = touch.phase == TouchPhase::Began;
  finger.position = touch.position;
  finger.movement = begins ? Vector2{} : touch.movement;
  finger.totalMovement = begins ? Vector2{} : finger.totalMovement + touch.movement;

  const TouchHit hit = TouchTargets().HitAt(touch.position);
  // Must come before Press and Drag: the one reads the new object, the other compares it with the
  // old one.
  const Ref<SceneObject> underBefore = std::exchange(finger.under, hit.object);
  // Over nothing, the camera and point of the last hit remain, so a drag that leaves everything
  // can still be placed.
  if (hit.object) finger.camera = hit.camera, finger.hit = hit.point;
  touchMessages.seeing = finger.camera;

  if (begins) return Press(finger);
  // One whose object is gone or was switched off tells nobody anything until it comes down again.
  if (finger.pressed && !finger.pressed->IsActive()) finger.pressed = nullptr;
  if (finger.pressed) Drag(finger, underBefore);
  if (touch.HasEnded()) Release(finger, touch.phase == TouchPhase::Cancelled);
}

void TouchMessages::Press(Finger& finger) {
  finger.pressed = finger.under;
  // A late tap still brings hover and press messages, but cannot become a click.
  finger._isLate = IsMeantForWhatIsGone(finger);
  finger._isClick = !finger._isLate;
  // Outlasts the loss of the pressed object, so that its release is not taken for a tap beside
  // everything.
  finger._pressedSomething = bool(finger.pressed);
  if (!finger.pressed) return;
  finger.pressed->Send("OnHover", true);
  // Asked again because the handler of OnHover may have done away with the object.
  if (finger.pressed) finger.pressed->Send("OnPress", true);
}

// Needs a pressed object, which Follow ensures. Sliding from A to B after pressing A sends
// OnDragOut to A and OnDragOver to B, both with A as the argument.
void TouchMessages::Drag(Finger& finger, const Ref<SceneObject>& underBefore) {
  if (finger.movement.SquaredLength() > 0) finger.pressed->Send("OnDrag", finger.movement);
  if (finger.under == underBefore) return;
  if (underBefore) underBefore->Send("OnDragOut", finger.pressed);
  if (finger.under) finger.under->Send("OnDragOver", finger.pressed);
}

void TouchMessages::Release(Finger& finger, bool isCancelled) {
  const Ref<SceneObject> pressed = finger.pressed, under = finger.under;
  const double now = Clock::RealTime();
  if (finger._isLate) touchMessages.lastClick.lastTap = now;
  if (pressed) pressed->Send("OnHover", false);
  if (pressed) pressed->Send("OnPress", false);
  if (isCancelled) {
    if (pressed && under && under != pressed) under->Send("OnDragOut", pressed);
  } else {
    if (pressed && under == pressed && finger._isClick) {
      SceneObject* around = pressed->Parent();
      // Noted before OnClick goes out, because its handler may close or destroy the very objects
      // that are remembered here.
      touchMessages.lastClick = {around ? *around : *pressed, finger.position, now, now};
      SelectFieldOn(pressed);
      if (pressed) pressed->Send("OnClick");
    } else if (pressed && under && under != pressed) {
      under->Send("OnDrop", pressed);
    } else if (!finger._pressedSomething) {
      SelectFieldOn(nullptr);  // a tap beside everything puts the keyboard away
    }
  }
  finger.pressed = nullptr;
}

// An object without a field counts like none: the field selected so far is deselected.
void TouchMessages::SelectFieldOn(const Ref<SceneObject>& object) {
  if (const Ref<InputField> field = object ? object->Find<InputField>() : nullptr) field->Select();
  else if (const Ref<InputField> selected = InputField::Selected()) selected->Deselect();
}
