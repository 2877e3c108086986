#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/maths/Shapes.h"

/// Where the player writes texts. While it is open, a phone shows its keyboard on the screen and the window feeds what
/// is typed.
class Keyboard {
 public:
  static constexpr std::string_view usualLayout = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

  /// The field is what he writes into, in pixels from the lower left: a keyboard on the screen does not cover it.
  static void Open(const Rect& field = {});
  static void Close();
  static bool IsOpen();
  static const Rect& Field();

  /// What was typed since the last call, as UTF-8; "\b" takes a character back and "\n" submits.
  static std::string TakeTyped();
  /// From the window, a test or an input file. Lost while the keyboard is closed.
  static void Feed(std::string_view typed);

  /// What stands on a key: Input knows letters by their place on the usual layout, and others have them elsewhere.
  static std::string Printed(std::string_view key);
  static Event<>& OnLayoutChange();
  /// From the window: what stands where the usual layout has A to Z.
  static void FeedLayout(std::string_view letters);
};
