#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryDragDropUI.h"
#include "inventory/screens/InventoryUI.h"
#include "support/LootMatch.h"

namespace {

TEST(InventoryScreen, WhatACellCannotTakeOfAStackStaysWhereItWas) {
  for (const bool isOntoEquipped : {false, true}) {
    LootMatch match(1);
    match.AddChest({{"grenade", 30}});
    match.In(0, [] {
      MyInventory().GetStorage(StorageType::stored)->MaxCountCell = 4;
      InventoryUI::instance->ShowHide();
    });
    match.Step(5);
    match.In(0, [&] {
      InventoryUI& screen = *InventoryUI::instance;
      screen.enviromentBlock->FindBelow<InventoryDragDropUI>()->MoveItem(
          isOntoEquipped ? screen._grenadeCell : screen.storedGrid->FindBelow<InventoryCellUI>());
      EXPECT_EQ(MyInventory().GetCountItem(Item("grenade")), 20);
      EXPECT_EQ(Listed(MyInventory().GetAllItems(StorageType::environment)), "grenade:10");
    });
  }
}

TEST(InventoryScreen, TheHeldWeaponWarnsAtAQuarterOfItsMagazine) {
  LootMatch match(1);
  match.In(0, [] {
    const auto rifle = Gun("rifle");
    MyInventory().AddItem(StorageType::firstWeapon, rifle);
    MyInventory().AddItem(StorageType::stored, Item(RifleRounds, 60));
    InventoryUI::instance->RefreshIfNeeded();
    const InventoryCellUI& cell = *InventoryUI::instance->WeaponCells().front();
    for (const auto& [rounds, color] : {std::pair(8, cell._colorDefault), {7, cell._colorEnding}}) {
      rifle->SetCurrAmmo(rounds);
      EXPECT_EQ(cell._countLabel->text, Join(rounds, "/60"));
      EXPECT_EQ(cell._countLabel->color, color);
    }
  });
}

TEST(AutoPickUp, TakesWhatIsBetterButNotWhatHeThrewAway) {
  LootMatch match(1);
  match.AddChest({{"sight", 1}, {"helmet", 1}, {"rifle", 1}, {"epicRifle", 1}, {"rareRifle", 1}, {"rareHelmet", 1}});
  const auto stepOn = [&] {
    match.In(0, [] { PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 0.5f}); });
    match.Seconds(5);
    match.In(0, LootMatch::StepNear);
    match.Seconds(1);
  };
  stepOn();
  EXPECT_EQ(match.Chests(0)[0], "helmet rifle");
  match.In(0, [] { MyInventory().ThrowItem(StorageType::helmet, MyInventory().GetFirstItem(StorageType::helmet)); });
  match.Seconds(1);
  stepOn();
  EXPECT_EQ(match.Chests(0)[0], "rifle rareHelmet");
}

}  // namespace
