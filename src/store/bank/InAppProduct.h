#pragma once

#include <string>

#include "engine/core/Component.h"
#include "store/bank/InAppInfo.h"

/// The tile of a pack of money, or of a subscription.
// STAND-IN: only what others read of it
class InAppProduct : public Component {
 public:
  std::string idItems;  // in the device's store
  MoneyType coinsId = MoneyType::Cash;
  bool isSubscription = false;
  bool promoEnabled = false;
  float dollarPrice = 0;
  std::string packNameForAnalytics;
  float packPriceForAnalytics = 0;

  bool canBuy = false;
  int nomProduct = -1;           // its place among the store's products
  int kolAddMoneySave = 0;       // the money that it gives
  int alternativePriceSave = 0;  // in gold

  void Init(const InAppInfo& inAppInfo);
  /// Fixes what it gives, once.
  void InitMoneyCount();
  /// Three times as much, while that event runs.
  void X3Update();
};
