/*
 * Holds the bought ids in memory, read from one stored JSON list when the instance is built. Each
 * thread gets its own instance on its first GetInstance call, so changes made in one are not seen
 * in another's list. Adding and removing touch memory only; Save writes them out.
 */
#include "catalogue/products/ProductStorage.h"

#include <algorithm>

#include "engine/text/Json.h"
#include "foundation/storage/ZAVStorage.h"

ProductStorage& ProductStorage::GetInstance() {
  thread_local ProductStorage instance;
  return instance;
}

void ProductStorage::Load() {
  const std::optional<Json> list = ReadJson(ZAVStorage::Get<std::string>(KEY_PURCHASED_PRODUCTS_IN_STORAGE));
  // Missing or malformed text leaves the list empty, and entries that aren't strings are skipped.
  if (!list || !list->is_array()) return;
  for (const Json& id : *list)
    if (id.is_string()) AddProduct(id);
}

bool ProductStorage::RemoveProduct(std::string_view id) {
  const auto found = std::ranges::find(_purchasedProducts, id);
  if (found == _purchasedProducts.end()) return false;
  // Duplicates are possible: removing "a" from a, b, a leaves b, a, and ContainsProduct still
  // finds it.
  _purchasedProducts.erase(found);
  return true;
}

bool ProductStorage::ContainsProduct(std::string_view id) const {
  return std::ranges::find(_purchasedProducts, id) != _purchasedProducts.end();
}

void ProductStorage::Save() const {
  if (_purchasedProducts.empty()) return;
  ZAVStorage::Set<std::string>(KEY_PURCHASED_PRODUCTS_IN_STORAGE, WriteJson(_purchasedProducts), true);
}
