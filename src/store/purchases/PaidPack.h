#pragma once

#include <string>

#include "foundation/storage/settings.h"

/// What one payment in the bank was for.
struct PaidPack {
  std::string id;  // in the device's store
  MoneyType money = MoneyType::Cash;
  int amount = 0;
  float dollars = 0;
  std::string nameForAnalytics;
  float priceForAnalytics = 0;

  /// Tells the analytics, the backend and whoever listens to InAppShop::buyInApp that it was paid.
  void Report(const std::string& order) const;
};
