#include "catalogue/products/Product.h"

#include "engine/core/content/Describe.h"

DESCRIBE(Product, Asset) {
  FIELD(id);
  FIELD(nameForAnalytics);
  FIELD(priceIn);
  FIELD(price);
  FIELD(rare);
  FIELD(level);
  FIELD(sortWeight);
  FIELD(maxDurability);
  FIELD(maxFixPrice);
  FIELD(fixPriceMoneyType);
  FIELD(prevProduct);
  FIELD(nextProduct);
}
