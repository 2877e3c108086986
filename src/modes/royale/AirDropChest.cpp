/*
 * Draws the content of one crate at random from products of the air drop rarity and returns it as
 * the text that a flight plan carries. Up to two guns come first, with their rounds, and then
 * draws by weighted category use up the places that are left. A draw that finds nothing still
 * costs its place, so a crate may hold less than was rolled for it.
 */
#include "modes/royale/AirDropChest.h"

#include "catalogue/products/Product.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/items/ItemWeapon.h"
#include "inventory/items/ProductItemConverter.h"

DESCRIBE_RECORD(SettingsChanceAirDrop) {
  FIELD(typeCategory);
  FIELD(chanceDropCategory);
  FIELD(typeSubcategoty);
}

DESCRIBE(AirDropChest, Component) { FIELD(_listChanceAirdropCategory); }

namespace {

using Products = ProductItemConverter::Products;

// The count must be above 0, which is why callers look for empty lists first.
int Draw(std::size_t count) { return Random::Shared().Range(0, static_cast<int>(count)); }

Products FoundInAirDrops(ItemType type) {
  Products products = ProductItemConverter::ItemTypeToListProductsRAVLO(type);
  std::erase_if(products, [](const Ref<Product>& product) { return product->rare != RareType::Airdrop; });
  return products;
}

void AddWithRounds(ItemList& crate, const Ref<Product>& product) {
  constexpr int rounds = 30;
  const ItemPtr item = ProductItemConverter::ProductToItem(product);
  // Without an item there are no rounds either.
  if (!item) return;
  crate.push_back(item);
  const auto* weapon = dynamic_cast<const ItemWeapon*>(item.get());
  if (const ItemPtr ammo = weapon ? ProductItemConverter::GetItemAmmo(weapon->WeaponAmmoType, rounds) : nullptr)
    crate.push_back(ammo);
}

}  // namespace

std::string AirDropChest::GenerateAirDropChest() const {
  constexpr int weapons = 2;
  ItemList crate;
  // Gives 3 to 5 places, as the upper end is left out. Rounds take no place: with 4, two guns
  // leave 2 more draws, so the crate gets up to 6 entries.
  int left = Random::Shared().Range(3, 6);
  Products guns = FoundInAirDrops(ItemType::sniperRifle);
  const Products rifles = FoundInAirDrops(ItemType::rifle);
  guns.insert(guns.end(), rifles.begin(), rifles.end());
  for (int i = 0; i < weapons && !guns.empty(); ++i, --left) {
    const auto drawn = guns.begin() + Draw(guns.size());
    AddWithRounds(crate, *drawn);
    // Keeps the second draw from taking the same entry. It must come after the use above, because
    // erasing invalidates the iterator.
    guns.erase(drawn);
  }
  for (; left > 0; --left) {
    const SettingsChanceAirDrop* category = DrawCategory();
    if (!category || category->typeSubcategoty.empty()) continue;
    const Products products = FoundInAirDrops(category->typeSubcategoty[Draw(category->typeSubcategoty.size())]);
    if (products.empty()) continue;
    if (const ItemPtr item = ProductItemConverter::ProductToItem(products[Draw(products.size())]))
      crate.push_back(item);
  }
  return ItemFactoryRPCExporter::ConvectorListItemsToString(crate);
}

const SettingsChanceAirDrop* AirDropChest::DrawCategory() const {
  int sum = 0;
  for (const SettingsChanceAirDrop& category : _listChanceAirdropCategory) sum += category.chanceDropCategory;
  // Chances are weighed against their sum and needn't make 100: with 10 and 30, a draw of 25
  // passes the first and stops at the second, where the running sum is 40.
  const int drawn = sum > 0 ? Draw(sum) : 0;
  int reached = 0;
  for (const SettingsChanceAirDrop& category : _listChanceAirdropCategory)
    if ((reached += category.chanceDropCategory) >= drawn) return &category;
  return nullptr;
}
