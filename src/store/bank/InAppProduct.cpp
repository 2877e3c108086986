#include "store/bank/InAppProduct.h"

#include "engine/core/content/Describe.h"

DESCRIBE(InAppProduct, Component) {
  FIELD(idItems);
  FIELD(coinsId);
  FIELD(isSubscription);
  FIELD(promoEnabled);
  FIELD(dollarPrice);
  FIELD(packNameForAnalytics);
  FIELD(packPriceForAnalytics);
}

void InAppProduct::Init(const InAppInfo&) {}
void InAppProduct::InitMoneyCount() {}
void InAppProduct::X3Update() {}
