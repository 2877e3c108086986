/*
 * Writes the products as two tables of text with tabs between the cells, one row for a product.
 * Table does the work for both and is told by a function pointer which columns a product has. The
 * header is gathered first, and each row then follows its order, whatever the class of the
 * product.
 */
#include "content/served/ProductTables.h"

#include <algorithm>
#include <map>

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/tables/ProductColumns.h"

namespace {

using Columns = std::vector<ProductColumn>;

// A product of none of the three classes keeps the common columns alone.
Columns OfProductTable(Product& product) {
  Columns columns = CommonColumns(product);
  const auto add = [&](const Columns& more) { columns.insert(columns.end(), more.begin(), more.end()); };
  if (auto* weapon = dynamic_cast<ProductWeapon*>(&product)) add(WeaponColumns(*weapon));
  if (auto* consumable = dynamic_cast<ProductComsumable*>(&product)) add(ConsumableColumns(*consumable));
  if (auto* wearable = dynamic_cast<ProductWearable*>(&product)) add(WearableColumns(*wearable));
  return columns;
}

// Without columns for other products, Table leaves them out of the weapon table.
Columns OfWeaponTable(Product& product) {
  auto* weapon = dynamic_cast<ProductWeapon*>(&product);
  return weapon ? ShootingColumns(*weapon) : Columns();
}

// Three blank products stand for their classes, so the header does not depend on which assets
// exist. A shared column keeps its first place: a, b and then a, c give a, b, c. The views outlive
// the blanks, so a column's name must not be stored in a product.
std::vector<std::string_view> NamesOfAllColumns(Columns (*columnsOf)(Product&)) {
  ProductWeapon weapon;
  ProductComsumable consumable;
  ProductWearable wearable;
  std::vector<std::string_view> names;
  for (Product* kind :
       {static_cast<Product*>(&weapon), static_cast<Product*>(&consumable), static_cast<Product*>(&wearable)})
    for (const ProductColumn& column : columnsOf(*kind))
      if (std::ranges::find(names, column.name) == names.end()) names.push_back(column.name);
  return names;
}

std::string Table(Columns (*columnsOf)(Product&)) {
  const std::vector<std::string_view> names = NamesOfAllColumns(columnsOf);
  std::string text = "id";
  for (const std::string_view name : names) text += Join("\t", name);
  for (const Ref<Product>& product : Resources::LoadAll<Product>("Product/")) {
    std::map<std::string_view, std::string> cells;
    // Each column points at a field of this product, and visit turns it into text by its type.
    for (const ProductColumn& column : columnsOf(*product))
      cells[column.name] = std::visit([](const auto* field) { return ToText(*field); }, column.field);
    if (cells.empty()) continue;
    text += "\n" + product->id;
    // A game stops reading at a cell that is missing, so a row has them all.
    for (const std::string_view name : names) text += "\t" + (cells.contains(name) ? cells[name] : "0");
  }
  return text + "\n";
}

}  // namespace

ProductTables ProductTables::OfAllProducts() { return {Table(&OfProductTable), Table(&OfWeaponTable)}; }
