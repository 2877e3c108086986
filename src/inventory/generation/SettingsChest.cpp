/*
 * Generates the loot of a map in two steps for each group of chests. GenerateListItems turns the
 * group's template into a flat list of items, and GenerateChests deals that list out to the points
 * through LootDealer. Everything draws from one SharedRandom in a fixed order, so an added,
 * dropped or moved draw changes all loot after it. AddWithAmmo also serves ChanceTables.
 */
#include "inventory/generation/SettingsChest.h"

#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "inventory/generation/SharedRandom.h"
#include "inventory/generation/WeightedDraw.h"
#include "inventory/items/ItemWeapon.h"
#include "inventory/items/ProductItemConverter.h"

DESCRIBE_RECORD(ChestItem) {
  FIELD(id);
  FIELD(chanceDrop);
  FIELD(typeItem);
  FIELD(listRare);
}
DESCRIBE_RECORD(ListItem) {
  FIELD(group);
  FIELD(listItems);
  FIELD(chanceDrop);
}
DESCRIBE_RECORD(TemplateChest) {
  FIELD(tamplate);
  FIELD(listItem);
}
DESCRIBE_RECORD(ListGroupChest) {
  FIELD(listChest);
  FIELD(templateNumber);
}
DESCRIBE(SettingsChest, Asset) {
  FIELD(listSettingGroupChest);
  FIELD(listGroupChest);
}

namespace {

Ref<Product> DrawProduct(SharedRandom& random, const ChestItem& choice) {
  // A fixed id uses no draw, unlike a choice by type.
  if (!choice.id.empty()) return ProductConfig::GetProduct(choice.id);
  auto products = ProductItemConverter::ItemTypeToListProductsRAVLO(choice.typeItem);
  if (!choice.listRare.empty()) {
    // The rarity is drawn before it is known whether the type has products of it. If it has none,
    // the result is null and the slot gives nothing.
    const RareType rare = choice.listRare[random.NextInRange(0, choice.listRare.size())];
    std::erase_if(products, [&](const auto& product) { return product->rare != rare; });
  }
  return products.empty() ? nullptr : products[random.NextInRange(0, products.size())];
}

/// Hands out items in their order, but keeps for a later chest what this one has already.
class LootDealer {
 public:
  // Both arguments are kept as references and must outlive the dealer.
  LootDealer(SharedRandom& random, const ItemList& items) : _random(random), _items(items) {}

  /// False when nothing is left for this chest.
  bool DealTo(ItemList& chest) {
    const auto lacks = [&](const ItemPtr& item) { return std::ranges::count(chest, item->Id, &ItemBase::Id) == 0; };
    // Postponed items go first. With A, A, B and two picks per chest, the first chest takes A,
    // puts the second A aside and takes B. The second chest then gets the waiting A, and its next
    // pick finds nothing.
    if (const auto waiting = std::ranges::find_if(_postponed, lacks); waiting != _postponed.end()) {
      if ((*waiting)->Type == ItemType::ammo)
        SettingsChest::AddWithAmmo(_random, chest, *waiting);  // not a box of none
      else chest.push_back(*waiting);
      // Erased only after the chest holds the item, since the iterator is still read above.
      _postponed.erase(waiting);
      return true;
    }
    while (_next < _items.size() && !lacks(_items[_next])) _postponed.push_back(_items[_next++]);
    // Ends this chest only: what is left waiting is already in it, but a later chest may still
    // take it.
    if (_next == _items.size()) return false;
    SettingsChest::AddWithAmmo(_random, chest, _items[_next++]);
    return true;
  }

 private:
  SharedRandom& _random;
  const ItemList& _items;
  size_t _next = 0;
  ItemList _postponed;
};

}  // namespace

std::vector<GeneratedChest> SettingsChest::Generate(SharedRandom& random) const {
  std::vector<GeneratedChest> chests;
  for (const ListGroupChest& group : listGroupChest) {
    // The number is checked by at(), which throws for a template that does not exist.
    const ItemList items = GenerateListItems(random, listSettingGroupChest.at(group.templateNumber));
    std::ranges::move(GenerateChests(random, group.listChest, items), std::back_inserter(chests));
  }
  return chests;
}

ItemList SettingsChest::GenerateListItems(SharedRandom& random, const TemplateChest& settings) {
  ItemList items;
  for (const ListItem& slot : settings.listItem) {
    // Draws 0 to 100. A chance of 100 is never skipped, and with a chance of 30 a drawn 31 skips
    // the slot.
    if (random.NextInRange(0, 101) > slot.chanceDrop) continue;
    // The + 1 lets the total itself be drawn. With weights 10 and 30, a 10 still takes the first
    // alternative and an 11 the second.
    const int drawn = random.NextInRange(0, TotalWeight(slot.listItems, &ChestItem::chanceDrop) + 1);
    const auto choice = EntryAtWeight(slot.listItems, &ChestItem::chanceDrop, drawn);
    if (choice == slot.listItems.end()) continue;
    if (const ItemPtr item = ProductItemConverter::ProductToItem(DrawProduct(random, *choice))) items.push_back(item);
  }
  return items;
}

std::vector<GeneratedChest> SettingsChest::GenerateChests(SharedRandom& random,
                                                          const std::vector<ChestPoint>& listChest,
                                                          const ItemList& listItems) {
  // Sorted by the drawn count, so points with few items are served first and the largest go short
  // when items run out. Equal counts keep the order of listChest, which makes the dealing the same
  // on all games.
  std::multimap<int, ChestPoint> byCountItem;
  for (const ChestPoint& point : listChest)
    byCountItem.emplace(random.NextInRange(point.minItem, point.maxItem + 1), point);

  LootDealer dealer(random, listItems);
  std::vector<GeneratedChest> chests;
  for (const auto& [countItem, point] : byCountItem) {
    ItemList items;
    // A pick may add two entries, a gun and its rounds. AddWithAmmo puts the dealt item last, so
    // back() is that item.
    for (int picks = 0; picks < countItem && dealer.DealTo(items); ++picks)
      items.back()->SetUniqueId(ItemUniqueIdGenerator::GetNextLootUniqueId());
    if (!items.empty()) chests.push_back({point, std::move(items)});
  }
  return chests;
}

void SettingsChest::AddWithAmmo(SharedRandom& random, ItemList& chest, const ItemPtr& item) {
  constexpr int box = 30;
  // With a single box the range holds only 1, so the result is 30 and the generator does not
  // advance. Allowing more boxes would add a draw here and change the loot that follows.
  if (const auto weapon = ItemAs<ItemWeapon>(item))
    if (const auto rounds = ProductItemConverter::GetItemAmmo(weapon->WeaponAmmoType, RandomAmmo(random, box, 1)))
      chest.push_back(rounds);
  if (ItemAs<ItemAmmo>(item)) item->SetCount(RandomAmmo(random, box, 1));
  chest.push_back(item);
}

int SettingsChest::RandomAmmo(SharedRandom& random, int countAmmo, int countCollar) {
  // With 30 and 3 the factor is 1, 2 or 3, which gives 30, 60 or 90.
  return countAmmo * random.NextInRange(1, countCollar + 1);
}

int SettingsChest::RandomAmmo(int countAmmo, int countCollar) {
  // Takes nothing from the room's sequence, so it must not be used for loot that all games
  // generate alike.
  return countAmmo * Random::Shared().Range(1, countCollar + 1);
}
