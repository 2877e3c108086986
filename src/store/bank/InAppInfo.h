#pragma once

#include <string>

#include "foundation/storage/settings.h"

/// A pack of money in the bank.
struct InAppInfo {
  std::string inAppID;       // in the device's store
  float price = 0;           // in dollars, until the store has told its own
  int alternativePrice = 0;  // in gold
  std::string name;          // a term
  std::string analyticsName;
  int amount = 0;
  MoneyType moneyType = MoneyType::Cash;
  bool noAds = false, playersChoice = false, bestPrice = false;  // badges

  /// The server's game settings may say otherwise.
  int GetAmountFromJSON() const;
  int GetAlternativePriceFromJSON() const;
};

/// Anything else that the device's store sells.
struct iapInfo {
  std::string id;
  float cost = 0;  // in dollars
};

/// A payment, for those who report it.
struct InAppPurchaseInfo {
  std::string price;
  std::string inAppName;    // its id in the store
  std::string currencyIso;  // as it is shown
  std::string paymentId;    // empty where the store gave none
};
