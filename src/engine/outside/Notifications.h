#pragma once

#include <string>

/// A notice that the device shows later, whether the game runs then or not.
struct Notification {
  int seconds = 0;  // from now
  std::string title, text;
  std::string largeIcon, smallIcon;
};

/// The notices of the device. Here they are only noted, and never shown.
class Notifications {
 public:
  /// Gives its id.
  static int Schedule(const Notification& notification);
  static void Cancel(int id);
};
