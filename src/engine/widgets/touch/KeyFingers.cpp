#include "engine/widgets/touch/KeyFingers.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/touch/TouchTargets.h"
#include "engine/widgets/touch/Touchables.h"

DESCRIBE_RECORD(KeyFinger) {
  FIELD(key);
  FIELD(control);
  FIELD(offset);
  FIELD(urgency);
  FIELD(urgencyAhead);
  FIELD(held);
}
DESCRIBE(WantsPointer, Component) {}

thread_local int WantsPointer::_enabledCount = 0;

DESCRIBE(KeyFingers, Component) {
  FIELD(keys);
  FIELD(view);
}

namespace {
constexpr int lookFinger = 100;  // beyond those of hands
constexpr int firstKeyFinger = lookFinger + 1;
constexpr Vector2 outside{-1e4f, -1e4f};  // of every screen

bool IsDown(int finger) {
  const Touch* touch = Input::TouchOf(finger);
  return touch && !touch->HasEnded();
}
}  // namespace

bool KeyFingers::IsOfKey(int finger) { return finger >= firstKeyFinger; }

bool KeyFingers::IsMeant(const SceneObject& control) const {
  const auto isShown = [](const SceneObject& other) { return other.IsActive(); };
  return std::ranges::any_of(
      keys, [&](const KeyFinger& key) { return key.control.Get() == &control && !IsOutdone(key, isShown); });
}

void KeyFingers::SetAhead(const SceneObject& control, bool isAhead) {
  for (KeyFinger& key : keys)
    if (key.control.Get() == &control) key.isAhead = isAhead;
}

/// Of equals the last one wins, which is nearer to the eye.
bool KeyFingers::IsOutdone(const KeyFinger& key, Condition isThere) const {
  return std::ranges::any_of(keys, [&](const KeyFinger& other) {
    return other.key == key.key && other.control && other.control != key.control &&
           std::pair(other.Urgency(), &other) > std::pair(key.Urgency(), &key) && isThere(*other.control);
  });
}

/// Whether it comes down on its control just now. What a window covers is not there.
bool KeyFingers::Begins(const KeyFinger& key) const {
  if (key.held == HeldKey::Moves) return true;
  if (key.held == HeldKey::GoesOn) return !_pressed.contains(key.key) || _pressed.at(key.key) == key.control;
  const auto isReachable = [](const SceneObject& other) { return ReachablePoint(other).has_value(); };
  return Input::WentDown(key.key) && !IsOutdone(key, isReachable);
}

void KeyFingers::OnEnable() { Input::WantMouse(bool(view)); }

void KeyFingers::OnDisable() {
  Input::WantMouse(false);
  for (int finger = lookFinger; finger < firstKeyFinger + static_cast<int>(keys.size()); ++finger) Lift(finger);
}

void KeyFingers::Update() {
  Look();
  std::erase_if(_pressed, [](const auto& pressed) { return Input::WentDown(pressed.first); });
  // The finger of a control has the number of its first key.
  for (std::size_t first = 0; first < keys.size(); ++first) {
    const Ref<SceneObject>& control = keys[first].control;
    if (std::ranges::find(keys, control, &KeyFinger::control) != keys.begin() + first) continue;
    const int finger = firstKeyFinger + static_cast<int>(first);
    bool isPressed = false;
    Vector2 offset;
    float reach = 0;
    for (const KeyFinger& key : keys)
      if (key.control == control && Input::IsHeld(key.key) && control && control->IsActive()) {
        if (IsDown(finger)) _pressed[key.key] = control;
        isPressed |= IsDown(finger) || Begins(key);
        offset += key.offset;
        reach = std::max(reach, key.offset.Length());
      }
    if (offset.Length() > reach) offset = offset.Normalized() * reach;
    if (isPressed) Hold(finger, *control, offset);
    else Lift(finger);
  }
}

void KeyFingers::Hold(int finger, const SceneObject& control, Vector2 offset) {
  const Ref<Camera> camera = Camera::Drawing(control.Layer());
  if (!camera) return;
  const Vector3 place = camera->WorldToScreen(control.PointToWorld({offset.x, offset.y, 0}));
  const Vector2 pixel{place.x, place.y};
  if (IsDown(finger)) return Input::FeedTouch(finger, TouchPhase::Moved, pixel);
  // It comes down where it meets the control: another one may lie over that place.
  if (TouchTargets().HitAt(pixel).object.Get() == &control) Input::FeedTouch(finger, TouchPhase::Began, pixel);
  else if (const auto reachable = ReachablePoint(control)) Input::FeedTouch(finger, TouchPhase::Began, *reachable);
}

void KeyFingers::Lift(int finger) {
  if (IsDown(finger)) Input::FeedTouch(finger, TouchPhase::Ended, Input::TouchOf(finger)->position);
}

void KeyFingers::Look() {
  if (!view) return;
  const bool wasLent = std::exchange(_isMouseLent, WantsPointer::IsAnyEnabled());
  // Letting the mouse go ends all touches, so a control that has this key must open its window first.
  const bool isEscaping = Input::WentDown("Escape") && std::ranges::none_of(keys, [](const KeyFinger& key) {
                            return key.key == "Escape" && key.control && key.control->IsActive();
                          });
  if (_isMouseLent || isEscaping || !view->IsActive()) Input::WantMouse(false);
  else if (wasLent || (Input::PointerWentDown() && TouchTargets().HitAt(Input::PointerPosition()).object == view))
    Input::WantMouse(true);

  if (!Input::HasMouse()) return Lift(lookFinger);
  if (IsDown(lookFinger)) return;
  const auto start = ReachablePoint(*view);
  if (!start) return Input::WantMouse(false);  // a window lies over the view, and wants to be clicked
  Input::FeedTouch(lookFinger, TouchPhase::Began, *start);
  Input::FeedTouch(lookFinger, TouchPhase::Moved, outside);  // else it would rest on controls that appear there
}
