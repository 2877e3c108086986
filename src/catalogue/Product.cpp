/*
 * Names the fields of a product that its asset describes, chain links included.
 */
#include "catalogue/Product.h"

#include "engine/core/Describe.h"

DESCRIBE(Product, Asset) {
  field("id", &Product::id);
  field("rare", &Product::rare);
  field("prevProduct", &Product::prevProduct);
  field("nextProduct", &Product::nextProduct);
}
