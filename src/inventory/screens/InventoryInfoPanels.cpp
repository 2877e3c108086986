/*
 * Turns the figures of a product into rows of text and bars, where a bar is the value's share of a
 * maximum, mostly one from MarketController. The weapon and grenade panels fill fixed rows, for
 * one product or for two side by side, and must be given a product of their own kind, because
 * their reference casts throw otherwise. The default panel builds its rows anew for each product
 * and tests the kind itself.
 */
#include "inventory/screens/InventoryInfoPanels.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"

DESCRIBE(InventoryShowInfoGunPanel, Component) {
  FIELD(efficiencyInfo).Required();
  FIELD(fireRateInfo).Required();
  FIELD(spreadInfo).Required();
  FIELD(uiLabel).Required();
  FIELD(_keyCountAmmo).Required().Term();
}
DESCRIBE(InventoryShowInfoGrenadePanel, Component) {
  FIELD(efficiencyInfo).Required();
  FIELD(areaInfo).Required();
}
DESCRIBE(InventoryDefaultInfoPanel, InfoElementHandler) {}

namespace {

constexpr const char* RowWithBar = "LootPanel_InfoElement_WithBar";
constexpr const char* RowWithoutBar = "LootPanel_InfoElement_NoBar";

// Passes both raw values for the text and both shares for the bars: 40 against 50 with a maximum
// of 100 gives 0.4 and 0.5.
void CompareFigures(MarketInfoElement& row, float a, float b, float full) {
  row.SetInfoCompare(a, b, a / full, b / full, "", false);
}

}  // namespace

std::string LocalizedLine(const std::string& key, const std::string& value) {
  const std::string text = ScriptLocalization::Get(key);
  // A key without a text stays visible on screen as a notice in front of the value, instead of
  // leaving a bare number.
  return (text.empty() ? "Нет локализации! " : text) + value;
}

void InventoryShowInfoGunPanel::SetInfo(const Product& product) {
  const auto& weapon = dynamic_cast<const ProductWeapon&>(product);
  const bool isBroken = weapon.IsBroken();
  // A broken weapon shows only part of its efficiency: 80 with a factor of 0.5 becomes 40, in the
  // text and in the bar.
  const float efficiency = weapon.efficiency * (isBroken ? weapon.brokenProprtisPercent : 1);
  // The text is rounded down, while the bar keeps the exact value. The colour is passed only for a
  // broken weapon.
  efficiencyInfo->SetInfo(ToText(std::floor(efficiency)), efficiency / MarketController::maxEfficiencyGun,
                          isBroken ? std::optional(RAVLOColors::Get("BrokenRed")) : std::nullopt);
  fireRateInfo->SetInfo(Fixed(weapon.fireRate, 0), weapon.fireRate / MarketController::maxFireRate);
  spreadInfo->SetInfo(ToText(weapon.spread), weapon.spread / MarketController::maxSpread);
  SetLocalization(weapon);
}

void InventoryShowInfoGunPanel::SetInfoCompare(const Product& productA, const Product& productB) {
  const auto& a = dynamic_cast<const ProductWeapon&>(productA);
  const auto& b = dynamic_cast<const ProductWeapon&>(productB);
  CompareFigures(*efficiencyInfo, a.efficiency, b.efficiency, MarketController::maxEfficiencyGun);
  // Rounded before comparing, so that 599.6 and 600.4 both count as 600 and show no difference
  // that the player couldn't read.
  CompareFigures(*fireRateInfo, std::round(a.fireRate), std::round(b.fireRate), MarketController::maxFireRate);
  CompareFigures(*spreadInfo, a.spread, b.spread, MarketController::maxSpread);
  // There is one label for the magazine, and it tells about the first product.
  SetLocalization(a);
}

void InventoryShowInfoGunPanel::SetLocalization(const ProductWeapon& weapon) {
  uiLabel->text = LocalizedLine(_keyCountAmmo, ToText(weapon.ammo));
  // Melee weapons and those with no ammo have no magazine worth showing, so the label is hidden
  // though its text is set.
  uiLabel->object.SetActive(weapon.ammo != 0 && weapon.subCategoryName != "Melee");
}

void InventoryShowInfoGrenadePanel::SetInfo(const Product& product) {
  const auto& grenade = dynamic_cast<const ProductComsumable&>(product);
  efficiencyInfo->SetInfo(ToText(grenade.efficiency), grenade.efficiency / MarketController::maxEfficiencyGrenade);
  areaInfo->SetInfo(ToText(grenade.area), grenade.area / MarketController::maxArea);
}

void InventoryShowInfoGrenadePanel::SetInfoCompare(const Product& productA, const Product& productB) {
  const auto& a = dynamic_cast<const ProductComsumable&>(productA);
  const auto& b = dynamic_cast<const ProductComsumable&>(productB);
  CompareFigures(*efficiencyInfo, a.efficiency, b.efficiency, MarketController::maxEfficiencyGrenade);
  CompareFigures(*areaInfo, a.area, b.area, MarketController::maxArea);
}

void InventoryDefaultInfoPanel::ShowPanel(const Product& product) {
  // The rows of the previous product go back first; otherwise the new ones would be added below
  // them.
  ReturnAllInfoElements();
  // Pointer casts give null for another kind, so a product that is neither armour nor medkit
  // leaves the panel shown without rows.
  if (const auto* armor = dynamic_cast<const ProductWearable*>(&product)) AddArmorRows(*armor);
  if (const auto* medkit = dynamic_cast<const ProductConsumableCooldown*>(&product)) AddMedkitRows(*medkit);
  object.SetActive(true);
}

void InventoryDefaultInfoPanel::AddArmorRows(const ProductWearable& armor) {
  constexpr int depth = 50;
  AddinfoElement(RowWithBar, depth, "HealthEffeciency", Fixed(armor.effectiveHealth, 0),
                 armor.effectiveHealth / MarketController::effectiveHealth);
  // Armour without a maximum durability gets no such row. Durability is shown in hundreds, rounded
  // up: 4550 of 10000 reads as 46 of 100, and whatever is left shows as at least 1. The bar is
  // what remains, so 0.25 taken away fills 0.75.
  if (armor.GetMaxDurability() > 0)
    AddinfoElement(
        RowWithBar, depth, "Durability",
        Join(std::ceil(armor.GetCurrentDurability() / 100), " / ", std::ceil(armor.GetMaxDurability() / 100)),
        1 - armor.GetCurrentTakeAwayDurabilityPercent());
  // The value is a fraction: 0.25 reads as 25% and fills a quarter of the bar.
  AddinfoElement(RowWithBar, depth, "Protection", Join(armor.reducePercent * 100, "%"), armor.reducePercent);
}

void InventoryDefaultInfoPanel::AddMedkitRows(const ProductConsumableCooldown& medkit) {
  const auto add = [&](const char* type, const char* id, float value) {
    // The bar takes the value as a percentage, so 75 fills 0.75. Rows without a bar are handed the
    // share as well.
    AddinfoElement(type, 13, id, ToText(value), value / 100);
  };
  const BuffSettings& buff = medkit.buffSettings;
  if (buff.healthPercent > 0) add(RowWithBar, "MedkitRecovery", buff.healthPercent);
  if (medkit.timeToAction > 0) add(RowWithoutBar, "ActionTime", medkit.timeToAction);
  if (buff.timeToApplication > 0) add(RowWithoutBar, "MedkitCastTime", buff.timeToApplication);
  // Unlike the rows above, this one is added even when the value is zero.
  add(RowWithoutBar, "MedkitCooldown", buff.cooldown);
}
