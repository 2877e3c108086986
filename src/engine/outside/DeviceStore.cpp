/*
 * Plays the part of a store: it keeps a shelf of offers, at most one purchase that waits for a
 * decision, and a file of what was paid and not yet consumed. Purchase only sets the waiting one,
 * and Decide then refuses it or writes it to the file. QueryInventory and Consume read that file
 * anew when their answer runs. Events are raised through OutsideServices::Answer, never within the
 * call that asked. Shelf, waiting purchase and failure count live in memory for each thread, while
 * the file outlasts them.
 */
#include "engine/outside/DeviceStore.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/ServiceKeys.h"
#include "engine/outside/OutsideServices.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"

thread_local Event<> DeviceStore::billingSupported;
thread_local Event<const std::string&> DeviceStore::billingNotSupported;
thread_local Event<const std::vector<StorePurchase>&, const std::vector<StoreOffer>&>
    DeviceStore::queryInventorySucceeded;
thread_local Event<const std::string&> DeviceStore::queryInventoryFailed;
thread_local Event<const StorePurchase&> DeviceStore::purchaseSucceeded;
thread_local Event<const std::string&, StoreRefusal> DeviceStore::purchaseFailed;
thread_local Event<const StorePurchase&> DeviceStore::consumePurchaseSucceeded;
thread_local Event<const std::string&> DeviceStore::consumePurchaseFailed;

namespace {

struct AskedPurchase {
  StoreOffer offer;
  std::string payload;
};

struct DeviceStoreState {
  std::vector<StoreOffer> shelf;
  std::optional<AskedPurchase> asked;
  int failures = 0;
};
thread_local DeviceStoreState deviceStore;

// The pointer leads into the shelf, so it holds only until Stock replaces that.
const StoreOffer* FindOffer(const std::string& id) {
  const auto found = std::ranges::find(deviceStore.shelf, id, &StoreOffer::id);
  return found == deviceStore.shelf.end() ? nullptr : &*found;
}

// Uses up one ordered failure for each question: after FailNext(2) it is true twice, then false.
// The first test keeps the count from sinking below zero.
bool FailsNow() { return deviceStore.failures > 0 && deviceStore.failures-- > 0; }

// --- What was paid and not consumed. It outlives the game, as the store's own servers would ---

std::filesystem::path OpenPurchases() { return Preferences::Folder() / "purchases.json"; }

/// Signed as the services know it today: they may have another key than on the day of the purchase.
StorePurchase Sign(const std::string& receipt) {
  // The fields are taken from the receipt's own text, so a purchase cannot differ from what its
  // signature covers.
  const Json fields = ReadJson(receipt).value();
  return {fields.at("product"),
          fields.at("token"),
          fields.at("order"),
          fields.at("payload"),
          receipt,
          ToHex(HmacSha1(ServiceKeys::Receipts(), receipt))};
}

// No file means that nothing is open. Only the receipts are read back, and Sign makes each
// signature anew with the present key.
std::vector<StorePurchase> LoadPurchases() {
  const std::optional<std::string> text = ReadFile(OpenPurchases());
  if (!text) return {};
  try {
    std::vector<StorePurchase> purchases;
    const Json entries = ReadJson(*text).value();
    for (const Json& entry : entries) purchases.push_back(Sign(entry.at("receipt")));
    return purchases;
  } catch (const std::exception&) {
    // A single unreadable entry is enough to get here. The whole file is then set aside, and the
    // store goes on as if nothing were open.
    Log::Error("The purchases of the device's store are damaged. They were kept as ",
               SetAside(OpenPurchases()).string());
    return {};
  }
}

// Writes the whole list in place of the old file, so callers load it, change it and hand all of it
// back.
void KeepPurchases(const std::vector<StorePurchase>& purchases) {
  Json list = Json::array();
  for (const StorePurchase& purchase : purchases)
    list.push_back({{"receipt", purchase.receipt}, {"signature", purchase.signature}});
  ReplaceFile(OpenPurchases(), WriteJson(list));
}

// The token is 16 random bytes, written as 32 hex digits. Consume finds a purchase by it, not by
// its product.
StorePurchase WritePurchase(const AskedPurchase& asked) {
  const Json fields{{"product", asked.offer.id},
                    {"token", ToHex(RandomBytes(16))},
                    {"order", "TEST-" + ToHex(RandomBytes(6))},
                    {"payload", asked.payload}};
  return Sign(WriteJson(fields));
}

// The lambda copies both values, since it runs after the caller's strings are gone.
void Refuse(const std::string& error, StoreRefusal refusal) {
  OutsideServices::Answer([=] { DeviceStore::purchaseFailed(error, refusal); });
}

}  // namespace

