#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "store/bank/InAppInfo.h"

class InAppProduct;
struct PaidPack;
struct StoreOffer;
struct StorePurchase;
enum class StoreRefusal : int;

/// What is bought for real money: knows the products of the device's store, buys there, and hands over what was paid.
/// PurchaseDelivery sees to it that each purchase gets here, once.
class InAppShop : public Component {
 public:
  /// For the whole run.
  static thread_local Ref<InAppShop> instance;

  static thread_local Event<> eventBuyAccount;  // days of a VIP account were added
  static thread_local Event<const InAppPurchaseInfo&> buyInApp;

  // --- What there is to buy, by its ids in the store ---
  std::vector<InAppInfo> HardInAppInfoList;  // packs of money
  std::vector<InAppInfo> SoftInAppInfoList;  // packs that the store does not sell: they are paid in gold
  std::vector<iapInfo> starterPackIAPs, productIAPs;
  std::vector<iapInfo> accountVipIAPs;
  std::vector<int> accountVipDays;  // of each of them

  /// Those that the store sells, in its order; empty until it has answered.
  const std::vector<std::string>& Products() const { return _products; }
  /// Price and currency; empty for what the store has not priced.
  std::string ConverctCurrency(const std::string& id) const;
  /// 0 and empty for what it has not priced.
  float GetCurrencyPrice(const std::string& id) const;
  std::string GetCurrencyCode(const std::string& id) const;
  /// In dollars; 0 for a pack of money and what is unknown.
  float GetIAPCost(const std::string& id) const;

  // --- Buying it ---
  /// Ends the payload of what is bought while money does not count threefold.
  static constexpr std::string_view ordinaryDay = " x1";
  /// A pack of money or a subscription, by its tile in the bank.
  void buyProductCoinsWithID(const std::string& id);
  /// Anything else.
  void BuyIap(const std::string& id);
  /// The bank's tiles show anew what can be bought.
  void RefreshProducts();

  // --- Handing it over ---
  /// Packs of money are handed over in the bank, which the lobby loads for that.
  Routine WaitLoadingInAppUI(std::string id);
  /// Says whether the player has it now. What he has not got stays open in the store.
  bool productWithIdBuySuccessful(const StorePurchase& purchase);
  /// Nothing waits for that purchase any more. One that comes late finds the screen free, or taken by something else.
  void FreeScreenOf(const StorePurchase& purchase);
  static void TellThatItComesLater();
  static void TellThatItWaitsForTheLobby();
  static void TellThatItIsRefused(const std::string& order);

  void Wake() override;
  void OnEnable() override { RefreshProducts(); }
  void Start() override;

 private:
  struct InAppCurrency {
    float price = 0;
    std::string code;  // as it is shown
  };

  void InitShop();
  void AddCurrency(const StoreOffer& offer);
  void FreeScreen();
  void DisablelIndictator();

  bool Give(const StorePurchase& purchase);
  bool GivePack(const StorePurchase& purchase);
  std::optional<PaidPack> FindPack(const std::string& id) const;

  // --- What the store answers ---
  void billingSupportedEvent();
  void queryInventorySucceededEvent(const std::vector<StorePurchase>& purchases, const std::vector<StoreOffer>& skus);
  void purchaseFailedEvent(const std::string& error, StoreRefusal refusal);

  std::vector<std::string> arrKeyProducts;  // all that the store is asked for
  std::vector<std::string> _products;
  std::map<std::string, InAppCurrency> dictProductCurrency;
  std::string _payload;  // of the purchase that the player waits for
};
