#pragma once

#include "engine/core/content/Resources.h"
#include "engine/text/Enums.h"
#include "foundation/storage/settings.h"

NAMED_ENUM(RareType, Common = 0, Uncommon = 1, Rare = 2, Epic = 3, Legendary = 4, Airdrop = 5, Unique = 6);

/// An entry of the catalogue. The levels of an upgrade are products of their own, linked in a chain. The tables of the
/// configuration server overwrite much of what is authored.
// STAND-IN: only what the tables fill; nothing is bought, owned, rented or worn out
class Product : public Asset {
 public:
  std::string id;
  std::string nameForAnalytics;
  MoneyType priceIn = MoneyType::Cash;
  int price = 0;
  RareType rare = RareType::Common;
  int level = 0;             // its tier
  float sortWeight = 0;      // smaller ones stand first in the shop
  float maxDurability = -1;  // 0 and less: it never wears out
  int maxFixPrice = 500;
  MoneyType fixPriceMoneyType = MoneyType::Cash;
  Ref<Product> prevProduct;
  Ref<Product> nextProduct;

  virtual bool Purchased() const { return false; }
};
