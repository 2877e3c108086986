/*
 * Describes the catalogue's folder list and the sets that modes hand out, and fills such a set
 * from a category.
 */
#include "catalogue/products/MarketProductsHierarchy.h"

#include <algorithm>

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(MarketCategory) {
  FIELD(name);
  FIELD(dafaultSubcategory);
  FIELD(subCategories);
}

DESCRIBE(MarketProductsHierarchy, Asset) { FIELD(marketCategories).Required(); }

DESCRIBE_RECORD(SellectedProduct) {
  FIELD(path);
  FIELD(category);
  FIELD(productId);
  FIELD(graid);
}

DESCRIBE_RECORD(ProductSet) {
  FIELD(name);
  FIELD(products);
}

void ProductSet::addAllSubCategory(const MarketCategory& category, bool withoutSubCatalog) {
  const auto add = [&](const std::string& folder, std::string path) {
    // An entry counts as present by its category alone. Folder "Pistols" of category "Weapon" gets
    // the path "Product/Weapon/Pistols/", while a whole category has no slash at its end.
    if (std::ranges::find(products, folder, &SellectedProduct::category) == products.end())
      products.push_back({.path = std::move(path), .category = folder});
  };
  if (withoutSubCatalog) return add(category.name, category.GetPath());
  for (const std::string& folder : category.subCategories) add(folder, Join(category.GetPath(), "/", folder, "/"));
}
