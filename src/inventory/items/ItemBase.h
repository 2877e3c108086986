#pragma once

#include "catalogue/products/Product.h"

/// Something that a player carries, made from a product.
class ItemBase : public Object {
 public:
  Ref<Product> Prototype;
};

class ItemGrenade : public ItemBase {};
