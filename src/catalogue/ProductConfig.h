#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class Product;

/// The catalogue: every product that there is.
class ProductConfig : public Component {
 public:
  static thread_local Ref<ProductConfig> instance;

  std::map<std::string, Ref<Product>> allProducts;  // by id

  /// None for an id that the catalogue does not know.
  static Ref<Product> GetProduct(const std::string& id);

  void Wake() override { instance = this; }
};
