/*
 * Fills the larger info panels, whose rows are fixed widgets, and compares a product with the one
 * selected in the shop. SetInfo writes the texts, hands the figures to the ShowFigures of the
 * subclass, and then either rebuilds the strip of level buttons or moves the mark on it.
 * MarketProductInfo refreshes the panels that are open and closes them again, giving the list and
 * the mini panel back their place. The selected product is read from MarketControllerUI::instance,
 * so that must be set up before a comparison.
 */
#include "market/stats/MarketProductInfo.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/health/DamageType.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Ref.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/buying/UpgradeLevels.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/ProductStats.h"

DESCRIBE(MarketProductInfoPanel, Component) {
  FIELD(title);
  FIELD(description);
  FIELD(upgradesGrid);
  FIELD(upgradeButton);
}

DESCRIBE(MarketSkinInfoPanel, MarketProductInfoPanel) {}
DESCRIBE(MarketComsumableTextInfoPanel, MarketProductInfoPanel) {}

DESCRIBE(MarketGunInfoPanel, MarketProductInfoPanel) {
  FIELD(efficiencyInfo).Required();
  FIELD(fireRateInfo).Required();
  FIELD(spreadInfo).Required();
  FIELD(ammoInfo).Required();
  FIELD(durabilityInfo).Required();
}

DESCRIBE(MarketArmorInfoPanel, MarketProductInfoPanel) {
  FIELD(armorInfo).Required();
  FIELD(durabilityInfo).Required();
}

DESCRIBE(MarketComsumableInfoPanel, MarketProductInfoPanel) {
  FIELD(damageCount).Required();
  FIELD(areaCount).Required();
  FIELD(damageTypeLabel).Required();
  FIELD(damageTypeSprite).Required();
  FIELD(grenadesCount);
}

DESCRIBE(MarketWearableInfoPanel, MarketProductInfoPanel) {
  FIELD(armorCount).Required();
  FIELD(rareTypeLabel).Required();
  FIELD(armorCountADD);
  FIELD(rareTypeSprite).Required();
}

DESCRIBE(MarketProductInfo, Component) {
  FIELD(gunInfoPanel).Required();
  FIELD(comsumableInfoPanel).Required();
  FIELD(armorInfoPanel).Required();
  // May be unset, which is why the loops over Panels() test for null.
  FIELD(comsumableTextInfoPanel);
  OPERATION(HideInfoPanelButton);
}

namespace {

void ShowDurabilityRow(MarketInfoElement& row, const Product& product) {
  // A maximum of zero or less stands for a product that has no durability to show.
  if (product.GetMaxDurability() <= 0) return row.Hide();
  // Current durability is rounded up to whole hundreds: 4950 of 5000 reads 50 / 50. The bar shows
  // what is left, so with 0.25 taken away it stands at 0.75.
  row.SetInfo(Join(InHundreds(product.GetCurrentDurability()), " / ", product.GetMaxDurability() / 100),
              1 - product.GetCurrentTakeAwayDurabilityPercent());
}

}  // namespace

void MarketProductInfoPanel::SetInfo(Product& product, bool setUpgrades, bool needComparison) {
  // Stored before anything else, as both the rebuilt strip and the moved mark go by
  // currentProduct.
  currentProduct = product;
  if (title) title->text = ScriptLocalization::GetOr(Join("Market/", product.id, "_title"), NoPanelText);
  if (description) description->text = ScriptLocalization::GetOr(Join("Market/", product.id, "_info"), NoPanelText);
  // A comparison dereferences the selected product, so there must be one. Without a comparison the
  // product is set against itself and the differences come out as zero.
  ShowFigures(product, needComparison ? *MarketControllerUI::instance->selectedProduct() : product);
  // A rebuild ends the method here; the loop below just marks the buttons that already exist.
  if (setUpgrades) return SetUpgrades();
  for (const Ref<MarketUpgradeInfoButton>& level : upgradeButtonsList)
    level->Select(level->currentProduct == currentProduct);
}

void MarketProductInfoPanel::SetUpgrades() {
  // The exchange empties the list before the buttons are destroyed, so it does not keep references
  // to them, even if the method returns on the next test.
  for (const Ref<MarketUpgradeInfoButton>& level : std::exchange(upgradeButtonsList, {})) Destroy(level->object);
  if (!upgradesGrid || !upgradeButton) return;
  // Starts at the first level whichever one is shown, and follows nextProduct to the end: a chain
  // of three levels gives three buttons in that order.
  for (Ref<Product> level = currentProduct->GetFirstProduct(); level; level = level->nextProduct) {
    upgradeButtonsList.push_back(Copy(*upgradeButton, {.parent = &upgradesGrid->object}));
    upgradeButtonsList.back()->Init(this, *level);
  }
  // Laid out once, after the last button has been added.
  upgradesGrid->LayOut();
}

