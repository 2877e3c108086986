#include "inventory/carrying/InventoryController.h"
#include "inventory/pickup/LootController.h"
#include "support/LootMatch.h"

namespace {

TEST(InventoryController, WithoutABackpackItsCellsAreGoneAndWhatWasInThemFalls) {
  LootMatch match(1);
  match.In(0, [] {
    MyInventory().AddItem(StorageType::backBag, Item("bag"));
    MyInventory().AddItem(StorageType::stored, Item(RifleRounds, 11 * 50));
  });
  match.Seconds(0.2);
  match.In(0, [] { LootController::instance->Receive(Item("bag")); });  // in exchange for an equal one
  match.Seconds(1);
  EXPECT_EQ(match.Carried(0), (ItemTally{{RifleRounds, 550}, {"bag", 1}}));
  match.In(0, [] { MyInventory().ThrowItem(StorageType::backBag, MyInventory().GetFirstItem(StorageType::backBag)); });
  match.Seconds(1);
  EXPECT_EQ(match.Carried(0), (ItemTally{{RifleRounds, 400}}));
  std::string fallen;
  for (const auto& [id, items] : match.Chests(0)) fallen += items + "; ";
  EXPECT_EQ(fallen, "bag bag RAVLO_ammoRifle:150; ");
}

}  // namespace
