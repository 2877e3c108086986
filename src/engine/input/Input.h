#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

enum class TouchPhase : uint8_t { Began, Moved, Resting, Ended, Cancelled };

/// What the player plays with: what he used last.
enum class InputWay : uint8_t { Fingers, Keys };

/// A finger on the screen, in pixels from the lower left. The mouse is a finger too.
struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vector2 position;
  Vector2 movement;           // since the last frame
  float timeSinceChange = 0;  // of a moving one: the frame's length, in which it moved
  float pressure = 1;
  float largestPressure = 1;  // that the device can report
  float radius = 0;

  bool HasEnded() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

/// What the player does, sampled once per frame and fixed from then on.
/// A touch has begun in exactly one frame and ended in one later frame, however short it was. So has a key. What it has
/// moved until then counts before its end. Only of touches that come faster than frames some are left out.
class Input {
 public:
  /// In the order in which they began.
  static const std::vector<Touch>& Touches();
  /// The touch of that finger, or none.
  static const Touch* TouchOf(int finger);
  static bool ReportsPressure();

  /// The first finger by itself; without one its position stays where it was last, or is that of a free mouse.
  static bool PointerWentDown();
  static bool IsPointerHeld();
  static Vector2 PointerPosition();

  /// Keys by name: "W", "Space", "Escape" (also the back button of a phone), "Left" …
  static bool WentDown(std::string_view key);
  static bool IsHeld(std::string_view key);
  /// "Horizontal" and "Vertical" give exactly -1, 0 or 1; "Mouse X" and "Mouse Y" the movement in steps of ten pixels.
  static float Axis(std::string_view name);
  static bool ButtonWentDown(std::string_view name);  // "Jump", "Fire2"
  static bool IsButtonHeld(std::string_view name);
  /// Since the last frame: in pixels, or once the mouse is the game's in its own counts.
  static Vector2 MouseMovement();
  /// Asks the window for the mouse: it is hidden then, and only its movement and its buttons, as keys, come in. Who
  /// plays with his fingers keeps it.
  static void WantMouse(bool isWanted);
  static bool HasMouse();

  /// Keys stand for keys and mouse.
  static InputWay Way();
  static Event<>& OnWayChange();

  static Vector3 Acceleration();
  /// All keys are up at once, and all touches are cancelled in the next frame, until they begin anew.
  static void Clear();

  // --- What the window, a test or an input file feeds in; it counts from the next frame on ---
  static void FeedTouch(int finger, TouchPhase phase, Vector2 position, float pressure = 1, float radius = 0);
  static void FeedKey(std::string_view key, bool isDown);
  /// It was down already: it is held, and has not gone down.
  static void FeedHeldKey(std::string_view key);
  static void FeedMouseMovement(Vector2 way);
  static void FeedPointer(Vector2 position);
  static bool IsMouseWanted();
  static void FeedMouse(bool isOurs);
  static void FeedWay(InputWay way);
  static void FeedAcceleration(Vector3 acceleration);

 private:
  friend class Frame;
  static void Sample(float realSeconds);
};
