/*
 * Turns what is fed in at any time into a state that the game reads, one per thread. Touch and key
 * changes wait in queues; Sample goes through them once per frame and puts back, in order, those
 * that need a later frame. Held keys, the pointer and the ownership of the mouse are set directly
 * instead. Axes and buttons have no state of their own: they are summed from the keys whenever
 * somebody asks.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/device/DeviceFacts.h"
#include "engine/device/Screen.h"
#include "engine/text/Text.h"

namespace {

struct TouchChange {
  int finger;
  TouchPhase phase;
  Vector2 position;
  float pressure;
  float radius;
};

struct KeyChange {
  std::string key;
  bool isDown;
};

// Held and changed means that it went down in this frame; changed but not held, that it went up.
struct Key {
  bool isHeld = false;
  bool hasChanged = false;  // in this frame
};

struct InputState {
  std::vector<Touch> touches;
  // The transparent comparison lets a string_view be looked up without making a string.
  std::map<std::string, Key, std::less<>> keys;
  Vector2 pointer;
  Vector2 mouseMovement;
  bool isMouseWanted = false;
  bool hasMouse = false;
  InputWay way = InputWay::Fingers;
  Event<> onWayChange;
  Vector3 acceleration;

  // Fed in, for the frames to come.
  std::vector<TouchChange> touchChanges;
  std::vector<KeyChange> keyChanges;
  Vector2 nextMouseMovement;
  InputWay nextWay = InputWay::Fingers;
  Vector3 nextAcceleration;
};
thread_local InputState input;

/// What a key does to an axis, or that it is a button.
struct Binding {
  std::string_view name, key;
  float value = 1;
};
constexpr Binding bindings[] = {{"Horizontal", "A", -1}, {"Horizontal", "Left", -1}, {"Horizontal", "D"},
                                {"Horizontal", "Right"}, {"Vertical", "S", -1},      {"Vertical", "Down", -1},
                                {"Vertical", "W"},       {"Vertical", "Up"},         {"Jump", "Space"},
                                {"Fire2", "Left Alt"},   {"Fire2", "Right Mouse"}};

/// The sum over the keys that are so now.
float Sum(std::string_view name, bool (*isSo)(std::string_view key)) {
  float sum = 0;
  bool isKnown = false;
  for (const Binding& binding : bindings)
    if (binding.name == name) {
      isKnown = true;
      if (isSo(binding.key)) sum += binding.value;
    }
  // A name without a binding is a mistake of the caller and throws; a known one with no key down
  // gives 0.
  if (!isKnown) throw std::invalid_argument(Join("there is no axis or button \"", name, "\""));
  return sum;
}

Touch* FindTouch(int finger) {
  const auto found = std::ranges::find(input.touches, finger, &Touch::finger);
  // Points into the list of touches, so it holds only until a touch is added or removed.
  return found == input.touches.end() ? nullptr : &*found;
}

/// What a thumb slips while it taps. Whoever moves farther turns or drags something.
bool IsSlip(Vector2 way) { return way.Length() < 0.02f * Screen::Height(); }

/// False when it has to wait for the next frame: a beginning, a movement and an end have a frame each. Only who taps
/// again already need not see how he slipped: else quick taps would queue up, and go on after he has stopped.
bool Take(const TouchChange& change, bool isNextThere, float realSeconds) {
  Touch* touch = FindTouch(change.finger);
  if (!touch) {
    // Only a beginning makes a touch. A movement or end of an unknown finger is used up without
    // effect, as after Clear.
    if (change.phase == TouchPhase::Began)
      input.touches.push_back(
          {.finger = change.finger, .position = change.position, .pressure = change.pressure, .radius = change.radius});
    return true;
  }
  // A beginning or an end has the frame to itself. Began, Moved and Ended fed in together thus
  // show in three frames, one after the other.
  if (touch->phase == TouchPhase::Began || touch->HasEnded()) return false;
  // At a height of 720 a slip is less than 14.4 pixels. Then the end may share the frame of the
  // movement, and the next tap comes one frame sooner.
  const bool isHurried = isNextThere && IsSlip(touch->movement);
  if (change.phase == TouchPhase::Ended && touch->phase == TouchPhase::Moved && !isHurried) return false;
  // Adds up, as several movements can fall into one frame: 3 and 4 pixels to the right give 7.
  touch->movement += change.position - touch->position;
  touch->position = change.position;
  touch->pressure = change.pressure;
  touch->radius = change.radius;
  touch->timeSinceChange = realSeconds;
  // A second beginning of a finger that is already down continues its touch as a movement.
  touch->phase = change.phase == TouchPhase::Began ? TouchPhase::Moved : change.phase;
  return true;
}

bool Take(const KeyChange& change) {
  Key& key = input.keys[change.key];
  // One change per key and frame: down and up fed in together show as held in this frame and as
  // released in the next.
  if (key.hasChanged) return false;
  // Being told again what already holds is no change, so a repeated "down" does not make the key
  // go down anew.
  key.hasChanged = key.isHeld != change.isDown;
  key.isHeld = change.isDown;
  return true;
}

/// Who taps faster than frames come is shown his last taps soon, not all of them late.
void KeepLastTaps(int finger) {
  constexpr int mostWaiting = 2;
  const auto begins = [&](const TouchChange& change) {
    return change.finger == finger && change.phase == TouchPhase::Began;
  };
  if (std::ranges::count_if(input.touchChanges, begins) < mostWaiting) return;
  // Counts beginnings while erasing, so the order matters. What lies between the first and the
  // second goes; what comes before the first belongs to the touch still under way and stays.
  // Ended, Began, Ended, Began, Ended becomes Ended, Began, Ended, and the caller then adds its
  // new beginning.
  int begun = 0;
  std::erase_if(input.touchChanges, [&](const TouchChange& change) {
    begun += begins(change);
    return change.finger == finger && begun == 1;
  });
}

void SampleTouches(float realSeconds) {
  // Ended touches have been shown for a frame and go now. The others become resting before any
  // change is taken, because Take judges by the phase what this frame has already shown.
  std::erase_if(input.touches, [](const Touch& touch) { return touch.HasEnded(); });
  for (Touch& touch : input.touches) {
    touch.phase = TouchPhase::Resting;
    touch.movement = {};
    touch.timeSinceChange += realSeconds;
  }
  // Emptied first, since changes that have to wait go back into the same queue.
  const std::vector<TouchChange> changes = std::exchange(input.touchChanges, {});
  for (const TouchChange& change : changes) {
    // Once one change of a finger waits, its later ones wait too; else an end could overtake the
    // movement before it.
    const bool isBehind = std::ranges::count(input.touchChanges, change.finger, &TouchChange::finger) > 0;
    const bool isNextThere = std::ranges::any_of(changes, [&](const TouchChange& other) {
      return other.finger == change.finger && other.phase == TouchPhase::Began;
    });
    if (isBehind || !Take(change, isNextThere, realSeconds)) input.touchChanges.push_back(change);
  }
  // Without a touch the pointer keeps its last place.
  if (!input.touches.empty()) input.pointer = input.touches.front().position;
}

void SampleKeys() {
  for (auto& [name, key] : input.keys) key.hasChanged = false;
  for (KeyChange& change : std::exchange(input.keyChanges, {}))
    if (!Take(change)) input.keyChanges.push_back(std::move(change));
}

}  // namespace

void Input::Sample(float realSeconds) {
  SampleTouches(realSeconds);
  SampleKeys();
  // Movement is used up by the frame, so a still mouse gives zero, while the acceleration below
  // stays until a new one is fed.
  input.mouseMovement = std::exchange(input.nextMouseMovement, {});
  input.acceleration = input.nextAcceleration;
  if (std::exchange(input.way, input.nextWay) != input.way) input.onWayChange();
}

const std::vector<Touch>& Input::Touches() { return input.touches; }
const Touch* Input::TouchOf(int finger) { return FindTouch(finger); }
bool Input::ReportsPressure() { return DeviceFacts::Mine().reportsPressure; }

bool Input::PointerWentDown() { return !input.touches.empty() && input.touches.front().phase == TouchPhase::Began; }
bool Input::IsPointerHeld() { return !input.touches.empty() && !input.touches.front().HasEnded(); }
Vector2 Input::PointerPosition() { return input.pointer; }

bool Input::WentDown(std::string_view key) {
  const auto found = input.keys.find(key);
  return found != input.keys.end() && found->second.isHeld && found->second.hasChanged;
}

bool Input::IsHeld(std::string_view key) {
  const auto found = input.keys.find(key);
  return found != input.keys.end() && found->second.isHeld;
}

float Input::Axis(std::string_view name) {
  // Not clamped, unlike the key axes: 25 pixels in a frame give 2.5.
  if (name == "Mouse X") return input.mouseMovement.x / 10;
  if (name == "Mouse Y") return input.mouseMovement.y / 10;
  // "D" and "Right" together sum to 2 and are cut to 1; "A" and "D" cancel out to 0.
  return std::clamp(Sum(name, &IsHeld), -1.0f, 1.0f);
}

// One key is enough, even while another of the same button is held: "Right Mouse" triggers "Fire2"
// again under a held "Left Alt".
bool Input::ButtonWentDown(std::string_view name) { return Sum(name, &WentDown) > 0; }
bool Input::IsButtonHeld(std::string_view name) { return Sum(name, &IsHeld) > 0; }

Vector2 Input::MouseMovement() { return input.mouseMovement; }
void Input::WantMouse(bool isWanted) { input.isMouseWanted = isWanted; }
bool Input::HasMouse() { return input.hasMouse; }

InputWay Input::Way() { return input.way; }
Event<>& Input::OnWayChange() { return input.onWayChange; }

Vector3 Input::Acceleration() { return input.acceleration; }

void Input::Clear() {
  // The keys are forgotten, not released: they count as up without a change in any frame.
  input.keys.clear();
  input.keyChanges.clear();
  input.touchChanges.clear();
  // The queue has to be empty by now, so that the cancellation is the first thing the next frame
  // takes for each finger.
  for (const Touch& touch : input.touches)
    if (!touch.HasEnded()) FeedTouch(touch.finger, TouchPhase::Cancelled, touch.position);
}

void Input::FeedTouch(int finger, TouchPhase phase, Vector2 position, float pressure, float radius) {
  if (phase == TouchPhase::Began) KeepLastTaps(finger);
  input.touchChanges.push_back({finger, phase, position, pressure, radius});
}
void Input::FeedKey(std::string_view key, bool isDown) { input.keyChanges.push_back({std::string(key), isDown}); }
void Input::FeedHeldKey(std::string_view key) { input.keys[std::string(key)].isHeld = true; }
void Input::FeedMouseMovement(Vector2 way) { input.nextMouseMovement += way; }
void Input::FeedPointer(Vector2 position) { input.pointer = position; }
// Asks for the way to come, not the sampled one, so the window need not wait a frame after the
// player changes over.
bool Input::IsMouseWanted() { return input.isMouseWanted && input.nextWay == InputWay::Keys; }
void Input::FeedMouse(bool isOurs) { input.hasMouse = isOurs; }
void Input::FeedWay(InputWay way) { input.nextWay = way; }
void Input::FeedAcceleration(Vector3 acceleration) { input.nextAcceleration = acceleration; }
