#include "catalogue/products/Product.h"

#include "engine/core/content/Describe.h"

DESCRIBE(Product, Asset) {
  field("id", &Product::id);
  field("nameForAnalytics", &Product::nameForAnalytics);
  field("priceIn", &Product::priceIn);
  field("price", &Product::price);
  field("rare", &Product::rare);
  field("level", &Product::level);
  field("sortWeight", &Product::sortWeight);
  field("maxDurability", &Product::maxDurability);
  field("maxFixPrice", &Product::maxFixPrice);
  field("fixPriceMoneyType", &Product::fixPriceMoneyType);
  field("prevProduct", &Product::prevProduct);
  field("nextProduct", &Product::nextProduct);
}
