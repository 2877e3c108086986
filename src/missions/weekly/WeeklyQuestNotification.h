#pragma once

#include "foundation/IPushNotification.h"

/// Says that the quests of the next day are there.
class WeeklyQuestNotification : public IPushNotification {
 public:
  bool NeedNotify() const override;
  int GetTime() const override;
  std::string GetTitle() const override;
  std::string GetText() const override;
};