// --- What a game asks ---

void DeviceStore::Connect() {
  OutsideServices::Note("store: connect");
  OutsideServices::Answer([] { billingSupported(); });
}

void DeviceStore::QueryInventory(const std::vector<std::string>& ids) {
  OutsideServices::Note("store: inventory of ", ids.size(), " products");
  // The ids are copied for the later frame. Failures, shelf and file are looked at only when the
  // answer runs, so changes made in between count.
  OutsideServices::Answer([ids] {
    if (FailsNow()) return queryInventoryFailed("the store does not answer");
    std::vector<StoreOffer> offers;
    // Ids that are not on the shelf are left out without an error, so there may be fewer offers
    // than ids.
    for (const std::string& id : ids)
      if (const StoreOffer* offer = FindOffer(id)) offers.push_back(*offer);
    queryInventorySucceeded(LoadPurchases(), offers);
  });
}

void DeviceStore::Purchase(const std::string& id, const std::string& payload) {
  OutsideServices::Note("store: purchase ", id);
  const StoreOffer* offer = FindOffer(id);
  if (!offer) return Refuse("the store does not sell " + id, StoreRefusal::NotSold);
  // A product that is paid but not consumed is refused here, before the player is asked.
  if (std::ranges::count(LoadPurchases(), id, &StorePurchase::product) > 0)
    return Refuse(id + " is paid already", StoreRefusal::AlreadyOwned);
  // Nothing is answered yet: that is up to Decide. The offer is copied, as a new shelf would leave
  // the pointer dangling.
  deviceStore.asked = {*offer, payload};
}

void DeviceStore::Consume(const StorePurchase& purchase) {
  OutsideServices::Note("store: consume ", purchase.product);
  OutsideServices::Answer([purchase] {
    std::vector<StorePurchase> purchases = LoadPurchases();
    // An ordered failure is tested first and ends the condition, so nothing is erased then.
    // Otherwise no match for the token, as when the purchase was consumed before, is also a
    // failure.
    if (FailsNow() || std::erase_if(purchases, [&](const auto& each) { return each.token == purchase.token; }) == 0)
      return consumePurchaseFailed(purchase.product + " cannot be consumed");
    // The file is written before the game hears of success, so the product can be bought again
    // from within that event.
    KeepPurchases(purchases);
    consumePurchaseSucceeded(purchase);
  });
}

// --- The store's own side ---

void DeviceStore::Stock(std::vector<StoreOffer> shelf) { deviceStore.shelf = std::move(shelf); }

std::optional<StoreOffer> DeviceStore::Asked() {
  return deviceStore.asked ? std::optional(deviceStore.asked->offer) : std::nullopt;
}

// Ends the waiting purchase; without one it does nothing. The refusal counts only when it is not
// paid.
void DeviceStore::Decide(bool isPaid, StoreRefusal refusal) {
  if (!deviceStore.asked) return;
  if (!isPaid) {
    // The message needs the offer's id, so it is built before the waiting purchase is cleared.
    Refuse(Join(deviceStore.asked->offer.id, ": ", refusal), refusal);
    deviceStore.asked = std::nullopt;
    return;
  }
  const StorePurchase purchase = WritePurchase(*deviceStore.asked);
  std::vector<StorePurchase> purchases = LoadPurchases();
  purchases.push_back(purchase);
  // Kept before the answer is sent: if the game ends before that arrives, the next QueryInventory
  // still finds the purchase.
  KeepPurchases(purchases);
  deviceStore.asked = std::nullopt;
  OutsideServices::Answer([purchase] { purchaseSucceeded(purchase); });
}

void DeviceStore::FailNext(int questions) { deviceStore.failures = questions; }
