#pragma once

#include "foundation/IPushNotification.h"

/// Says that the quests of the next day are there.
// STAND-IN: nobody asks for reminders when the game goes to the background (PushNotificationsController)
class WeeklyQuestNotification : public IPushNotification {
 public:
  bool NeedNotify() const override;
  int GetTime() const override;
  std::string GetTitle() const override;
  std::string GetText() const override;
};