std::string MarketProductInfoPanel::CompareParametrs(float a, float b, float eps) {
  const float difference = std::abs(a - b);
  // The test for zero matters when eps is 0: equal values would pass the second test and come out
  // as -0. With an eps of 0.1, 130 against 100 gives +30, and 100.05 against 100 gives nothing.
  return difference == 0 || difference < eps ? "" : Join(a > b ? "+" : "-", Fixed(difference, 0));
}

// --- By kind ---

void MarketGunInfoPanel::ShowFigures(const Product& product, const Product& compared) {
  // Both must be weapons, or the cast throws std::bad_cast; a comparison therefore needs a weapon
  // selected in the shop.
  const auto &a = dynamic_cast<const ProductWeapon&>(product), &b = dynamic_cast<const ProductWeapon&>(compared);
  // Takes the figure as a pointer to member, so one lambda reads it from both weapons and scales
  // both bars by the same maximum.
  const auto compare = [&](MarketInfoElement& row, float ProductWeapon::* figure, float full) {
    row.SetInfoCompare(a.*figure, b.*figure, a.*figure / full, b.*figure / full, "", false);
  };
  compare(*efficiencyInfo, &ProductWeapon::efficiency, MarketController::maxEfficiencyGun);
  compare(*fireRateInfo, &ProductWeapon::fireRate, MarketController::maxFireRate);
  compare(*spreadInfo, &ProductWeapon::spread, MarketController::maxSpread);
  if (a.ammoNew.empty()) ammoInfo->Hide();
  else ammoInfo->SetInfo(a.ammoNew, 0);
  ShowDurabilityRow(*durabilityInfo, a);
}

void MarketArmorInfoPanel::ShowFigures(const Product& product, const Product& compared) {
  const float a = dynamic_cast<const ProductWearable&>(product).reducePercent,
              b = dynamic_cast<const ProductWearable&>(compared).reducePercent;
  // The reduction is a fraction: 0.25 is written as 25 % and fills a quarter of the bar. The row
  // depends on the shown product alone, so it is hidden even if the compared one does protect.
  if (a <= 0) armorInfo->Hide();
  else armorInfo->SetInfoCompare(a * 100, b * 100, a, b, " %", false);
  ShowDurabilityRow(*durabilityInfo, product);
}

void MarketComsumableInfoPanel::ShowFigures(const Product&, const Product& compared) {
  // The figures are read from the compared product, which is the shown one itself when SetInfo
  // runs without a comparison.
  const auto& grenade = dynamic_cast<const ProductComsumable&>(compared);
  damageCount->text = ToText(grenade.damage);
  areaCount->text = ToText(grenade.area);
  damageTypeSprite->sprite = Join("DamageType_", grenade.damageType);
  damageTypeLabel->text = ScriptLocalization::Get(Join("Market/DamageType_", grenade.damageType));
  if (grenadesCount) grenadesCount->text = ToText(grenade.Count());
}

void MarketWearableInfoPanel::ShowFigures(const Product& product, const Product& compared) {
  const int a = dynamic_cast<const ProductWearable&>(product).bonusHP,
            b = dynamic_cast<const ProductWearable&>(compared).bonusHP;
  // The main number belongs to the compared product and the addition leads to the shown one: 30
  // shown against 20 selected reads 20 and +10. The limit of 0.1 hides no real change, since whole
  // numbers differ by at least 1.
  armorCount->text = ToText(b);
  if (armorCountADD) armorCountADD->text = CompareParametrs(a, b, 0.1f);
  rareTypeSprite->sprite = Join("RareType_", product.rare);
  rareTypeLabel->text = ScriptLocalization::Get(Join("Market/RareType_", product.rare));
}

// --- In the shop ---

void MarketProductInfo::UpdateInfoPanel() {
  // Refreshes just the gun and armor panels, and of these the active ones. The strip is kept, and
  // the figures are compared with the selected product.
  for (const Ref<MarketProductInfoPanel>& each : {gunInfoPanel, armorInfoPanel})
    if (each->object.IsActiveSelf())
      each->SetInfo(*(_product ? _product : MarketControllerUI::instance->selectedProduct()), false, true);
}

bool MarketProductInfo::IsAnyPanelActive() const {
  return std::ranges::any_of(Panels(), [](const auto& each) { return each && each->object.IsActiveSelf(); });
}

void MarketProductInfo::HideInfoPanels() {
  const MarketProductsPanel& products = *MarketControllerUI::instance->productsPanel;
  // The list and the mini panel come back on even if no info panel was open.
  products.scrollView->object.SetActive(true);
  products.productMiniInfoPanel->object.SetActive(true);
  for (const Ref<MarketProductInfoPanel>& each : Panels())
    if (each) each->CloseInfoPanel();
}

void MarketProductInfo::HideInfoPanelButton() {
  HideInfoPanels();
  // HideInfoPanels switches the mini panel on but does not fill it; this call picks the right one
  // for the current product and also closes the additional window.
  MarketControllerUI::instance->miniInfoPanel->ShowMiniInfoPanel();
}
