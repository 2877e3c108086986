/*
 * Looks up products by id in the current catalogue; an unknown id, or no catalogue at all, gives
 * null.
 */
#include "catalogue/ProductConfig.h"

#include "catalogue/Product.h"
#include "engine/core/Describe.h"

DESCRIBE(ProductConfig, Component) {}

thread_local Ref<ProductConfig> ProductConfig::instance;

Ref<Product> ProductConfig::GetProduct(const std::string& id) {
  if (!instance) return nullptr;
  const auto found = instance->allProducts.find(id);
  return found == instance->allProducts.end() ? nullptr : found->second;
}
