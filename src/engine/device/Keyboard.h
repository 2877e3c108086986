#pragma once

#include <string>
#include <string_view>

/// Where the player writes texts. While it is open, a phone shows its keyboard on the screen and the window feeds what
/// is typed.
class Keyboard {
 public:
  static void Open();
  static void Close();
  static bool IsOpen();

  /// What was typed since the last call, as UTF-8; "\b" takes a character back and "\n" submits.
  static std::string TakeTyped();
  /// From the window, a test or an input file. Lost while the keyboard is closed.
  static void Feed(std::string_view typed);
};
