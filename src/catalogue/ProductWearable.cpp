/*
 * Describes three fields of ProductWearable under their own names, with Product as the base.
 */
#include "catalogue/ProductWearable.h"

#include "engine/core/Describe.h"

DESCRIBE(ProductWearable, Product) {
  field("reducePercent", &ProductWearable::reducePercent);
  field("armorStrength", &ProductWearable::armorStrength);
  field("effectiveHealth", &ProductWearable::effectiveHealth);
}
