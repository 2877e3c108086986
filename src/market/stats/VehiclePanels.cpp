/*
 * Fills the panels that tell of a vehicle in the market. SetInfo and SetUpgradeInfo both end in
 * ShowFigures, which shows the vehicle's stats as rows next to those of its rival, and writes into
 * the labels what an upgrade would make of a figure. OwnFigures lets each panel add its own labels
 * to speed and strength. SetInfo has to come first, since ShowFigures reads the current product.
 */
#include "market/stats/VehiclePanels.h"

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Color.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "market/previews/CarInShopManager.h"
#include "market/previews/MarketPreviewController.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "market/stats/ProductStats.h"

DESCRIBE(MarketVehicleMiniInfoPanel, MarketMiniInfoPanel) {
  FIELD(speedCount).Required();
  FIELD(strengthCount).Required();
  FIELD(defaultTextColor);
  FIELD(improvedTextColor);
  FIELD(notForRace);
  FIELD(onlyForTitans).Required();
}

DESCRIBE(MarketCarMiniInfoPanel, MarketVehicleMiniInfoPanel) {
  FIELD(accelerationCount).Required();
  FIELD(controlCount).Required();
  FIELD(damageCount);
  FIELD(accelerationGO);
  FIELD(damageGO);
}

DESCRIBE(MarketTitanMiniInfoPanel, MarketVehicleMiniInfoPanel) {
  FIELD(mainWeaponCount).Required();
  FIELD(secondWeaponCount).Required();
}

void MarketVehicleMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  // The cast to a reference throws for a product that is no ProductCar.
  const auto& vehicle = dynamic_cast<const ProductCar&>(product);
  ShowFigures(nullptr);
  onlyForTitans->SetActive(vehicle.onlyForTitans);
  // Of the two notes at most one is shown; the one for titans goes first.
  if (notForRace) notForRace->SetActive(vehicle.notForRace && !vehicle.onlyForTitans);
}

void MarketVehicleMiniInfoPanel::SetUpgradeInfo(ProductVehicleUpgrade& upgrade) {
  const auto* next = dynamic_cast<const ProductVehicleUpgrade*>(upgrade.nextProduct.Get());
  // With the first level bought and a second one after it, the second is shown. A bought level
  // without a successor is shown itself.
  ShowFigures(upgrade.Purchased() && next ? next : &upgrade);
  if (const Ref<VehicleUpgradesPreviewer> previewer = MarketPreviewController::upgradePreviewer)
    previewer->ShowUpgradeOfType(upgrade.upgradeType, upgrade.FirstNotBuyedOrLastUpgradeNumber());
}

// Without an upgrade all the labels are emptied, which also removes what an earlier upgrade wrote
// there.
void MarketVehicleMiniInfoPanel::ShowFigures(const ProductVehicleUpgrade* upgrade) {
  const auto& vehicle = dynamic_cast<const ProductCar&>(*currentProduct);
  const auto* rival = dynamic_cast<const ProductCar*>(Rival().Get());
  // Without a rival, or with one that is no ProductCar, the rows get nothing to compare with.
  ShowRows(VehicleStats(vehicle), MiniRows, rival ? VehicleStats(*rival) : ProductStats());
  std::vector<Figure> figures = OwnFigures(vehicle);
  figures.push_back({UpgradeType::Body, strengthCount, vehicle.strength});
  figures.push_back({UpgradeType::Engine, speedCount, vehicle.speed});
  for (const auto& [type, label, value] : figures) {
    if (!label) continue;
    const bool isImproved = upgrade && upgrade->upgradeType == type;
    // A speed of 80 with a coefficient of 1.25 reads "100"; figures that the upgrade does not
    // touch stay empty.
    label->text = isImproved ? Fixed(value * upgrade->coef, 0) : "";
    label->color = isImproved ? improvedTextColor : defaultTextColor;
  }
}

void MarketCarMiniInfoPanel::SetInfo(Product& product) {
  MarketVehicleMiniInfoPanel::SetInfo(product);
  // The pointer turns into a bool: null, and so false, for everything but a tank.
  SwitchInfoForVehicleType(dynamic_cast<ProductTank*>(&product));
}

void MarketCarMiniInfoPanel::SwitchInfoForVehicleType(bool isTank) {
  // The captions are optional, and without both of them the labels are not switched either.
  if (!accelerationGO || !damageGO) return;
  accelerationGO->SetActive(!isTank);
  accelerationCount->object.SetActive(!isTank);
  damageGO->SetActive(isTank);
  if (damageCount) damageCount->object.SetActive(isTank);
}

auto MarketCarMiniInfoPanel::OwnFigures(const ProductCar& vehicle) const -> std::vector<Figure> {
  const auto* tank = dynamic_cast<const ProductTank*>(&vehicle);
  // One upgrade type improves a tank's damage and the acceleration of the others. Both labels get
  // the same value, and SwitchInfoForVehicleType decides which is seen.
  const float intake = tank ? tank->damage : vehicle.acceleration;
  return {{UpgradeType::Intake, accelerationCount, intake},
          {UpgradeType::Intake, damageCount, intake},
          {UpgradeType::Wheels, controlCount, vehicle.control}};
}

auto MarketTitanMiniInfoPanel::OwnFigures(const ProductCar& vehicle) const -> std::vector<Figure> {
  const auto* titan = dynamic_cast<const ProductTitan*>(&vehicle);
  // A vehicle that is no titan falls back on its acceleration and control.
  return {{UpgradeType::Intake, mainWeaponCount, titan ? titan->mainWeaponDamage : vehicle.acceleration},
          {UpgradeType::Wheels, secondWeaponCount, titan ? titan->additionalWeaponDamage : vehicle.control}};
}
