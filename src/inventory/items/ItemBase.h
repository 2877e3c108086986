#pragma once

#include "catalogue/products/Product.h"

/// Something that a player carries, made from a product.
// STAND-IN: only its product
class ItemBase : public Object {
 public:
  Ref<Product> Prototype;
};

// STAND-IN: nothing of its own
class ItemGrenade : public ItemBase {};
