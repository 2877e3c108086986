#include "catalogue/products/ProductWearable.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductWearable, Product) {
  FIELD(reducePercent);
  FIELD(armorStrength);
  FIELD(effectiveHealth);
}
