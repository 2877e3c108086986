#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The ids of what was bought, as one stored list.
class ProductStorage {
 public:
  static constexpr std::string_view KEY_USE_NEW_STORAGE = "keyUseNewStorage";
  static constexpr std::string_view KEY_PURCHASED_PRODUCTS_IN_STORAGE = "keyPurchasedProductsInStorage";

  static ProductStorage& GetInstance();

  void AddProduct(std::string id) { _purchasedProducts.push_back(std::move(id)); }
  /// Its first entry.
  bool RemoveProduct(std::string_view id);
  bool ContainsProduct(std::string_view id) const;
  /// An empty list leaves the stored one as it is.
  void Save() const;

 private:
  ProductStorage() { Load(); }
  void Load();

  std::vector<std::string> _purchasedProducts;
};
