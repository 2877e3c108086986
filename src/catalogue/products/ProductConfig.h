#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class Product;

/// The catalogue: every product that there is.
// STAND-IN: only the look-up by id
class ProductConfig : public Component {
 public:
  static thread_local Ref<ProductConfig> instance;
  /// All products are there, with what the downloaded tables say of them.
  static thread_local bool initialized;

  std::map<std::string, Ref<Product>> allProducts;  // by id

  /// None for an id that the catalogue does not know.
  static Ref<Product> GetProduct(const std::string& id);

  void Wake() override;

 private:
  void LoadAllProducts();
};
