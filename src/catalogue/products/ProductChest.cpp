#include "catalogue/products/ProductChest.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductChest, Product) {
  FIELD(chestType);
  FIELD(priorityInVip);
}

// STAND-IN: true where there is a GotchaManager; until then no chest is sold
bool ProductChest::CanBeGranted() const { return false; }

// STAND-IN: GotchaManager::AddChest(chestType, std::max(count, 1)) is not called
void ProductChest::BuyProduct(int) {}
