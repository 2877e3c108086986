/*
 * Lists what can be bought for real money, learns the prices from the device's store and starts
 * purchases there. Wake() registers for the store's events, Start() gathers the ids and connects,
 * and once billing is supported the inventory is queried. The answer fills _products and the
 * prices, and passes open purchases to PurchaseDelivery. Each purchase goes to the store with a
 * fresh payload, which stays in _payload until that purchase comes back or one fails, and so tells
 * which one the covered screen is waiting for.
 */
#include "store/bank/InAppShop.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/outside/DeviceStore.h"
#include "engine/widgets/Panel.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "hud/messages/GameplayNotificationController.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/Dialogs.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShopUI.h"
#include "store/offers/EventX3Manager.h"
#include "store/purchases/PurchaseDelivery.h"
#include "store/subscriptions/InAppSubscriptionsController.h"
#include "store/vip/ManagerVip.h"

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

namespace {

void Cover(bool isCovered) {
  if (controllerMenu::thisScript) controllerMenu::thisScript->blockPanel->object.SetActive(isCovered);
}

/// No two requests have the same.
/// It comes back with the receipt, and so tells what the player was promised.
std::string NewPayload() {
  const std::string number = Join(Clock::FrameTime(), Random::Shared().Range(9999.0f, 100'000'000.0f));
  // Without an event manager the day counts as ordinary. GivePack() later looks for that ending: a
  // money pack whose payload has it brings the plain amount, and one without it three times as
  // much.
  const bool isThreefold = EventX3Manager::Instance && EventX3Manager::Instance->IsEventX3Active();
  return isThreefold ? number : Join(number, InAppShop::ordinaryDay);
}

}  // namespace

void InAppShop::Wake() {
  instance = this;
  DeviceStore::billingSupported.Add(this, &InAppShop::billingSupportedEvent);
  DeviceStore::queryInventorySucceeded.Add(this, &InAppShop::queryInventorySucceededEvent);
  DeviceStore::purchaseFailed.Add(this, &InAppShop::purchaseFailedEvent);
  const auto tell = [](const std::string& error) { Log::Warning("Nothing can be bought now: ", error); };
  DeviceStore::billingNotSupported.Add(Ref(this), tell);
  DeviceStore::queryInventoryFailed.Add(Ref(this), tell);
  JSONManager::Instance().serverTimeUpdate.Add(Ref(this), &ManagerVip::AddWaitingSeconds);
}

void InAppShop::Start() {
  // Must come before Connect(), because billingSupportedEvent() asks the store for the ids
  // gathered here.
  InitShop();
  DeviceStore::Connect();
  RefreshProducts();
}

void InAppShop::InitShop() {
  arrKeyProducts.clear();
  // Packs from SoftInAppInfoList stay out, as the store has nothing to tell about them.
  for (const InAppInfo& pack : HardInAppInfoList) arrKeyProducts.push_back(pack.inAppID);
  for (const auto* list : {&starterPackIAPs, &accountVipIAPs, &productIAPs})
    for (const iapInfo& product : *list) arrKeyProducts.push_back(product.id);
  const std::string& subscription = InAppSubscriptionsController::instance->promo.subscriptionId;
  // The promo may have no id, and an empty one must not be asked for.
  if (!subscription.empty()) arrKeyProducts.push_back(subscription);
  ManagerVip::InitConfig(accountVipDays, accountVipIAPs);
}

void InAppShop::RefreshProducts() {
  if (InAppShopUI::instance) InAppShopUI::instance->RefreshProducts();
}

// --- Prices ---

void InAppShop::billingSupportedEvent() { DeviceStore::QueryInventory(arrKeyProducts); }

void InAppShop::queryInventorySucceededEvent(const std::vector<StorePurchase>& purchases,
                                             const std::vector<StoreOffer>& skus) {
  // The list is built anew from each answer, while prices already in dictProductCurrency are kept.
  _products.clear();
  for (const StoreOffer& offer : skus) {
    _products.push_back(offer.id);
    AddCurrency(offer);
  }
  // Purchases that come with the answer are delivered once the products and prices are in.
  for (const StorePurchase& purchase : purchases) PurchaseDelivery::instance->Deliver(purchase);
  RefreshProducts();
}

