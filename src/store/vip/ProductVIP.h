#pragma once

#include "catalogue/products/Product.h"

/// Days of a VIP account, from the shop. They can be bought again and again.
class ProductVIP : public Product {
 public:
  bool equippable() const override { return false; }
  bool Purchased() const override { return false; }
  void BuyProduct(int count = -1) override;
};
