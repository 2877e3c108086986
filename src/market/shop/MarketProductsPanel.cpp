/*
 * Fills the shop's tile grids, either from the product list of the selected category and
 * subcategory or from one car's parts and paints. A fill clears the old tiles, places and
 * initialises new ones in list order, and selects the first if none is selected by then. Between
 * fills the panels remember only a product id in `selected`, so a choice can be made before its
 * tile exists. The products panel also listens for rentals that end, moves the selection off the
 * tile concerned and hides it.
 */
#include "market/shop/MarketProductsPanel.h"

#include <algorithm>
#include <utility>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/ownership/RentProductManager.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/ZAVUtils.h"
#include "market/buying/MarketMainButtons.h"
#include "market/previews/MarketPreviewController.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductButton.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/MarketProductInfo.h"

DESCRIBE(MarketProductsPanel, MarketPanel) {
  FIELD(scrollView).Required();
  FIELD(productMiniInfoPanel).Required();
  FIELD(productInfoPanel).Required();
  FIELD(emptyNotice).Required();
}

DESCRIBE(MarketSuppliesPanel, MarketPanel) {
  FIELD(scrollView).Required();
  FIELD(grenadesGrid).Required();
  FIELD(medKitGrid).Required();
  FIELD(boostsGrid).Required();
}

namespace {

ProductConfig::Products ListedIn(const MarketControllerUI& market) {
  return ProductConfig::GetListSortProducts(market.selectedCategory(), market.selectedSubcategory());
}

// The cast is to a reference, so a button of another kind throws std::bad_cast instead of giving
// null.
MarketProductButton& AsTile(MarketButton& button) { return dynamic_cast<MarketProductButton&>(button); }

}  // namespace

// The event is static and outlasts the panel's enabled time, so Add and Remove must stay a
// matching pair with the same object and method.
void MarketProductsPanel::OnEnable() { RentProductManager::onEndRent.Add(this, &MarketProductsPanel::OnEndRent); }
void MarketProductsPanel::OnDisable() { RentProductManager::onEndRent.Remove(this, &MarketProductsPanel::OnEndRent); }

void MarketProductsPanel::InitButtons() {
  // The exchange empties `tuned` and hands back its car in one step. Coming back from parts and
  // paints thus selects that car's tile, while a later call finds null and keeps `selected`.
  if (const Ref<ProductCar> car = std::exchange(tuned, nullptr)) selected = car->id;
  ShowProducts(ListedIn(*marketControllerUI));
}

void MarketProductsPanel::ShowPartsAndPaints(ProductCar& car) {
  tuned = car;
  const std::vector<Ref<Product>> products = PartsAndPaints(car);
  // Parts are listed before paints, so the first selection is the body if the car has one,
  // otherwise the next part found.
  selected = products.front()->id;
  ShowProducts(products);
}

std::vector<Ref<Product>> MarketProductsPanel::PartsAndPaints(const ProductCar& car) {
  using enum UpgradeType;
  std::vector<Ref<Product>> found;
  // The order in braces is the order of the tiles. A part whose name yields no product is left
  // out.
  for (const UpgradeType part : {Body, Engine, Intake, Wheels})
    if (const Ref<Product> first = ProductConfig::GetProduct(UpgradesDictionary::GetNameForUpgradeOfType(part, car.id)))
      found.push_back(ZAVUtils::FindLastBuyProduct(first));
  // A paint names its car in targetId, so the whole product list is walked. The cast gives null
  // for other kinds, which are skipped before targetId is read.
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (const auto* skin = dynamic_cast<const ProductVehicleSkin*>(product.Get()); skin && skin->targetId == car.id)
      found.push_back(product);
  return found;
}

void MarketProductsPanel::ShowProducts(const std::vector<Ref<Product>>& products) {
  marketControllerUI->suppliesPanel->object.SetActive(false);
  object.SetActive(true);
  scrollView->object.SetActive(true);
  ClearButtons();
  // Both must be cleared between removing the old tiles and placing the new, or they would still
  // refer to tiles of the former list.
  selectedProductButton = equippedProductButton = nullptr;
  for (const Ref<Product>& product : products) SetProductButton(*product);
  emptyNotice->SetActive(panelButtons.empty());
  // An empty list ends here, because front() and the centring below need at least one tile.
  if (panelButtons.empty()) return ShowNoProduct();
  if (!selectedButton) panelButtons.front()->Select(true);
  buttonsGrid->LayOut();
  CenterOnSelectedButton();
}

void MarketProductsPanel::SetProductButton(Product& product) {
  // Counted before the new tile is placed, so the first gets 0. The index also staggers the fade:
  // tile 0 starts at once, tile 10 after 0.3 seconds.
  const int index = static_cast<int>(panelButtons.size());
  MarketProductButton& tile = AsTile(PlaceButton(*buttonsGrid, Padded(index, 3)));
  tile.InitProductButton(*this, product);
  tile.Appear(0.03f * index);
}

