/*
 * Buying passes the chest to GotchaManager: at least one, even for the default count of -1, and a
 * chest without a type cannot be granted.
 */
#include "catalogue/products/ProductChest.h"

#include "engine/core/content/Describe.h"
#include "progression/gacha/GotchaManager.h"

DESCRIBE(ProductChest, Product) {
  FIELD(chestType);
  FIELD(priorityInVip);
}

bool ProductChest::CanBeGranted() const { return chestType != GotchaChestType::Non; }
void ProductChest::BuyProduct(int count) { GotchaManager::instance().AddChest(chestType, std::max(count, 1)); }
