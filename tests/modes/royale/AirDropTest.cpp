/*
 * Checks air drops from the written plan to the chest on the ground. A plan travels as text in a
 * room property, and each game flies plane and crate from it by a given time, while the chest must
 * come into being once for the whole room. The tests hand the time to TryDepartAirDrop themselves,
 * so they can jump to a moment of the flight.
 */
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/runtime/PoolManager.h"
#include "inventory/chests/ChestController.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "modes/royale/AirDropChest.h"
#include "modes/royale/AirDropController.h"
#include "support/GameTest.h"
#include "support/LootMatch.h"
#include "support/TestCatalogue.h"

namespace {

TEST(AirDropPlan, KeepsWhatIsSoundOfWhatOthersWrote) {
  const AirDropFlightDetails flight{12.5f, {-1000, 150, 0}, {1000, 150, 0}, {0, 150, 0}, {0, 1, 0}, "items"};
  const std::string text = AirDropJson{{flight}}.ToText();
  const auto read = AirDropJson::Read(text);
  ASSERT_TRUE(read && read->listAirDrops.size() == 1);
  EXPECT_EQ(read->listAirDrops[0].endPlanePos, flight.endPlanePos);
  EXPECT_EQ(read->listAirDrops[0].itemsInChest, "items");

  // Text without a list of drops gives no plan at all. The cases after it have a list, so reading
  // succeeds and just the unsound entries are dropped.
  for (const char* none : {"", "{}", "[]", R"({"listAirDrops":1})"}) EXPECT_FALSE(AirDropJson::Read(none)) << none;
  std::string forged = text;
  // Replaces the time of the flight by one beyond reason and leaves the rest as it was, so it must
  // be the time that costs the entry its place.
  forged.replace(forged.find("12.5"), 4, "1e30");
  EXPECT_TRUE(AirDropJson::Read(forged)->listAirDrops.empty());
  EXPECT_TRUE(AirDropJson::Read(R"({"listAirDrops":[{},7]})")->listAirDrops.empty());
}

GAME_TEST(AirDropChest, HoldsTheRarestGunsWithRounds) {
  MountContent();
  OpenCatalogue();
  AirDropChest& chest = SceneObject::Create("air drops").Add<AirDropChest>();
  chest._listChanceAirdropCategory = {{"Robe", 60, {ItemType::armor, ItemType::helmet}}};
  // The contents vary from crate to crate, so twenty are drawn and each must keep the limits: 5 to
  // 7 items, two of them ammunition and the others of airdrop rarity.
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

/// One crate, which lands soon after 20 seconds.
void PlanAirDrop(LootMatch& match) {
  // The plane covers its 70 units in 2 seconds and is over the drop point after one. The crate
  // then sinks 7.5 units a second and needs 20 seconds for the 150 below it.
  const AirDropFlightDetails plan{0,           {-35, 150, 9}, {35, 150, 9},
                                  {0, 150, 9}, {0, 0, 9},     "ItemOneRPCExporter+bag?1?A?$"};
  match.In(0, [&] { Room::Set("AirDropSettings", AirDropJson{{plan}}.ToText()); });
  for (const int game : {0, 1})
    match.In(game, [] {
      SceneObject& pools = SceneObject::Create("pools");
      // The pools stay inactive until their settings are listed. One plane and one crate are
      // enough for a single drop.
      pools.SetActive(false);
      PoolManager& manager = pools.Add<PoolManager>();
      for (const char* name : {AirDropController::PlanePool, AirDropController::CratePool})
        manager.objSettings.push_back(
            {.poolName = name, .strongPrefab = Resources::Load<SceneObject>(Join("AirDrops/", name)), .count = 1});
      pools.SetActive(true);
      SceneObject::Create("air drops").Add<AirDropController>().GenerateAirDrops();
    });
  match.Seconds(0.5);
}

TEST(AirDrop, IsSeenByAllAndLeavesOneChest) {
  LootMatch match(2);
  PlanAirDrop(match);
  const auto seen = [&](int game, float time) {
    match.In(game, [&] { AirDropController::instance->TryDepartAirDrop(time); });
    return match.Ask(game, [] {
      std::string text;
      // Lists what is visible under the controller, so one text shows both where things are and
      // that nothing else is in the air.
      for (const Ref<SceneObject>& shown : AirDropController::instance->object.Children())
        if (shown->IsActive()) text += Join(shown->Position().x, " ", shown->Position().y, "; ");
      return text;
    });
  };
  for (const int game : {0, 1}) {
    // After half a second the plane is at -35 + 17.5. At 11 seconds it is gone and the crate has
    // sunk for ten, from 150 to 75. At 22 the crate has landed and is hidden.
    EXPECT_EQ(seen(game, 0.5f), "-17.5 150; ");
    EXPECT_EQ(seen(game, 11), "0 75; ");
    EXPECT_EQ(seen(game, 22), "");
  }
  match.Seconds(0.5);
  // Both games have seen it land, yet each counts one chest, not one per game.
  for (const int game : {0, 1}) EXPECT_EQ(match.Chests(game).size(), 1u);
}

TEST(AirDrop, IsLandedByTheNextMasterWhereTheFirstDidNot) {
  LootMatch match(2);
  PlanAirDrop(match);
  const auto look = [&](float time) {
    match.In(1, [&] { AirDropController::instance->TryDepartAirDrop(time); });
    match.Seconds(0.5);
    return match.Chests(1).size();
  };
  EXPECT_EQ(look(0), 0u);
  // The landing time is long past, but this game is not the master, so it adds no chest.
  EXPECT_EQ(look(50), 0u);  // after a while in the background
  match.In(0, [] { Network::Disconnect(); });
  match.Seconds(1);
  // As the new master it makes up for the landing it had passed over, and a later look does not
  // add a second chest.
  EXPECT_EQ(look(51), 1u);
  EXPECT_EQ(look(52), 1u);
}

}  // namespace
