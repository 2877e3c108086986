#include "store/bank/InAppShop.h"

#include "engine/core/content/Describe.h"

DESCRIBE(InAppShop, Component) {
  FIELD(HardInAppInfoList);
  FIELD(SoftInAppInfoList);
  FIELD(starterPackIAPs);
  FIELD(productIAPs);
  FIELD(accountVipIAPs);
  FIELD(accountVipDays);
}

thread_local Ref<InAppShop> InAppShop::instance;
thread_local Event<> InAppShop::eventBuyAccount;
thread_local Event<const InAppPurchaseInfo&> InAppShop::buyInApp;

std::string InAppShop::ConverctCurrency(const std::string&) const { return {}; }
float InAppShop::GetIAPCost(const std::string&) const { return 0; }
void InAppShop::buyProductCoinsWithID(const std::string&) {}
void InAppShop::BuyIap(const std::string&) {}
void InAppShop::RefreshProducts() {}