/// The first price stays: nobody pays another one than he has seen.
void InAppShop::AddCurrency(const StoreOffer& offer) {
  const std::string sign = ScriptLocalization::GetOr("Lobby_ShopCoins/currency_code_" + offer.currency, offer.currency);
  // The store counts in millionths, so 4990000 becomes 4.99; the division is done in double, and
  // only the result is narrowed to float.
  dictProductCurrency.try_emplace(offer.id, static_cast<float>(static_cast<double>(offer.priceMicros) / 1e6), sign);
}

std::string InAppShop::ConverctCurrency(const std::string& id) const {
  const auto found = dictProductCurrency.find(id);
  return found == dictProductCurrency.end() ? "" : Join(found->second.price, " ", found->second.code);
}

float InAppShop::GetCurrencyPrice(const std::string& id) const {
  const auto found = dictProductCurrency.find(id);
  return found == dictProductCurrency.end() ? 0 : found->second.price;
}

std::string InAppShop::GetCurrencyCode(const std::string& id) const {
  const auto found = dictProductCurrency.find(id);
  return found == dictProductCurrency.end() ? "" : found->second.code;
}

float InAppShop::GetIAPCost(const std::string& id) const {
  for (const auto* list : {&starterPackIAPs, &accountVipIAPs, &productIAPs})
    if (const auto found = std::ranges::find(*list, id, &iapInfo::id); found != list->end()) return found->cost;
  return 0;
}

// --- Buying ---

void InAppShop::buyProductCoinsWithID(const std::string& id) {
  const Ref<InAppProduct> tile = InAppShopUI::instance->FindTile(id);
  // A tile with no place among the store's products cannot be bought. No purchase starts, so the
  // flag is cleared here instead of in FreeScreen().
  if (!tile || tile->nomProduct < 0) {
    settings::seichasPokupaemInapi = false;
    return;
  }
  Cover(true);
  BuyIap(id);
  ActivityIndicator::activEnabled = true;
  RefreshProducts();
}

void InAppShop::BuyIap(const std::string& id) {
  // Kept before the store is called, so that its answer can be matched with this request.
  _payload = NewPayload();
  DeviceStore::Purchase(id, _payload);
}

void InAppShop::purchaseFailedEvent(const std::string& error, StoreRefusal refusal) {
  Log::Info("nothing was bought: ", error);
  // The failure carries no payload, so the screen is freed for whatever purchase was waiting.
  FreeScreen();
  PurchaseDelivery::instance->ConsumeAgain();
  // Paid, and yet not his: the store tells what is open.
  if (refusal == StoreRefusal::AlreadyOwned) DeviceStore::QueryInventory(arrKeyProducts);
}

void InAppShop::FreeScreenOf(const StorePurchase& purchase) {
  // An empty _payload means that nobody waits; without that test a purchase that carries no
  // payload would match it. A purchase with a different payload leaves the screen as it is.
  if (!_payload.empty() && purchase.payload == _payload) FreeScreen();
}

void InAppShop::FreeScreen() {
  // Cleared so that the same purchase, should it come again, no longer frees a screen taken by
  // something else.
  _payload.clear();
  settings::seichasPokupaemInapi = false;
  Cover(false);
  DisablelIndictator();
}

void InAppShop::DisablelIndictator() {
  ActivityIndicator::activEnabled = false;
  RefreshProducts();
}

void InAppShop::TellThatItComesLater() {
  if (controllerMenu::thisScript) controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Bank/ComesLater"));
}

void InAppShop::TellThatItWaitsForTheLobby() {
  if (GameplayNotificationController::instance)
    GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Bank/WaitsForLobby"), 0,
                                                                 TypeOfNotification::Default, false);
}

void InAppShop::TellThatItIsRefused(const std::string& order) {
  if (WindowConfirmWindow::instance)  // until he has written it down
    WindowConfirmWindow::instance->ShowInfoWindow(Fill(ScriptLocalization::Get("Bank/Refused"), {order}),
                                                  ScriptLocalization::Get("Lobby/Ok"), {});
}
