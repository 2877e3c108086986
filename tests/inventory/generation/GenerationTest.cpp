/*
 * Checks how chests are filled: dealing a given list of products over chest points, generating a
 * whole yard from a seed, and drawing from chance tables. The random source is passed in with a
 * fixed seed, so results can be compared exactly. Each test opens the test items first, because
 * products are looked up by id.
 */
#include "inventory/generation/ChanceTables.h"
#include "inventory/generation/SettingsChest.h"
#include "inventory/generation/SharedRandom.h"
#include "support/GameTest.h"
#include "support/TestItems.h"

namespace {

GAME_TEST(LootGeneration, DealsToSmallChestsFirstAndNoProductTwice) {
  OpenTestItems();
  const auto point = [](int items) {
    return ChestPoint{.chestPosition = {}, .chestRotation = {}, .minItem = items, .maxItem = items};
  };
  SharedRandom random(0);
  std::vector<std::string> chests;
  for (const GeneratedChest& chest : SettingsChest::GenerateChests(
           random, {point(3), point(2), point(3), point(3)},
           {Item("rifle"), Item("rifle"), Item(RifleRounds, 0), Item("helmet"), Item("knife"), Item("bag")}))
    chests.push_back(Listed(chest.items));
  // The two rifles land in different chests, each beside 30 rounds, although the rounds went in
  // with a count of 0. The products run out at the third chest, so the fourth point yields none.
  EXPECT_EQ(chests,
            (std::vector<std::string>{"RAVLO_ammoRifle:30 rifle helmet", "rifle RAVLO_ammoRifle:30 knife", "bag"}));
}

GAME_TEST(LootGeneration, TheSeedDecidesAll) {
  OpenTestItems();
  const auto yard = [](int seed) {
    SharedRandom random(seed);
    std::string all;
    for (const auto& [point, items] : Resources::Load<SettingsChest>("Inventory/LootYard")->Generate(random))
      all += Listed(items) + "\n";
    return all;
  };
  EXPECT_EQ(yard(7), yard(7));
  EXPECT_NE(yard(7), yard(8));
}

GAME_TEST(LootGeneration, ChanceTablesDrawUntilRarityAndTypeMeetOrGiveUp) {
  OpenTestItems();
  // Draws of no category or of a shotgun must not use up one of the four LOW places, which all end
  // as rare helmets. HIGH asks for a unique item that these types cannot supply, so it must come
  // back empty instead of drawing forever.
  const ChanceTables tables{
      {{TypeChest::LOW, 4, 4, {{RareType::Rare, 5}}}, {TypeChest::HIGH, 1, 1, {{RareType::Unique, 5}}}},
      {{ItemCategory::None, 50, {}}, {ItemCategory::Robe, 50, {{ItemType::helmet, 50}, {ItemType::shotgun, 50}}}}};
  SharedRandom random(1);
  const ItemList items = tables.GenerateChest(random, TypeChest::LOW);
  EXPECT_EQ(items.size(), 4u);
  for (const ItemPtr& item : items) EXPECT_TRUE(item->Type == ItemType::helmet && item->RaryType == RareType::Rare);
  EXPECT_TRUE(tables.GenerateChest(random, TypeChest::HIGH).empty());
}

}  // namespace
