/*
 * Hands over what a payment has bought. WaitLoadingInAppUI() has to finish first for packs of
 * money and subscriptions, because GivePack() needs the bank's tiles. productWithIdBuySuccessful()
 * then frees the screen and lets Give() choose between starter pack, VIP days and pack. Each
 * branch says whether something was given: on false the purchase stays open in the store.
 */
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/outside/DeviceStore.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShop.h"
#include "store/bank/InAppShopUI.h"
#include "store/bank/PromoRewardCotrollerUI.h"
#include "store/purchases/PaidPack.h"
#include "store/starterpacks/StarterPacksManager.h"
#include "store/subscriptions/InAppSubscriptionsController.h"
#include "store/vip/ManagerVip.h"

// What the player gets for a payment. All of it happens within one StoreTransaction.

namespace {

bool Holds(const std::vector<iapInfo>& list, const std::string& id) {
  return std::ranges::count(list, id, &iapInfo::id) > 0;
}

/// Money that was bought is none that a match has brought.
void TakeFromMatchCounts(const PaidPack& pack) {
  // Only an online match of the normal type has its counters corrected; 500 gold bought there
  // lowers goldCountForAnalytics by 500.
  const bool isInMatch = GameController::instance && GameController::instance->curTypeGame == TypeGame::normal;
  if (settings::offlineMode() || !isInMatch) return;
  (pack.money == MoneyType::Gold ? settings::goldCountForAnalytics : settings::cashCountForAnalytics) -= pack.amount;
}

/// An offer also shows what it brought, in the bank's list.
void GiveMoney(MoneyType money, int amount, bool isPromo) {
  const bool isGold = money == MoneyType::Gold;
  Vector3 from;
  if (isPromo)
    from = InAppShopUI::instance->promoRewardCotrollerUI->SetRewardUI(isGold ? "gold" : "cash", amount).Position();
  if (isGold) settings::GiveGoldWithAnimation(amount, from, false);
  else settings::GiveCashWithAnimation(amount, from, false);
}

void ReportOffer(const std::string& id) {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_SPECIAL_OFFER_SALES, {{"Offer", id}});
}

/// Where the server's clock is unknown, the days come with it.
bool GiveVip(const std::string& id) {
  const std::vector<ConfigVip>& products = ManagerVip::ConfigVips();
  const auto product = std::ranges::find(products, id, &ConfigVip::id);
  if (product == products.end()) return false;
  // The event fires only if AddDays() returns true, yet the purchase counts as given either way.
  if (ManagerVip::AddDays(product->countDays)) InAppShop::eventBuyAccount();
  return true;
}

/// A second subscription waits in the store for the end of the first, and each for the settings that say what it gives.
bool CanBegin(const std::string& subscription) {
  const InAppSubscriptionsController& subscriptions = *InAppSubscriptionsController::instance;
  return !subscriptions.GetSubscriptionState() && subscriptions.jsonReaded &&
         subscriptions.promo.subscriptionId == subscription;
}

void GiveSubscription(const PaidPack& pack) {
  InAppSubscriptionsController& subscriptions = *InAppSubscriptionsController::instance;
  subscriptions.StartSubscription();
  const auto& [days, cycle, cash, gold, reward] = subscriptions.currentSubscription;
  if (cash > 0) GiveMoney(MoneyType::Cash, cash, true);
  if (gold > 0) GiveMoney(MoneyType::Gold, gold, true);
  ReportOffer(pack.id);
}

}  // namespace

Routine InAppShop::WaitLoadingInAppUI(std::string id) {
  // Starter packs and VIP days are given without the bank's tiles, so they need no wait.
  if (Holds(starterPackIAPs, id) || Holds(accountVipIAPs, id)) co_return;
  if (!InAppShopUI::instance && !controllerMenu::thisScript) TellThatItWaitsForTheLobby();
  while (!InAppShopUI::instance) {
    // Repeated every half second until the bank's UI has come, however long that takes.
    MarketControllerUI::PrepareBank();
    co_await Seconds(0.5);
  }
}

bool InAppShop::productWithIdBuySuccessful(const StorePurchase& purchase) {
  constexpr StoredValue<float> donated{"Donated_Money"};
  // Done before giving, so the screen is also freed when nothing can be given.
  FreeScreenOf(purchase);
  if (InAppShopUI::instance) InAppShopUI::instance->promoRewardCotrollerUI->ClearRewards();
  if (!Give(purchase)) {
    Log::Warning("There is nothing to give for ", purchase.product, ", so it stays open in the store");
    return false;
  }
  donated = donated + GetIAPCost(purchase.product);
  return true;
}

bool InAppShop::Give(const StorePurchase& purchase) {
  // Both lists are tested before GivePack(), which relies on InAppShopUI::instance; for these
  // products the bank may not be loaded.
  if (Holds(starterPackIAPs, purchase.product)) return StarterPacksManager::instance->Give(purchase.product);
  if (Holds(accountVipIAPs, purchase.product)) return GiveVip(purchase.product);
  return GivePack(purchase);
}

bool InAppShop::GivePack(const StorePurchase& purchase) {
  const Ref<InAppProduct> tile = InAppShopUI::instance->FindTile(purchase.product);
  // Refused before anything is reported or given, so the purchase stays whole for a later try.
  if (tile && tile->isSubscription && !CanBegin(purchase.product)) return false;
  // The tile may not have started yet. This fixes kolAddMoneySave before Pack() reads it, and
  // changes nothing if that was done already.
  if (tile) tile->InitMoneyCount();
  std::optional<PaidPack> pack = tile ? tile->Pack() : FindPack(purchase.product);
  if (!pack) return false;
  // A pack of 100 bought during the event but delivered after it lacks the ordinaryDay ending, so
  // it still brings 300, whatever the tile shows by now.
  const bool isThreefold = !purchase.payload.ends_with(ordinaryDay);  // then, though midnight may have passed
  // FindPack() gives the plain amount, so it is multiplied here. Subscription and promo tiles keep
  // the amount from Pack().
  if (!tile) pack->amount *= isThreefold ? 3 : 1;
  else if (!tile->isSubscription && !tile->promoEnabled) pack->amount = tile->Amount(isThreefold);
  // Reported only once the amount is final.
  pack->Report(purchase.order);
  if (tile && tile->isSubscription) {
    GiveSubscription(*pack);
  } else {
    TakeFromMatchCounts(*pack);
    const bool isPromo = tile && tile->promoEnabled;
    GiveMoney(pack->money, pack->amount, isPromo);
    if (isPromo) ReportOffer(pack->id);
  }
  settings::SaveMoneyToStorager();
  return true;
}

/// For a pack without a tile.
std::optional<PaidPack> InAppShop::FindPack(const std::string& id) const {
  const auto info = std::ranges::find(HardInAppInfoList, id, &InAppInfo::inAppID);
  if (info == HardInAppInfoList.end()) return std::nullopt;
  // The dollar price stands twice: the last value is the one for analytics, and only a tile can
  // have its own.
  return PaidPack{info->inAppID, info->moneyType,     info->GetAmountFromJSON(),
                  info->price,   info->analyticsName, info->price};
}
