#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Enums.h"

/// Something that the device's store sells.
struct StoreOffer {
  std::string id;
  int64_t priceMicros = 0;  // millionths of the currency
  std::string currency;     // its ISO code
};

/// What was paid.
struct StorePurchase {
  std::string product;
  std::string token;  // no other purchase has it
  std::string order;  // for the bill
  std::string payload;
  std::string receipt;    // all of this in one text
  std::string signature;  // of the receipt, by the store
};

NAMED_ENUM(StoreRefusal, Cancelled = 0, Declined = 1, NotSold = 2, AlreadyOwned = 3);

/// The device's store, which sells for real money. Here nobody pays: a purchase waits until Decide says how the player
/// and his bank answer. All else is as in a real store. Answers come late; and what was paid stays the player's,
/// whatever happens to the game, and cannot be bought again until the game has consumed it.
class DeviceStore {
 public:
  // --- What a game asks. Each call is answered by one of its events, in a later frame ---

  static void Connect();
  static thread_local Event<> billingSupported;
  static thread_local Event<const std::string&> billingNotSupported;

  /// What the store knows of these ids, and all purchases that are not consumed yet.
  static void QueryInventory(const std::vector<std::string>& ids);
  static thread_local Event<const std::vector<StorePurchase>&, const std::vector<StoreOffer>&> queryInventorySucceeded;
  static thread_local Event<const std::string&> queryInventoryFailed;

  /// The payload comes back in the receipt.
  static void Purchase(const std::string& id, const std::string& payload);
  static thread_local Event<const StorePurchase&> purchaseSucceeded;
  static thread_local Event<const std::string&, StoreRefusal> purchaseFailed;

  static void Consume(const StorePurchase& purchase);
  static thread_local Event<const StorePurchase&> consumePurchaseSucceeded;
  static thread_local Event<const std::string&> consumePurchaseFailed;

  // --- The store's own side, for the sheet that it shows, and for tests ---

  /// What it sells from now on.
  static void Stock(std::vector<StoreOffer> shelf);
  /// What the player is asked to pay for just now.
  static std::optional<StoreOffer> Asked();
  static void Decide(bool isPaid, StoreRefusal refusal = StoreRefusal::Cancelled);
  /// So many questions about the inventory or a consumption will fail.
  static void FailNext(int questions);
};
