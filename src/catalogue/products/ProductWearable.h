#pragma once

#include "catalogue/products/Product.h"

/// Armour, boots, clothes and hats.
// STAND-IN: only the figures of the tables; nothing is worn
class ProductWearable : public Product {
 public:
  float reducePercent = 0;  // of the damage, as a fraction
  int armorStrength = 0;
  float effectiveHealth = 0;
};
