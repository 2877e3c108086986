#pragma once

#include <string>

/// Something that a player may be reminded of while the game is in the background.
class IPushNotification {
 public:
  virtual ~IPushNotification() = default;

  virtual bool NeedNotify() const = 0;
  /// Seconds from now.
  virtual int GetTime() const = 0;
  virtual std::string GetTitle() const = 0;
  virtual std::string GetText() const = 0;
};
