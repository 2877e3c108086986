#include "engine/network/Room.h"
#include "foundation/runtime/PoolManager.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "modes/royale/AirDropChest.h"
#include "modes/royale/AirDropController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

namespace {

TEST(AirDropPlan, KeepsWhatIsSoundOfWhatOthersWrote) {
  const AirDropFlightDetails flight{12.5f, {-1000, 150, 0}, {1000, 150, 0}, {0, 150, 0}, {0, 1, 0}, "items"};
  const std::string text = AirDropJson{{flight}}.ToText();
  const auto read = AirDropJson::Read(text);
  ASSERT_TRUE(read && read->listAirDrops.size() == 1);
  EXPECT_EQ(read->listAirDrops[0].endPlanePos, flight.endPlanePos);
  EXPECT_EQ(read->listAirDrops[0].itemsInChest, "items");

  for (const char* none : {"", "{}", "[]", R"({"listAirDrops":1})"}) EXPECT_FALSE(AirDropJson::Read(none)) << none;
  std::string forged = text;
  forged.replace(forged.find("12.5"), 4, "1e30");
  EXPECT_TRUE(AirDropJson::Read(forged)->listAirDrops.empty());
  EXPECT_TRUE(AirDropJson::Read(R"({"listAirDrops":[{},7]})")->listAirDrops.empty());
}

GAME_TEST(AirDropChest, HoldsTheRarestGunsWithRounds) {
  MountContent();
  OpenCatalogue();
  AirDropChest& chest = SceneObject::Create("air drops").Add<AirDropChest>();
  chest._listChanceAirdropCategory = {{"Robe", 60, {ItemType::armor, ItemType::helmet}}};
  for (int crate = 0; crate < 20; ++crate) {
    const auto items = ItemFactoryRPCExporter::ConvectorStringToListItems(chest.GenerateAirDropChest());
    ASSERT_TRUE(items);
    EXPECT_GE(items->size(), 5u);
    EXPECT_LE(items->size(), 7u);
    EXPECT_EQ(std::ranges::count((*items), ItemType::ammo, &ItemBase::Type), 2);
    for (const ItemPtr& item : *items)
      EXPECT_TRUE(item->Type == ItemType::ammo || item->RaryType == RareType::Airdrop) << item->Id;
  }
}

}  // namespace
