#pragma once

#include "engine/core/Resources.h"
#include "engine/text/Enums.h"

NAMED_ENUM(RareType, Common = 0, Uncommon = 1, Rare = 2, Epic = 3, Legendary = 4, Airdrop = 5, Unique = 6);

/// An entry of the catalogue. The levels of an upgrade are products of their own, linked in a chain.
class Product : public Asset {
 public:
  std::string id;
  RareType rare = RareType::Common;
  Ref<Product> prevProduct;
  Ref<Product> nextProduct;

  virtual bool Purchased() const { return false; }
};
