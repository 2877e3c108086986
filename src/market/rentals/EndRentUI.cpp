/*
 * Tells the player which rentals have ended, and shows the time left on those still running. The
 * ended ids wait in a shared list that the window empties, both when it starts and when an ending
 * is announced. If the shop is open, its selection is remembered and the shop hidden; closing the
 * window by Hide opens it again there. Each id gets a card copied from an example, and the cards
 * are destroyed on closing.
 */
#include "market/rentals/EndRentUI.h"

#include <utility>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVExtensions.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(ProductUI, Component) {
  FIELD(title).Required();
  FIELD(description).Required();
  FIELD(texture).Required();
  FIELD(openMarketOnTap);
  OPERATION(OnClick);
}

DESCRIBE(EndRentUI, Component) {
  FIELD(holder).Required();
  FIELD(productUiExample).Required();
  FIELD(grid).Required();
  OPERATION(Hide);
}

DESCRIBE(RentedProductTimer, Component) { FIELD(timer).Required(); }

void ProductUI::Set(const std::string& productId) {
  if (const Ref<Product> product = ProductConfig::GetProduct(productId)) Set(*product);
}

void ProductUI::Set(Product& product) {
  currentProduct = product;
  title->text = product.GetLocalizationTitle();
  description->text = product.GetLocalizationInfo();
  texture->texture = ProductConfig::GetProductTexture(product);
}

void ProductUI::OnClick() {
  // The tap does nothing for a card without a product, or for one that is not available to buy.
  if (openMarketOnTap && currentProduct && currentProduct->availableForBuy)
    MarketController::Instance().ShowMarket(currentProduct);
}

// --- The window ---

void EndRentUI::Wake() {
  productUiExample->object.SetActive(false);
  holder->SetActive(false);
  RentProductManager::onEndRent.Add(this, &EndRentUI::OnEndRent);
}

void EndRentUI::TellOfEnded() {
  // Taking the list and leaving it empty means each ending is told once, whichever caller comes
  // first.
  const std::vector<std::string> productIds = std::exchange(RentProductManager::untold, {});
  if (productIds.empty()) return;
  // If more rentals end while the window is up and the shop still closed, this is skipped: the
  // selection saved earlier stays, and the new cards join the old.
  if (MarketController& market = MarketController::Instance(); market.marketOpened) {
    selectedProductInMarket = MarketControllerUI::instance->selectedProduct();
    // The lent copy is about to go.
    if (selectedProductInMarket && selectedProductInMarket->rented())
      selectedProductInMarket = selectedProductInMarket->rentedProductInfo()->originalProduct();
    market.HideMarket();
  }
  ShowProducts(productIds);
  holder->SetActive(true);
}

void EndRentUI::ShowProducts(const std::vector<std::string>& productIds) {
  for (const std::string& id : productIds) {
    ProductUI& card = Copy(*productUiExample, {.parent = &grid->object});
    card.object.SetActive(true);
    card.Set(id);
    currentProductUIs.push_back(card);
  }
  grid->LayOut();
}

void EndRentUI::Hide() {
  // Copied first, because Close clears the field. It is none if the shop was not open, and then no
  // shop appears.
  const Ref<Product> product = selectedProductInMarket;
  Close();
  if (product) MarketController::Instance().ShowMarket(product);
}

void EndRentUI::Close() {
  holder->SetActive(false);
  // The list is emptied here, so a second Close, as from OnDisable after Hide, finds no cards to
  // destroy.
  for (const Ref<ProductUI>& card : std::exchange(currentProductUIs, {})) Destroy(card->object);
  selectedProductInMarket = nullptr;
}

// --- The countdown ---

void RentedProductTimer::Init(Product& shown) {
  object.SetActive(shown.rented());
  if (!object.IsActive()) return;
  product = shown;
  // Without this, a timer set up again would have two routines writing to one label.
  _countdown.Stop();
  _countdown = StartRoutine(CountDown());
}

Routine RentedProductTimer::CountDown() {
  // Checked anew after every wait, so a product or rental that goes away within that second ends
  // the loop and leaves the label at zero.
  while (product && product->rentedProductInfo()) {
    timer->text = ZAVExtensions::SecondsToTimeLong(product->rentedProductInfo()->currentRentTime());
    co_await Seconds(1);
  }
  timer->text = "00:00:00";
}
