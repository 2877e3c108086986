/*
 * Repairs worn products for money, singly or all at once, and refreshes the product buttons and
 * the lobby's wearables afterwards. The single button works out its price again at the tap. The
 * other one pays the totals and repairs the list gathered by its last SetButton, so SetButton must
 * run before FixAll. The damage button does the opposite and wears the selected product down by a
 * typed amount.
 */
#include "market/buying/RepairButtons.h"

#include <cmath>

#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVUtils.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/PriceTags.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/stats/InfoPanelChoice.h"

DESCRIBE(MarketFixButton, Component) {
  FIELD(holder).Required();
  FIELD(fixPrice).Required();
  OPERATION(OnClick);
}

DESCRIBE(MarketFixAllButton, Component) {
  FIELD(holder).Required();
  FIELD(cashFixPrice).Required();
  FIELD(goldFixPrice).Required();
  OPERATION(OnClick);
}

DESCRIBE(MarketDamageButton, Component) {
  FIELD(uiInput).Required();
  OPERATION(Damage);
}

namespace {

// A product whose maximum durability is zero or less does not wear, so it never counts as damaged.
bool NeedsRepair(const Product& product) {
  return product.GetMaxDurability() > 0 && product.GetCurrentDurability() < product.GetMaxDurability();
}

/// Nobody uses the earlier levels of what he has improved.
bool IsInUse(const Ref<Product>& product) {
  return product->Purchased() && ZAVUtils::FindLastBuyProduct(product) == product;
}

// Rounds up, so a fraction is never given away: a maxFixPrice of 90 and a factor of 0.25 make
// 22.5, which costs 23.
int RepairPrice(const Product& product) {
  return static_cast<int>(std::ceil(product.maxFixPrice * product.GetCurrentTakeAwayDurabilityPercent()));
}

}  // namespace

void MarketFixButton::SetButton() {
  const Ref<Product> product = MarketControllerUI::instance->selectedProduct();
  // The order matters: an empty selection ends the test before the product is read.
  const bool isShown = product && product->Purchased() && NeedsRepair(*product);
  if (isShown) fixPrice->SetPticeTag(RepairPrice(*product), product->fixPriceMoneyType);
  holder->object.SetActive(isShown);
}

void MarketFixButton::Fix() {
  const MarketControllerUI& market = *MarketControllerUI::instance;
  const Product& product = *market.selectedProduct();
  // Tested again at the tap, so that a product which is whole by now is not paid for.
  if (!NeedsRepair(product)) return object.SetActive(false);
  // Spans payment and repair. If the money cannot be spent, the bank opens for that currency and
  // the repair is not reached.
  const StoreTransaction transaction;
  if (!settings::SpendMoney(RepairPrice(product), product.fixPriceMoneyType))
    return MarketControllerUI::OpenBank(product.fixPriceMoneyType);
  DurabilityManager::Fix(product);

  // Read before the refreshes below, so the window is shown anew only if it was open when the tap
  // came.
  const bool wasWindowOpen = market.additionalInfoContainer->isActive;
  market.productsPanel->ResetEquippedProductButton();
  controllerMenu::thisScript->InitLobbyWearableGraphicManager();  // what is broken is not worn
  if (wasWindowOpen) market.additionalInfoContainer->ShowSelectedProduct();
}

void MarketFixAllButton::SetButton() {
  // Without this, a second call would add the same products and prices again.
  Clear();
  for (const Ref<Product>& product : ProductConfig::instance->products) {
    if (!IsInUse(product) || !NeedsRepair(*product)) continue;
    // Each price is rounded up before it is added, so two repairs at 10.2 cost 22 and not 21. Any
    // currency but gold goes into the cash total.
    damagedProducts.push_back(product);
    (product->fixPriceMoneyType == MoneyType::Gold ? fixAllGoldPrice : fixAllCashPrice) += RepairPrice(*product);
  }
  if (fixAllCashPrice > 0) cashFixPrice->SetPticeTag(fixAllCashPrice, MoneyType::Cash);
  if (fixAllGoldPrice > 0) goldFixPrice->SetPticeTag(fixAllGoldPrice, MoneyType::Gold);
  // Comes after both tags are shown or hidden, so the grid works from their final state.
  cashFixPrice->object.Parent()->Find<Grid>()->LayOut();
  holder->object.SetActive(fixAllCashPrice > 0 || fixAllGoldPrice > 0);
}

void MarketFixAllButton::Clear() {
  cashFixPrice->Hide();
  goldFixPrice->Hide();
  fixAllCashPrice = fixAllGoldPrice = 0;
  damagedProducts.clear();
}

void MarketFixAllButton::FixAll() {
  if (damagedProducts.empty()) return;
  // Both currencies are checked before either is spent. With enough cash but too little gold, the
  // gold bank opens and the cash stays.
  if (!settings::CanAfford(fixAllCashPrice, MoneyType::Cash)) return MarketControllerUI::OpenBank(MoneyType::Cash);
  if (!settings::CanAfford(fixAllGoldPrice, MoneyType::Gold)) return MarketControllerUI::OpenBank(MoneyType::Gold);
  const StoreTransaction transaction;
  if (fixAllCashPrice > 0) settings::SpendMoney(fixAllCashPrice, MoneyType::Cash);
  if (fixAllGoldPrice > 0) settings::SpendMoney(fixAllGoldPrice, MoneyType::Gold);
  for (const Ref<Product>& product : damagedProducts)
    if (product) DurabilityManager::Fix(*product);

  MarketControllerUI::instance->productsPanel->ResetAllProductButton();
  MarketControllerUI::instance->mainButtons->SetMainButtons();
  controllerMenu::thisScript->InitLobbyWearableGraphicManager();
}

void MarketDamageButton::Damage() {
  const Ref<Product> product = MarketControllerUI::instance->selectedProduct();
  const std::optional<int> hundreds = ReadInt(uiInput->Value());
  if (!product || !product->Purchased() || !hundreds) return;
  // An input of 3 does 300 of damage; text that gives no number has already returned above.
  DurabilityManager::Damage(*product, 100.0f * *hundreds);
  MarketControllerUI::instance->productsPanel->ResetEquippedProductButton();
}
