#include "catalogue/products/ProductConfig.h"

#include "catalogue/products/Product.h"
#include "catalogue/tables/GetDataFromTables.h"
#include "catalogue/tables/ProductSettingsManager.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ProductConfig, Component) {}

thread_local Ref<ProductConfig> ProductConfig::instance;
thread_local bool ProductConfig::initialized = false;

Ref<Product> ProductConfig::GetProduct(const std::string& id) {
  if (!instance) return nullptr;
  const auto found = instance->allProducts.find(id);
  return found == instance->allProducts.end() ? nullptr : found->second;
}

void ProductConfig::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  LoadAllProducts();
  initialized = true;
}

void ProductConfig::LoadAllProducts() {
  for (const Ref<Product>& product : Resources::LoadAll<Product>("Product/")) {
    GetDataFromTables::SetProductData(*product, ProductSettingsManager::productSettingsDictionary(),
                                      ProductSettingsManager::weaponSettingsDictionary());
    allProducts[product->id] = product;
  }
}
