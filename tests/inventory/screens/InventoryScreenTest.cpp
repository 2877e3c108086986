/*
 * Drives the inventory screen, the automatic pick-up and the grenade strip as a player would, and
 * compares what the inventory holds and what the widgets show. The screen tests open InventoryUI
 * and move its cells by calling MoveItem in place of a real drag. The pick-up tests put the player
 * at a chest and let match time pass, then read what is left in it. The grenade strip tests load
 * the Loot scene offline and step it by hand, so cooldown times can be worked out from the number
 * of steps.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/ScrollView.h"
#include "inventory/pickup/ItemPickUpManager.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryDragDropUI.h"
#include "inventory/screens/InventoryUI.h"
#include "inventory/screens/ItemSlotSelector.h"
#include "inventory/screens/ItemSlotsController.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "support/Interface.h"
#include "support/LootMatch.h"

namespace {

TEST(InventoryScreen, WhatACellCannotTakeOfAStackStaysWhereItWas) {
  // The same drop is made onto a free stored cell and onto the grenade cell, since both have to
  // split the stack alike.
  for (const bool isOntoEquipped : {false, true}) {
    LootMatch match(1);
    match.AddChest({{"grenade", 30}});
    match.In(0, [] {
      // Four cells have room for 20 of the 30 grenades, so the other 10 have to stay in
      // environment.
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

TEST(InventoryScreen, AnExchangeOfAttachmentsPushesNoThirdOneOff) {
  LootMatch match(1);
  match.In(0, [] {
    const auto rifle = Gun("rifle");
    for (const char* id : {"sight", "magazine"}) rifle->AddUpgrade(ItemAs<ItemWeaponUpgrade>(Item(id)));
    MyInventory().AddItem(StorageType::firstWeapon, rifle);
    MyInventory().AddItem(StorageType::stored, Item("epicSight"));
    InventoryUI& screen = *InventoryUI::instance;
    screen.ShowHide();
    // The dragged part is the magazine, dropped on the cell of the epicSight. A plain exchange
    // would put the epicSight on the rifle, whose place for a sight is taken, and so push the
    // sight off. Instead the magazine just joins the epicSight in stored and the rifle keeps its
    // sight.
    screen.upgradesGrid->FindAllBelow<InventoryDragDropUI>().at(1)->MoveItem(
        screen.storedGrid->FindBelow<InventoryCellUI>());
    EXPECT_EQ(Listed(MyInventory().GetAllItems(StorageType::stored)), "epicSight magazine");
    EXPECT_EQ(rifle->GetUpgrade(WeaponUpgradeType::sight)->Id, "sight");
  });
}

TEST(InventoryScreen, TheLootAroundBeginsWithItsFirstRow) {
  LootMatch match(1);
  match.In(0, [] {
    InventoryUI& screen = *InventoryUI::instance;
    ScrollView& list = *screen.weaponScrollView;
    Storage& around = *MyInventory().GetStorage(StorageType::environment);
    int count = 0;
    // The loot is added from the opening event, so the list grows while the screen is being shown
    // and has to find its first row after that.
    InventoryUI::openInventory.Add(screen, [&](bool isOpen) {
      if (!isOpen) return;
      around.MaxCountCell = count;
      while (around.CountCell() < count) MyInventory().AddItem(StorageType::environment, Item("rifle"));
    });
    for (const int items : {1, 30, 12}) {
      count = items;
      screen.ShowHide();
      // The y axis points up, so the upper edge of the panel is y plus height. The top of the
      // content has to meet it within 0.1.
      const Rect seen = list.object.Find<Panel>()->Region();
      EXPECT_NEAR(Widget::BoundsBelow(list.object, &list.object).Max().y, seen.y + seen.height, 0.1f) << items;
      // Leaves the list scrolled to its end before closing, so the next opening can't pass just
      // because the list was already at the top.
      list.SetDragAmount(0, 1);
      screen.ShowHide();
    }
  });
}

TEST(InventoryScreen, TheHeldWeaponWarnsAtAQuarterOfItsMagazine) {
  LootMatch match(1);
  match.In(0, [] {
    const auto rifle = Gun("rifle");
    MyInventory().AddItem(StorageType::firstWeapon, rifle);
    MyInventory().AddItem(StorageType::stored, Item(RifleRounds, 60));
    // The screen isn't opened in this test, so the refresh has to be asked for before the cell
    // shows the rifle.
    InventoryUI::instance->RefreshIfNeeded();
    const InventoryCellUI& cell = *InventoryUI::instance->WeaponCells().front();
    // A quarter of the 30-round magazine is 7.5: 8 rounds keep the default colour and 7 switch to
    // the warning one. The 60 after the slash are the rounds in stored, which loading by
    // SetCurrAmmo doesn't touch.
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
  // Puts the player at the chest long enough for the automatic pick-up to finish, then calls
  // StepNear before the chest is read.
  const auto stepOn = [&] {
    match.In(0, [] { PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 0.5f}); });
    match.Seconds(5);
    match.In(0, LootMatch::StepNear);
    match.Seconds(1);
  };
  stepOn();
  // He took the better helmet and both better rifles, and the sight as well. The plain helmet and
  // rifle would improve nothing.
  EXPECT_EQ(match.Chests(0)[0], "helmet rifle");
  match.In(0, [] { MyInventory().ThrowItem(StorageType::helmet, MyInventory().GetFirstItem(StorageType::helmet)); });
  match.Seconds(1);
  stepOn();
  // Bare-headed again, he takes the plain helmet, but the rareHelmet he threw away stays although
  // it is better.
  EXPECT_EQ(match.Chests(0)[0], "rifle rareHelmet");
}

TEST(AutoPickUp, WhoRunsUpToAChestTakesTheBestOnceHeStops) {
  LootMatch match(1);
  match.AddChest({{"helmet", 1}, {"epicRifle", 1}});
  match.In(0, [] {
    GameController::instance->curTypeGame = TypeGame::Brawlfields;  // where one sprints
    Interface screen;
    SceneObject& object = screen.Add("stick").object;
    // The stick stays inactive until its thumb and collider are set, so that it wakes with both in
    // place.
    object.SetActive(false);
    ParaboloidJoystickUI& stick = object.Add<ParaboloidJoystickUI>();
    stick.target = SceneObject::Create("thumb", &object);
    stick._touchDetectionCollider = object.Find<BoxCollider>();
    // With no waiting time, a single Update after the drag is enough to begin the sprint.
    stick._timeForActivateSprint = 0;
    object.SetActive(true);
    for (int i = 0; i < 200; ++i) stick.OnDragNiple(screen.Pixel({0, 340}));
    stick.Update();
    ASSERT_TRUE(stick.InSprint());
    stick.position = {};  // on the spot
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    me.tController->joyScript = stick;
    me.object.SetPosition({0, 0.1f, 0.5f});
  });
  match.Seconds(4);
  // Four seconds at the chest bring nothing as long as the sprint lasts; the same four seconds
  // after StopSprint empty it.
  EXPECT_EQ(match.Chests(0)[0], "helmet epicRifle");
  match.In(0, [] { PlayerBehavior::MyPlayer()->tController->joyScript->StopSprint(); });
  match.Seconds(4);
  EXPECT_TRUE(match.Chests(0).empty());
}

TEST(AutoPickUp, TheDeadTakeNothing) {
  LootMatch match(1);
  match.In(0, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    me.object.SetPosition({0, 0.1f, 0.5f});
    // Without this the damage would not kill him.
    me.SetIsImmortal(false);
    me.GetDamage(10000, DamageType::Special, me.viewId(), {}, std::nullopt, 1, "");
    ASSERT_TRUE(me.isDead());
  });
  // The chest comes only after his death, so nothing can have been taken while he was alive.
  match.AddChest({{"helmet", 1}, {"epicRifle", 1}});
  match.Seconds(2);
  // The whole map is compared, which also rules out a second chest.
  EXPECT_EQ(match.Chests(0), (std::map<int, std::string>{{0, "helmet epicRifle"}}));
}

}  // namespace

GAME_TEST(QuickSlots, ACooldownOutlastsANewStripButNotTheRound) {
  OpenTestItems();
  Network::SetOffline(true);
  Scenes::Load("Loot");
  Steps(3);
  ItemSlotsController& slots = *ItemSlotsController::instance;
  ItemSlotSelector& selector = *slots.grenadeSlotSelector;
  int ended = 0;
  MyInventory().AddItem(StorageType::stored, Item("grenade", 2));
  slots.UseGrenade(Item("grenade"));
  // 4 seconds of the 10-second cooldown pass, so 0.6 of the bar is left below.
  Steps(40, 0.1f);

  // A new kind makes the strip build its buttons anew; the selection and the running cooldown have
  // to survive that.
  MyInventory().AddItem(StorageType::stored, Item("smoke"));
  EXPECT_EQ(selector.selectedItem()->Id, "grenade");
  EXPECT_FALSE(slots.CanUseGrenade());
  EXPECT_NEAR(selector.cooldown->bar->FillAmount(), 0.6f, 0.02f);

  // The last button is the smoke and the first the grenade. Each kind waits on its own, so the
  // smoke can be thrown at once while the grenade is still cooling down.
  selector.allButtons.back()->OnClick();
  EXPECT_EQ(MyInventory().EquippedGrenade()->Id, "smoke");
  EXPECT_TRUE(slots.CanUseGrenade());
  selector.allButtons.front()->OnClick();
  EXPECT_FALSE(slots.CanUseGrenade());

  // Counts only reports that a cooldown is over: isOn false adds 1, true adds 0.
  ItemSlotsController::onGrenadeCoolDown.Add(slots, [&](const ItemPtr&, bool isOn) { ended += !isOn; });
  DefaultGameMode::OnRestartRound();
  EXPECT_EQ(ended, 2);
  EXPECT_TRUE(slots.CanUseGrenade());
}

GAME_TEST(QuickSlots, TheButtonShowsWhatIsFoundAndUsedNext) {
  OpenTestItems();
  Network::SetOffline(true);
  Scenes::Load("Loot");
  Steps(3);
  const ItemSlotSelector& selector = *ItemSlotsController::instance->grenadeSlotSelector;
  MyInventory().AddItem(StorageType::stored, Item("grenade", 2));
  const auto found = Item("smoke");
  MyInventory().AddItem(StorageType::environment, found);
  // The manager works on the inventory it is given, so a temporary one is enough to move the smoke
  // out of environment.
  DeathmatchItemPickUpManager(MyInventory()).PickUp(found);
  EXPECT_EQ(selector.selectedItem()->Id, "smoke");
  // Removes one of the two grenades, so both kinds are still there and a rebuilt strip could
  // wrongly fall back to the grenade.
  MyInventory().RemoveItem(StorageType::stored, Item("grenade"));
  EXPECT_EQ(selector.selectedItem()->Id, "smoke") << "the strip was built anew";
  EXPECT_EQ(MyInventory().EquippedGrenade()->Id, "smoke");
}
