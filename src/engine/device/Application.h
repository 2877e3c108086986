#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

/// What the game asks of the system around it. The program carries it out between frames; a test reads it.
class Application {
 public:
  /// Ends the game after this frame.
  static void Quit();
  static bool IsQuitting();
  /// The system asks for memory back.
  static thread_local Event<> lowMemory;

  /// In the system's browser. Anything but an address of the web is refused: it may come from outside.
  static void OpenAddress(std::string_view address);
  /// Those asked for since the last call.
  static std::vector<std::string> TakeOpenedAddresses();

  static const std::string& Clipboard();
  static void SetClipboard(std::string text);
};
