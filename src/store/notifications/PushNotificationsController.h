#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "foundation/IPushNotification.h"

/// What became of reminders, for developers. It is stored.
class PushNotificationsLogger {
 public:
  static PushNotificationsLogger Load();
  void Add(std::string line);
  void Store() const;

  std::vector<std::string> logs;
};

/// Hands the reminders to the device when the game goes to the background, and takes them back when it returns.
class PushNotificationsController : public Component {
 public:
  void AddNotification(int time, const std::string& title, const std::string& text);
  /// Those that this run has scheduled.
  void RemoveNotifications();

  void Wake() override;
  void Start() override;
  void OnPause(bool isPaused) override;

 private:
  std::vector<int> _notificationIds;
  std::vector<std::unique_ptr<IPushNotification>> _notifications;
  PushNotificationsLogger _logger;
};
