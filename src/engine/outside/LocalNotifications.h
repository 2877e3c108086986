#pragma once

#include <cstdint>
#include <map>
#include <string>

struct LocalNotification {
  int64_t delay = 0;  // seconds
  std::string title, text;
  std::string largeIcon = "large_icon", smallIcon = "small_icon";
};

/// What a device shows at its time, also while the game is closed. Here nothing is shown: it is only kept for a test.
class LocalNotifications {
 public:
  /// Answers its id.
  static int Schedule(LocalNotification notification);
  static void Cancel(int id);
  static void CancelAll();
  static const std::map<int, LocalNotification>& Waiting();
};
