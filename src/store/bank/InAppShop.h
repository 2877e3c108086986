#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "store/bank/InAppInfo.h"

/// What is bought for real money: knows the products of the device's store, buys there, and hands over what was paid.
// STAND-IN: nothing is bought in the device's store
class InAppShop : public Component {
 public:
  /// For the whole run.
  static thread_local Ref<InAppShop> instance;

  static thread_local Event<> eventBuyAccount;  // days of a VIP account were added
  static thread_local Event<const InAppPurchaseInfo&> buyInApp;

  // --- What there is to buy, by its ids in the store ---
  std::vector<InAppInfo> HardInAppInfoList, SoftInAppInfoList;  // the bank's upper and lower rows
  std::vector<iapInfo> starterPackIAPs, productIAPs;
  std::vector<iapInfo> accountVipIAPs;
  std::vector<int> accountVipDays;  // of each of them

  /// Those that the store sells, in its order; empty until it has answered.
  const std::vector<std::string>& Products() const { return _products; }
  /// Price and currency; empty for what the store has not priced.
  std::string ConverctCurrency(const std::string& id) const;
  /// In dollars; 0 for what is no pack of money and unknown.
  float GetIAPCost(const std::string& id) const;

  // --- Buying it ---
  /// A pack of money or a subscription, by its tile in the bank.
  void buyProductCoinsWithID(const std::string& id);
  /// Anything else.
  void BuyIap(const std::string& id);
  /// The bank's tiles show anew what can be bought.
  void RefreshProducts();

  void Wake() override { instance = this; }

 private:
  std::vector<std::string> _products;
};
