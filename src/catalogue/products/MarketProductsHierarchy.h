#pragma once

#include <string>
#include <vector>

#include "engine/core/content/Resources.h"

struct MarketCategory {
  std::string name;
  std::string dafaultSubcategory;
  std::vector<std::string> subCategories;

  std::string GetPath() const { return "Product/" + name; }
};

/// The folders of the catalogue, in the order in which they are loaded and shown: the resource "MarketFolders".
class MarketProductsHierarchy : public Asset {
 public:
  std::vector<MarketCategory> marketCategories;
};

/// Names a product, or without an id a whole folder.
struct SellectedProduct {
  std::string path;
  std::string category;
  std::string productId;
  int graid = 0;  // nothing reads this yet
};

/// What a mode hands out.
struct ProductSet {
  std::string name = "ProductSet";
  std::vector<SellectedProduct> products;

  /// The category as one entry, or each of its folders; none twice.
  void addAllSubCategory(const MarketCategory& category, bool withoutSubCatalog);
};
