/*
 * Fills the pages of the window that tells all about a product. AdditionalInfoPanel::SetInfo runs
 * the steps that the pages share and leaves the rows to SetInfoElements, where each kind of page
 * casts the product and turns its stats into rows. Those casts are to references, so a page must
 * be given its own kind of product or std::bad_cast is thrown. The clothes page stands outside
 * this scheme and does its own showing and hiding.
 */
#include "market/stats/AdditionalInfoPanels.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/products/WeaponRecords.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"
#include "market/buying/UpgradeLevels.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "market/stats/ProductStats.h"
#include "market/stats/UIDiagram.h"

DESCRIBE(MarketMiniInfoPreview, Component) { FIELD(marketUpgradeInfoButton).Required(); }
DESCRIBE(AdditionalInfoPanel, MarketMiniInfoPanel) { FIELD(productPreview).Required(); }
DESCRIBE(WeaponAdditionaInfoPanel, AdditionalInfoPanel) { FIELD(uiDiagram).Required(); }
DESCRIBE(ArmorAdditionaInfoPanel, AdditionalInfoPanel) {}
DESCRIBE(GrenadesAdditionalInfoPanel, AdditionalInfoPanel) {}
DESCRIBE(BoostAdditionaInfoPanel, AdditionalInfoPanel) {}
DESCRIBE(HealthPackAdditionaInfoPanel, AdditionalInfoPanel) {}
DESCRIBE(MarketClothesAdditionaInfoPanel, MarketClothesMiniInfoPanel) { FIELD(miniInfoPlayerHolder).Required(); }

void MarketMiniInfoPreview::ShowPreview(Product& product) { marketUpgradeInfoButton->Init(nullptr, product); }

void AdditionalInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  productPreview->ShowPreview(product);
  SetInfoElements(product);
  // Switched on last, so the page appears with its model and rows already set.
  object.SetActive(true);
}

void AdditionalInfoPanel::Hide() {
  object.SetActive(false);
  ReturnAllInfoElements();
}

// --- Weapons ---

void WeaponAdditionaInfoPanel::SetInfoElements(const Product& product) {
  const auto& weapon = dynamic_cast<const ProductWeapon&>(product);
  // A pointer cast, because the last level of a chain may have no next product. Null then leads to
  // the plain rows below.
  const auto* next = dynamic_cast<const ProductWeapon*>(weapon.nextProduct.Get());
  if (weapon.Purchased() && next) SetInfoElementsCompare(weapon, *next);
  else ShowRows(WeaponStats(weapon, true), UpgradeRows);
  ShowDiagram(weapon);
}

void WeaponAdditionaInfoPanel::SetInfoElementsCompare(const ProductWeapon& a, const ProductWeapon& b) {
  // Adds one row for a stat at the owned level and at the next. Mind the order: the row takes now
  // before then, but GetDeltaString takes then before now.
  const auto compare = [this](const char* id, float now, float then, float full, const char* row = UpgradeRows.withBar,
                              const char* prefix = "") {
    AddinfoElementCompare(row, UpgradeRows.depth, id, now, then, full, GetDeltaString(then, now), true, prefix);
  };
  // The helper only adds rows, so those of the product shown before must go first.
  ReturnAllInfoElements();
  compare("Efficiency", a.efficiency, b.efficiency, MarketController::maxEfficiencyGun);
  // Decided by the owned level alone: with a maximum of 0 the row is left out, whatever the next
  // level has.
  if (a.GetMaxDurability() > 0)
    compare("Durability", InHundreds(a.GetMaxDurability()), InHundreds(b.GetMaxDurability()),
            MarketController::maxDurability);
  // Short-range weapons end here, with efficiency and perhaps durability as their only rows.
  if (a.weaponType == WeaponType::ShortRange) return;
  compare("Firerate", a.fireRate, b.fireRate, MarketController::maxFireRate);
  compare("Stability", a.spread, b.spread, MarketController::maxSpread);
  compare("DistanceEffeciency", a.effectiveDistance, b.effectiveDistance, MarketController::effectiveDistance);
  // A weapon without a scope counts as magnifying once, so gaining a 4x scope compares 1 with 4.
  compare("Scope", ScopeOf(a).value_or(1), ScopeOf(b).value_or(1), 10, UpgradeRows.noBar, "x");
  compare("AmmoCapacity", a.ammo, b.ammo, MarketController::maxAmmo, UpgradeRows.noBar);
}

void WeaponAdditionaInfoPanel::ShowDiagram(const ProductWeapon& weapon) {
  const auto& bands = weapon.effectiveDistanceSettings;
  std::vector<Vector2> points;
  // Points are pairs of percent and distance. If the first band starts further out than 0, a point
  // of full damage at 0 is put before it: bands of 80% at 10 and 40% at 50 give (100, 0), (80,
  // 10), (40, 50).
  if (!bands.empty() && bands[0].distance > 0) points.push_back({100, 0});
  for (const EffectiveDistanceSettings& band : bands) points.push_back({band.damegePercent, band.distance});
  uiDiagram->ShowDiagram(points);
  // A weapon without distance bands has no points, and its diagram is hidden.
  uiDiagram->object.SetActive(!points.empty());
}

// --- The rest ---

void ArmorAdditionaInfoPanel::SetInfoElements(const Product& product) {
  ShowRows(WearableStats(dynamic_cast<const ProductWearable&>(product), "%"), UpgradeRows);
}

void GrenadesAdditionalInfoPanel::SetInfoElements(const Product& product) {
  ShowRows(GrenadeStats(dynamic_cast<const ProductComsumable&>(product)), PlainRows);
}

void BoostAdditionaInfoPanel::SetInfoElements(const Product& product) {
  ShowRows(MedkitStats(dynamic_cast<const ProductConsumableCooldown&>(product)), PlainRows);
}

void HealthPackAdditionaInfoPanel::SetInfoElements(const Product& product) {
  const auto& medkit = dynamic_cast<const ProductConsumableCooldown&>(product);
  // The bar is a hundredth of the value, for times as well as for percent: a recovery of 35 fills
  // 0.35 of it, a cooldown of 20 fills 0.2.
  const auto stat = [](const char* id, float value) { return ProductStat{id, ToText(value), value / 100}; };
  const BuffSettings& buff = medkit.buffSettings;
  ShowRows({{"MedkitCount", ToText(medkit.Count())},
            stat("MedkitRecovery", buff.healthPercent),
            stat("MedkitCastTime", buff.timeToApplication),
            stat("MedkitCooldown", buff.cooldown)},
           UpgradeRows);
}

void MarketClothesAdditionaInfoPanel::SetInfo(Product& product) {
  // Unlike the other pages, this one ignores a product of the wrong kind and leaves everything as
  // it was.
  if (!dynamic_cast<ProductClothes*>(&product)) return;
  MarketClothesMiniInfoPanel::SetInfo(product);
  object.SetActive(true);
  // The two figures take turns, so Hide must be called to bring this one back.
  miniInfoPlayerHolder->SetActive(false);
}

void MarketClothesAdditionaInfoPanel::Hide() {
  object.SetActive(false);
  miniInfoPlayerHolder->SetActive(true);
}
