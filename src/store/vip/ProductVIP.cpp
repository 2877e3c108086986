/*
 * Adds the bought count as VIP days; the default -1 becomes 1.
 */
#include "store/vip/ProductVIP.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "store/vip/ManagerVip.h"

DESCRIBE(ProductVIP, Product) {}

void ProductVIP::BuyProduct(int count) { ManagerVip::AddDays(std::max(count, 1)); }
