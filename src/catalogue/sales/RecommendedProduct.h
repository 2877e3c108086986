#pragma once

#include <vector>

#include "engine/core/Ref.h"

class Product;

/// Ways to choose what the shop suggests.
namespace RecommendedProduct {

using Products = std::vector<Ref<Product>>;

class SelectHandlerAbstract {
 public:
  int Count = 1;

  virtual ~SelectHandlerAbstract() = default;
  /// At most `Count` of those that can be bought.
  virtual Products GetProduct(const Products& products) const = 0;
};

/// What follows the last one that the player owns; where that is too few, what stands just before it too.
class SelectHandlerNext : public SelectHandlerAbstract {
 public:
  Products GetProduct(const Products& products) const override;
};

class SelectHandlerRandom : public SelectHandlerAbstract {
 public:
  Products GetProduct(const Products& products) const override;
};

}  // namespace RecommendedProduct
