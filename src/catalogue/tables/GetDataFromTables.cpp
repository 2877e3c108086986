/*
 * Copies cells of the downloaded tables into the fields of a product. The column functions pair a
 * column's name with a pointer into the product, and SetProductData picks the groups that suit the
 * product's actual class. The type of the pointer decides how the text of a cell is read. A group
 * ends at its first bad column, but what it wrote before stays, and the next group is still tried.
 * The pointers lead into the product itself, so a list of columns must not outlive it.
 */
#include "catalogue/tables/GetDataFromTables.h"

#include <cmath>

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/tables/ProductColumns.h"
#include "engine/core/Log.h"

// None of these is lenient, and their order matters: a bad "Price" leaves the name, rarity and
// "PriceIn" already overwritten, while "Tier" and what follows keep their old values.
std::vector<ProductColumn> CommonColumns(Product& p) {
  return {{"NameForAnalytics", &p.nameForAnalytics},
          {"Rarity", &p.rare},
          {"PriceIn", &p.priceIn},
          {"Price", &p.price},
          {"Tier", &p.level},
          {"IdSorting", &p.sortWeight},
          {"maxDurability", &p.maxDurability},
          {"fixPriceMoneyType", &p.fixPriceMoneyType},
          {"maxFixPrice", &p.maxFixPrice}};
}

std::vector<ProductColumn> WeaponColumns(ProductWeapon& w) {
  return {{"ShotType", &w.shotType},
          {"fireRate", &w.fireRate, true},
          {"spread", &w.spread, true},
          {"efficiency", &w.efficiency, true},
          {"effectiveDistance", &w.effectiveDistance, true},
          {"mobility", &w.mobility, true},
          {"ammo", &w.ammo, true},
          {"maxAmmo", &w.maxAmmo, true}};
}

std::vector<ProductColumn> ConsumableColumns(ProductComsumable& c) { return {{"efficiency", &c.efficiency, true}}; }

std::vector<ProductColumn> WearableColumns(ProductWearable& w) {
  return {{"reducePercent", &w.reducePercent, true},
          {"armorStrength", &w.armorStrength, true},
          {"effectiveHealth", &w.effectiveHealth, true}};
}

// "MaxAmmo", "MaxChargerAmmo" and "Mobility" fill the same fields as three of WeaponColumns.
// SetProductData applies this group later, so the weapon table wins where both are good.
std::vector<ProductColumn> ShootingColumns(ProductWeapon& w) {
  return {{"MaxAmmo", &w.maxAmmo, true},
          {"MaxChargerAmmo", &w.ammo, true},
          {"BulletInOneShoot", &w.bulletInOneShoot, true},
          {"Mobility", &w.mobility, true},
          {"Damage", &w.damage, true},
          {"MaxDistance", &w.maxDistance, true},
          {"ReloadTime", &w.reloadTime, true},
          {"TimeBetwenShots", &w.timeBetweenShotsSource, true},
          {"MinSpread", &w.minSpreadWeapon, true},
          {"MaxSpread", &w.maxSpreadWeapon, true},
          {"SpreadGrowth", &w.spreadGrowth, true},
          {"SpreadReduction", &w.spreadReduction, true},
          {"timeBetweeenShotsSingleAssistedFire", &w.timeBetweeenShotsSingleAssistedFire, true},
          {"spreadReductionSingleAssistedFire", &w.spreadReductionSingleAssistedFire, true}};
}

namespace {

template <typename T>
std::optional<T> Read(const std::string& cell) {
  if constexpr (std::is_same_v<T, std::string>) return cell;
  else if constexpr (std::is_same_v<T, int>) return ReadInt(cell);
  else if constexpr (std::is_same_v<T, float>) {
    const std::optional<float> number = ReadFloat(cell);
    // Infinity and NaN are turned down like text that is no number.
    return number && std::isfinite(*number) ? number : std::nullopt;
  } else {
    const std::optional<T> member = ReadEnum<T>(cell, true);
    // A value that was read but is not among the members of the enumeration is turned down.
    return member && MembersOf(T()).Has(static_cast<int>(*member)) ? member : std::nullopt;
  }
}

/// False where the cell holds no such value.
bool Fill(const ProductColumn& column, const std::string& cell) {
  // The visit calls this with the pointer that the column holds, and T follows from it, so a new
  // type of field needs a place in the variant and a branch in Read.
  const auto fill = [&]<typename T>(T* field) {
    const std::optional<T> value = Read<T>(cell);
    // A strict column leaves its field untouched on a bad cell. A lenient one goes on and writes
    // T(), so a "-" under "fireRate" becomes 0.
    if (!value && !column.isLenient) return false;
    *field = value.value_or(T());
    return true;
  };
  return std::visit(fill, column.field);
}

/// Whether the table has all of these columns for the product.
bool Fill(const std::vector<ProductColumn>& columns, const TableParser::Table& table, const std::string& id) {
  const auto row = table.find(id);
  // A product without a row is passed over with no warning.
  if (row == table.end()) return false;
  for (const ProductColumn& column : columns) {
    const auto cell = row->second.find(column.name);
    // Lenience covers a cell's content alone: a missing column ends the group even if it is
    // lenient.
    if (cell != row->second.end() && Fill(column, cell->second)) continue;
    Log::Warning("The downloaded table of products has no good \"", column.name, "\" for ", id);
    return false;
  }
  return true;
}

}  // namespace

void GetDataFromTables::SetProductData(Product& product, const TableParser::Table& products,
                                       const TableParser::Table& weapons) {
  Fill(CommonColumns(product), products, product.id);
  if (auto* weapon = dynamic_cast<ProductWeapon*>(&product)) {
    // The text is renewed only when the whole group was good. Counts of 30 and 90 give "30 / 90",
    // and a 0 in either gives an empty text. It is built before the weapon table is applied, so it
    // shows the counts of the product table.
    if (Fill(WeaponColumns(*weapon), products, product.id))
      weapon->ammoNew = weapon->ammo && weapon->maxAmmo ? Join(weapon->ammo, " / ", weapon->maxAmmo) : "";
    Fill(ShootingColumns(*weapon), weapons, product.id);
  }
  if (auto* consumable = dynamic_cast<ProductComsumable*>(&product))
    Fill(ConsumableColumns(*consumable), products, product.id);
  if (auto* wearable = dynamic_cast<ProductWearable*>(&product)) Fill(WearableColumns(*wearable), products, product.id);
}
