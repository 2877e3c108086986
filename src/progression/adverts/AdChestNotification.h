#pragma once

#include "foundation/IPushNotification.h"

/// Reminds of the free chest once it can be opened again.
class AdChestNotification : public IPushNotification {
 public:
  bool NeedNotify() const override;
  int GetTime() const override;
  std::string GetTitle() const override;
  std::string GetText() const override;
};
