#pragma once

#include "catalogue/products/Product.h"

NAMED_ENUM(GotchaChestType, Non = 0, Wooden = 1, Bronze = 2, Silvern = 3, Golden = 4);

/// Buying it adds to the chests that wait to be opened.
class ProductChest : public Product {
 public:
  GotchaChestType chestType = GotchaChestType::Non;
  int priorityInVip = 0;  // nothing reads this yet

  bool equippable() const override { return false; }
  bool Purchased() const override { return false; }
  bool CanBeGranted() const override;
  void BuyProduct(int count = -1) override;
};
