/*
 * Fills a chest from weighted tables. GenerateChest looks up the kind of chest and draws how many
 * items it gets, GenerateItem draws a rarity and then looks for a product of it, and
 * GenerateListProduct supplies the candidates by category and subcategory. All draws come from the
 * one generator passed in, so their order is part of the result.
 */
#include "inventory/generation/ChanceTables.h"

#include "engine/core/content/Describe.h"
#include "inventory/generation/SettingsChest.h"
#include "inventory/generation/SharedRandom.h"
#include "inventory/generation/WeightedDraw.h"
#include "inventory/items/ProductItemConverter.h"

DESCRIBE_RECORD(SettingsChanceDropRare) {
  FIELD(rareType);
  FIELD(chance);
}
DESCRIBE_RECORD(SettingsChanceDropLoot) {
  FIELD(type);
  FIELD(minItem);
  FIELD(maxItem);
  FIELD(listRareType);
}
DESCRIBE_RECORD(SettingsChanceDropSubcategory) {
  FIELD(typeSubcategory);
  FIELD(chanceDropSubcategory);
}
DESCRIBE_RECORD(SettingsChanceDrop) {
  FIELD(typeCategory);
  FIELD(chanceDropCategory);
  FIELD(listSubcategory);
}
DESCRIBE_RECORD(ChanceTables) {
  FIELD(_listChanceDrop);
  FIELD(_listChanceDropCategory);
}

namespace {

template <typename Entry>
auto DrawByWeight(SharedRandom& random, const std::vector<Entry>& entries, int Entry::* weight) {
  // With weights 50, 30 and 20 a drawn 60 passes the first sum of 50 and stops at 80, the second
  // entry. An empty list gives its end.
  return EntryAtWeight(entries, weight, random.NextInRange(0, TotalWeight(entries, weight)));
}

}  // namespace

ItemList ChanceTables::GenerateChest(SharedRandom& random, TypeChest type) const {
  const auto loot = std::ranges::find(_listChanceDrop, type, &SettingsChanceDropLoot::type);
  if (loot == _listChanceDrop.end()) return {};
  ItemList items;
  // The upper bound is not drawn itself, hence the + 1: 2 and 4 give two, three or four. A failed
  // item is not made up for, while a weapon may add its rounds on top of the count.
  for (int count = random.NextInRange(loot->minItem, loot->maxItem + 1); count > 0; --count)
    if (const ItemPtr item = GenerateItem(random, *loot)) SettingsChest::AddWithAmmo(random, items, item);
  return items;
}

/// None where the tables lead to no product.
ItemPtr ChanceTables::GenerateItem(SharedRandom& random, const SettingsChanceDropLoot& loot) const {
  constexpr int attempts = 1000;
  // Rarity and type are both drawn again on each attempt, and failed attempts use up draws too.
  // The limit ends the search where no product fits, and changing it can shift later draws.
  for (int attempt = 0; attempt < attempts; ++attempt) {
    const auto drawn = DrawByWeight(random, loot.listRareType, &SettingsChanceDropRare::chance);
    const RareType rare = drawn == loot.listRareType.end() ? RareType::Common : drawn->rareType;
    auto products = GenerateListProduct(random);
    std::erase_if(products, [&](const auto& product) { return product->rare != rare; });
    if (!products.empty()) return ProductItemConverter::ProductToItem(products[random.NextInRange(0, products.size())]);
  }
  return nullptr;
}

std::vector<Ref<Product>> ChanceTables::GenerateListProduct(SharedRandom& random) const {
  // A category without subcategories hands its turn to the next one that has some. If none
  // follows, the list stays empty and GenerateItem tries again.
  auto category = DrawByWeight(random, _listChanceDropCategory, &SettingsChanceDrop::chanceDropCategory);
  while (category != _listChanceDropCategory.end() && category->listSubcategory.empty()) ++category;
  if (category == _listChanceDropCategory.end()) return {};
  const auto type =
      DrawByWeight(random, category->listSubcategory, &SettingsChanceDropSubcategory::chanceDropSubcategory);
  // The subcategories are not empty here, so with weights of zero or more the draw has found an
  // entry and can be followed.
  return ProductItemConverter::ItemTypeToListProductsRAVLO(type->typeSubcategory);
}
