/*
 * Describes the fields of vehicles, their skins and their upgrades, and settles how they are
 * equipped and improved. Cars, tanks and titans share one equipped key, while each vehicle has its
 * own key for its skin. Upgrades form chains linked by nextProduct, which are walked level by
 * level up to the first one not bought.
 */
#include "catalogue/products/ProductVehicle.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"

DESCRIBE(ProductCar, Product) {
  FIELD(acceleration);
  FIELD(control);
  FIELD(speed);
  FIELD(strength);
  FIELD(carType);
  FIELD(notForRace);
  FIELD(onlyForTitans);
}

DESCRIBE(ProductTank, ProductCar) {
  FIELD(damage);
  FIELD(fireRate);
  FIELD(ammo);
}

DESCRIBE(ProductTitan, ProductCar) {
  FIELD(mainWeaponDamage);
  FIELD(additionalWeaponDamage);
}

DESCRIBE(ProductVehicleSkin, Product) {
  FIELD(targetId).Required();
  FIELD(skinTextureName);
  FIELD(defaultSkin);
}

DESCRIBE(ProductVehicleUpgrade, Product) {
  FIELD(targetId).Required();
  FIELD(targetType);
  FIELD(upgradeType);
  FIELD(upgradeNumber);
  FIELD(coef);
}

bool ProductCar::Equip() {
  // ProductTitan always stops here, as its equippable is false.
  if (!equippable()) return false;
  Product::Equip();
  MarketController::Instance().EquipedCarChanged();
  return true;
}

bool ProductTank::Equip() {
  // Recorded before ProductCar::Equip decides, so it doesn't depend on that result.
  settings::SetSelectedTankName(id);
  return ProductCar::Equip();
}

std::string ProductCar::GetEquipedKey() const { return ToText(MarketController::keyEquipedCar); }

/// A vehicle comes in its first paint.
bool ProductVehicleSkin::Equipped() const {
  const std::string chosen = Load::LoadString(GetEquipedKey());
  return chosen.empty() ? defaultSkin : chosen == id;
}

std::string ProductVehicleSkin::GetEquipedKey() const {
  // With targetId in the key, painting one vehicle leaves the choice for the others alone.
  return Join(MarketController::keyEquipedVehicleSkin, "_", targetId);
}

int ProductVehicleUpgrade::FirstNotBuyedOrLastUpgradeNumber() {
  int count = 0;
  // Stops at a level without a successor, even a bought one. Of three levels with one bought the
  // result is 1; with all three bought it is 2.
  for (Ref<Product> step = GetFirstProduct(); step->nextProduct && step->Purchased(); step = step->nextProduct) ++count;
  return count;
}

std::string UpgradesDictionary::GetNameForUpgradeOfType(UpgradeType type, std::string_view carId, int level) {
  if (!MembersOf(type).Has(static_cast<int>(type))) return Join("_", carId);
  // Engine, level 2 and vehicle "x" give "EngineUp2_x".
  return Join(type, "Up", level, "_", carId);
}

float UpgradesDictionary::FactorOf(UpgradeType part, const std::string& carId) {
  float factor = 1;
  // Each bought level replaces the factor instead of multiplying it: with 1.1 and 1.2 bought and
  // the third not, the result is 1.2. With none bought it stays 1.
  for (Ref<Product> level = ProductConfig::GetProduct(GetNameForUpgradeOfType(part, carId));
       level && level->Purchased(); level = level->nextProduct)
    factor = dynamic_cast<const ProductVehicleUpgrade&>(*level).coef;
  return factor;
}
