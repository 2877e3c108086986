#pragma once

#include <vector>

#include "engine/core/Component.h"

class InAppProduct;

/// The tiles of the bank.
// STAND-IN: it has none
class InAppShopUI : public Component {
 public:
  /// None before the bank was opened for the first time.
  static thread_local Ref<InAppShopUI> instance;

  std::vector<Ref<InAppProduct>> listProducts;

  void RefreshProducts();

  void Wake() override { instance = this; }
};
