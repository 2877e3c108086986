#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/outside/DeviceStore.h"

/// Brings each purchase that the device's store reports to its end: the backend confirms the receipt, InAppShop hands
/// over what was paid, and the store is told, so that it can be bought again. What stops on the way stays open in the
/// store, which reports it anew at the next start; what was handed over is remembered, so that nobody gets it twice.
class PurchaseDelivery : public Component {
 public:
  static thread_local Ref<PurchaseDelivery> instance;

  /// However often one is reported.
  void Deliver(const StorePurchase& purchase);
  /// The store may take again what it refused to consume.
  void ConsumeAgain();

  void Wake() override;

 private:
  Routine Carry(StorePurchase purchase);
  void HandOver(const StorePurchase& purchase);

  void Consume(const StorePurchase& purchase);
  void Ask(StorePurchase purchase);
  void OnConsumed(const StorePurchase& purchase);
  void OnConsumeFailed(const std::string& error);

  std::set<std::string> _underWay;  // their tokens
  std::vector<StorePurchase> _productsToConsume;
  bool _isConsuming = false;     // the store has not answered yet
  int _consumeFailureCount = 0;  // since it last had nothing to consume
};