void MarketProductsPanel::ShowNoProduct() {
  selectedProduct = nullptr;
  productMiniInfoPanel->ShowMiniInfoPanel();
  marketControllerUI->previewController->Show(nullptr);
  marketControllerUI->mainButtons->SetMainButtons();
}

void MarketProductsPanel::CenterOnSelectedButton() {
  scrollView->ResetPosition();
  const int index = static_cast<int>(std::ranges::find(panelButtons, selectedButton) - panelButtons.begin());
  // Rounds the number of lines up: 20 tiles at 3 per line give 19 / 3 + 1 = 7, and 21 tiles give 7
  // as well.
  const int perLine = buttonsGrid->cellsPerLine, lines = (static_cast<int>(panelButtons.size()) - 1) / perLine + 1;
  const float shown = panel->clipSize.y / buttonsGrid->cellHeight;
  // The view stays at the top for the early tiles, and when all lines fit. The second test also
  // keeps the divisor below above zero.
  if (index <= perLine || lines <= shown) return;
  const int line = index / perLine;
  scrollView->SetDragAmount(0, Clamp01((line + 0.5f - shown / 2) / (lines - shown)));
}

void MarketProductsPanel::Select(const std::string& item, bool) {
  if (!item.empty()) selected = item;
}

void MarketProductsPanel::Unselect() {
  MarketPanel::Unselect();
  // Without this the next InitButtons would select the tuned car again instead of keeping
  // `selected`.
  tuned = nullptr;
  productInfoPanel->HideInfoPanels();
}

void MarketProductsPanel::ResetEquippedProductButton() {
  if (equippedProductButton) equippedProductButton->ResetProductButtonInfo(false);
  // Comes second so that a tile that is both equipped and selected ends up drawn with its upgrades
  // reset.
  if (selectedProductButton) selectedProductButton->ResetProductButtonInfo(true);
  productInfoPanel->UpdateInfoPanel();
}

void MarketProductsPanel::ResetAllProductButton() {
  for (const Ref<MarketButton>& button : panelButtons) AsTile(*button).ResetProductButtonInfo(false);
  productInfoPanel->UpdateInfoPanel();
}

// --- The end of a rental ---

void MarketProductsPanel::OnEndRent(const RentProductManager::Rentals& rentedProducts) {
  for (const auto& rental : rentedProducts)
    if (const Ref<Product> copy = rental->rentedProduct()) EndRent(*copy);
}

void MarketProductsPanel::EndRent(const Product& rentedProduct) {
  const Ref<MarketButton> ended = TileOf(rentedProduct);
  if (!ended) return;
  if (ended == selectedButton || ended == equippedProductButton) {
    const Ref<Product> equipped = MarketController::GetEquipedProduct(marketControllerUI->selectedSubcategory());
    // The equipped product takes over the selection if it has a tile here other than the ended
    // one; otherwise the first tile does.
    const Ref<MarketButton> next = equipped ? TileOf(*equipped) : nullptr;
    (next && next != ended ? next : panelButtons.front())->Select(true);
  }
  // The tile is hidden but stays in panelButtons, so the other tiles keep their indexes. The
  // selection has to move before this.
  ended->object.SetActive(false);
  buttonsGrid->LayOut();
  ResetAllProductButton();
}

// Compares ids, not objects, and gives null when the product has no tile in the current list.
Ref<MarketButton> MarketProductsPanel::TileOf(const Product& product) const {
  const auto found = std::ranges::find(panelButtons, product.id, [](const auto& tile) { return tile->id; });
  return found == panelButtons.end() ? nullptr : *found;
}

// --- Supplies ---

void MarketSuppliesPanel::InitButtons() {
  scrollView->object.SetActive(true);
  ClearButtons();
  // The number runs on across the three grids, because panelButtons holds the tiles of them all.
  for (const Ref<Product>& product : ListedIn(*marketControllerUI))
    AsTile(PlaceButton(GridFor(*product), Padded(std::ssize(panelButtons), 3))).InitProductButton(*this, *product);
  if (!selectedButton && !panelButtons.empty()) panelButtons.front()->Select(true);
  for (const Ref<Grid>& grid : {grenadesGrid, medKitGrid, boostsGrid, buttonsGrid}) grid->LayOut();
}

Grid& MarketSuppliesPanel::GridFor(const Product& product) const {
  // Boosts are asked for first, so a product that passes both casts goes to the boosts. Whatever
  // passes neither goes to the grenades.
  if (dynamic_cast<const ProductBoost*>(&product)) return *boostsGrid;
  return dynamic_cast<const ProductConsumableCooldown*>(&product) ? *medKitGrid : *grenadesGrid;
}

void MarketSuppliesPanel::Select(const std::string& item, bool) {
  if (!item.empty()) selected = item;
}

void MarketSuppliesPanel::UpdateSelectedButton() {
  if (selectedButton) AsTile(*selectedButton).InitProductButton(*this, *selectedProduct);
}
