/*
 * Once the product configuration is initialized, gives and equips one random skin, unless
 * tekNomSkin is set or the stored flag shows that this was done before.
 */
#include "catalogue/sales/RandomSkin.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/StoreTransaction.h"

DESCRIBE(RandomSkin, Component) {}

Routine RandomSkin::GiveOnce() {
  co_await Until{[] { return ProductConfig::initialized; }};
  if (settings::tekNomSkin == 0 && !ZAVStorage::Get<bool>(keyRandomSkin)) GiveRandomSkin();
}

void RandomSkin::GiveRandomSkin() {
  const StoreTransaction transaction;
  if (const Ref<Product> skin = MarketController::GetRandomSkinCanGiveRandom()) {
    MarketController::BuyProduct(*skin, true);
    MarketController::Equip(skin);
  }
  // Set even if no skin was found, so a later start does not try again.
  ZAVStorage::Set<bool>(keyRandomSkin, true);
}
