/*
 * Takes a purchase from the store's report to its consumption. Deliver starts one Carry for each
 * token; Carry asks the backend until it gets an answer, and HandOver then gives the goods and
 * writes down the token. From there the purchase joins a queue that is consumed one at a time,
 * each answer of the store leading to the next request. A token already written down skips all
 * this and goes straight to Consume.
 */
#include "store/purchases/PurchaseDelivery.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "social/friends/ServerResponse.h"
#include "store/bank/InAppShop.h"

DESCRIBE(PurchaseDelivery, Component) {}

thread_local Ref<PurchaseDelivery> PurchaseDelivery::instance;

namespace {

constexpr int mostConsumeFailures = 8;
constexpr double secondsBetweenTries = 10;
constexpr double patience = 5;  // seconds, of who waits before a covered screen

/// The tokens of what was handed over, each with "," behind it. All are kept: the store may report one late, and twice.
constexpr StoredValue<std::string> handedOver{"DeliveredPurchases"};

bool IsHandedOver(const std::string& token) { return std::string(handedOver).find(token + ",") != std::string::npos; }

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
  if (IsHandedOver(purchase.token)) return Consume(purchase);
  // A second report of a token that is still being carried inserts nothing, and so starts no
  // second routine.
  if (_underWay.insert(purchase.token).second) StartRoutine(Carry(purchase));
}

// Takes the purchase by value, because the routine outlives the call that started it.
Routine PurchaseDelivery::Carry(StorePurchase purchase) {
  bool isTold = false;
  // May run after every failed try: the screen is freed each time, but the message comes only
  // once.
  const auto letHimGoOn = [&] {
    InAppShop::instance->FreeScreenOf(purchase);
    if (!std::exchange(isTold, true)) InAppShop::TellThatItComesLater();
  };
  // The wait stands in the loop's last part, so the first try is made at once and only later ones
  // come after ten seconds.
  for (;; co_await Seconds(secondsBetweenTries)) {
    std::optional<int> answer;
    if (ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer)) {
      const auto request = ZAVServer::Post(ClaimOf(purchase));
      const std::function<bool()> isLongEnough = [request, end = Clock::RealTime() + patience] {
        return request->isDone || Clock::RealTime() > end;
      };
      co_await Until{isLongEnough};
      // After five seconds the player may go on, but the same request is still awaited; no second
      // one is sent beside it.
      if (!request->isDone) letHimGoOn();
      co_await request;
      answer = ReadInt(ZAVServer::Result(request).value_or(""));
    }
    if (answer == static_cast<int>(ServerResponse::Successful)) break;
    // An answer other than success is final for this run of the routine. Without a readable
    // number, as when the connection fails, the loop tries again.
    if (answer) {
      Log::Warning("The backend refuses ", purchase.order, " for ", purchase.product, ": ",
                   static_cast<ServerResponse>(*answer));
      InAppShop::instance->FreeScreenOf(purchase);
      InAppShop::TellThatItIsRefused(purchase.order);
      _underWay.erase(purchase.token);
      co_return;
    }
    letHimGoOn();
  }
  InAppShop::instance->FreeScreenOf(purchase);  // a match may go on for long before the lobby comes back
  co_await InAppShop::instance->WaitLoadingInAppUI(purchase.product);
  HandOver(purchase);
  // Released only after HandOver, so that reports arriving while the lobby is awaited do not start
  // the delivery again.
  _underWay.erase(purchase.token);
}

/// The goods and the memory of them reach the disk together.
void PurchaseDelivery::HandOver(const StorePurchase& purchase) {
  {
    const StoreTransaction transaction;
    // Goods that were not given are neither remembered nor consumed, so a later report can try
    // again.
    if (!InAppShop::instance->productWithIdBuySuccessful(purchase)) return;
    handedOver = std::string(handedOver) + purchase.token + ",";
  }
  // Stands outside the block, so that the transaction has ended before Consume flushes.
  Consume(purchase);
}

// --- Back to the shelf ---

/// What is not on the disk yet may still be lost, and only the store could give it again.
void PurchaseDelivery::Consume(const StorePurchase& purchase) {
  if (!Preferences::Flush()) return;
  // A purchase reported twice is queued once.
  if (std::ranges::count(_productsToConsume, purchase.token, &StorePurchase::token) == 0)
    _productsToConsume.push_back(purchase);
  if (!_isConsuming) Ask(_productsToConsume.front());
}

// Takes a copy, as OnConsumed erases the queue's own entry and a reference into the queue would
// not outlive that.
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
  // Each failure leads here at once, so the limit is what ends the retries: the eighth failure in
  // a row asks no more. The count goes back to 0 when the queue has been emptied.
  if (!_isConsuming && !_productsToConsume.empty() && _consumeFailureCount < mostConsumeFailures)
    Ask(_productsToConsume.back());
}
