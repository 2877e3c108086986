#include "store/purchases/PurchaseDelivery.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/text/Split.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "social/friends/ServerResponse.h"
#include "store/bank/InAppShop.h"

DESCRIBE(PurchaseDelivery, Component) {}

thread_local Ref<PurchaseDelivery> PurchaseDelivery::instance;

namespace {

constexpr int mostConsumeFailures = 8;
constexpr double secondsBetweenTries = 10;

/// The tokens of what was handed over, the latest last. The store may report one late, and twice.
constexpr StoredValue<std::string> handedOver{"DeliveredPurchases"};

std::vector<std::string> HandedOver() { return SplitFilled(std::string(handedOver), ','); }

void Remember(const std::string& token) {
  constexpr std::size_t mostRemembered = 200;
  std::vector<std::string> tokens = HandedOver();
  tokens.push_back(token);
  if (tokens.size() > mostRemembered) tokens.erase(tokens.begin());
  std::string text;
  for (const std::string& each : tokens) text += each + ",";
  handedOver = text;
}

HttpForm ClaimOf(const StorePurchase& purchase) {
  return HttpForm()
      .Add("action", "claim_purchase")
      .Add("id", ZAVServer::idPlayer)
      .Add("receipt", purchase.receipt)
      .Add("signature", purchase.signature);
}

}  // namespace

void PurchaseDelivery::Wake() {
  instance = this;
  DeviceStore::purchaseSucceeded.Add(this, &PurchaseDelivery::Deliver);
  DeviceStore::consumePurchaseSucceeded.Add(this, &PurchaseDelivery::OnConsumed);
  DeviceStore::consumePurchaseFailed.Add(this, &PurchaseDelivery::OnConsumeFailed);
}

// --- To the player ---

void PurchaseDelivery::Deliver(const StorePurchase& purchase) {
  if (std::ranges::count(HandedOver(), purchase.token) > 0) return Consume(purchase);
  if (_underWay.insert(purchase.token).second) StartRoutine(Carry(purchase));
}

Routine PurchaseDelivery::Carry(StorePurchase purchase) {
  for (bool isFirstTry = true;; isFirstTry = false) {
    std::optional<int> answer;
    if (ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer)) {
      const auto request = ZAVServer::Post(ClaimOf(purchase));
      co_await request;
      answer = ReadInt(ZAVServer::Result(request).value_or(""));
    }
    if (answer == static_cast<int>(ServerResponse::Successful)) break;
    InAppShop::instance->FreeScreen();
    if (answer) {
      Log::Warning("The backend refuses ", purchase.order, " for ", purchase.product, ": ",
                   static_cast<ServerResponse>(*answer));
      _underWay.erase(purchase.token);
      co_return;
    }
    if (isFirstTry) InAppShop::TellThatItComesLater();
    co_await Seconds(secondsBetweenTries);
  }
  co_await InAppShop::instance->WaitLoadingInAppUI(purchase.product);
  HandOver(purchase);
  _underWay.erase(purchase.token);
}

/// The goods and the memory of them reach the disk together.
void PurchaseDelivery::HandOver(const StorePurchase& purchase) {
  {
    const StoreTransaction transaction;
    if (!InAppShop::instance->productWithIdBuySuccessful(purchase)) return;
    Remember(purchase.token);
  }
  Consume(purchase);
}

// --- Back to the shelf ---

void PurchaseDelivery::Consume(const StorePurchase& purchase) {
  if (std::ranges::count(_productsToConsume, purchase.token, &StorePurchase::token) == 0)
    _productsToConsume.push_back(purchase);
  if (!_isConsuming) Ask(_productsToConsume.front());
}

void PurchaseDelivery::Ask(StorePurchase purchase) {
  _isConsuming = true;
  DeviceStore::Consume(purchase);
}

void PurchaseDelivery::OnConsumed(const StorePurchase& purchase) {
  _isConsuming = false;
  std::erase_if(_productsToConsume, [&](const auto& each) { return each.token == purchase.token; });
  if (_productsToConsume.empty()) _consumeFailureCount = 0;
  else Ask(_productsToConsume.front());
}

void PurchaseDelivery::OnConsumeFailed(const std::string& error) {
  Log::Info("the store cannot take a purchase back: ", error);
  _isConsuming = false;
  ++_consumeFailureCount;
  ConsumeAgain();
}

void PurchaseDelivery::ConsumeAgain() {
  if (!_isConsuming && !_productsToConsume.empty() && _consumeFailureCount < mostConsumeFailures)
    Ask(_productsToConsume.back());
}
