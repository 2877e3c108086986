/*
 * Describes the records of what is sold and picks the amount and gold price of a money pack, where
 * the server's settings win over the authored values.
 */
#include "store/bank/InAppInfo.h"

#include "backend/config/JSONGameSettingsStorage.h"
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

int InAppInfo::GetAmountFromJSON() const {
  const InAppJSONInfo* served = JSONGameSettingsStorage::GetInAppInfo(inAppID);
  // A served entry wins even if its amount is 0.
  return served ? served->amount : amount;
}

int InAppInfo::GetAlternativePriceFromJSON() const {
  const InAppJSONInfo* served = JSONGameSettingsStorage::GetInAppInfo(inAppID);
  return served ? served->alternativePrice : alternativePrice;
}
