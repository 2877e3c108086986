#include "store/bank/InAppInfo.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(InAppInfo) {
  FIELD(inAppID);
  FIELD(price);
  FIELD(alternativePrice);
  FIELD(name);
  FIELD(analyticsName);
  FIELD(amount);
  FIELD(moneyType);
  FIELD(noAds);
  FIELD(playersChoice);
  FIELD(bestPrice);
}

DESCRIBE_RECORD(iapInfo) {
  FIELD(id);
  FIELD(cost);
}

// STAND-IN: the server's game settings are not asked
int InAppInfo::GetAmountFromJSON() const { return amount; }
int InAppInfo::GetAlternativePriceFromJSON() const { return alternativePrice; }
