#include "catalogue/products/ProductWearable.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductWearable, Product) {
  field("reducePercent", &ProductWearable::reducePercent);
  field("armorStrength", &ProductWearable::armorStrength);
  field("effectiveHealth", &ProductWearable::effectiveHealth);
}
