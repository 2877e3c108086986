/*
 * Two ways to pick up to Count products that can be bought. One keeps to the order of the given
 * list, the other draws by chance and then puts the drawn ones in order.
 */
#include "catalogue/sales/RecommendedProduct.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "foundation/ZAVExtensions.h"

namespace RecommendedProduct {

Products SelectHandlerNext::GetProduct(const Products& products) const {
  Products buyable;
  int sinceLastOwned = 0;
  for (const Ref<Product>& product : products) {
    if (product->Purchased()) sinceLastOwned = 0;
    if (!MarketController::CanBuyProduct(*product)) continue;
    buyable.push_back(product);
    if (++sinceLastOwned == Count) break;
  }
  // The clamp keeps the start within the list: a Count of 3 with two gathered gives both, and a
  // negative Count gives none.
  return {buyable.end() - std::clamp<std::ptrdiff_t>(Count, 0, std::ssize(buyable)), buyable.end()};
}

Products SelectHandlerRandom::GetProduct(const Products& products) const {
  Products buyable = products;
  std::erase_if(buyable, [](const Ref<Product>& product) { return !MarketController::CanBuyProduct(*product); });
  if (Count >= std::ssize(buyable)) return buyable;
  Products chosen = ZAVExtensions::Shuffle(buyable);
  chosen.resize(std::max(Count, 0));
  // Sorted after the cut, so the weight orders the chosen products but has no say in which are
  // chosen.
  std::ranges::stable_sort(chosen, {},
                           [](const Ref<Product>& product) { return product->GetFirstProduct().sortWeight; });
  return chosen;
}

}  // namespace RecommendedProduct
