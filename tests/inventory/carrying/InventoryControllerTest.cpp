/*
 * Runs a whole match with one player to check what InventoryController does beyond moving items.
 * Orders are given inside the player's game with In, then simulated seconds pass, and the result
 * is read from what he carries and what lies in chests. Two rules are covered: cells that came
 * with a backpack empty themselves when it goes, and a gun received while the hands are not free
 * is taken up later.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/pickup/LootController.h"
#include "support/LootMatch.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"

namespace {

TEST(InventoryController, WithoutABackpackItsCellsAreGoneAndWhatWasInThemFalls) {
  LootMatch match(1);
  match.In(0, [] {
    MyInventory().AddItem(StorageType::backBag, Item("bag"));
    // Eleven full stacks, more than there is room for without the backpack.
    MyInventory().AddItem(StorageType::stored, Item(RifleRounds, 11 * 50));
  });
  match.Seconds(0.2);
  match.In(0, [] { LootController::instance->Receive(Item("bag")); });  // in exchange for an equal one
  match.Seconds(1);
  EXPECT_EQ(match.Carried(0), (ItemTally{{RifleRounds, 550}, {"bag", 1}}));
  match.In(0, [] { MyInventory().ThrowItem(StorageType::backBag, MyInventory().GetFirstItem(StorageType::backBag)); });
  match.Seconds(1);
  // Eight stacks of 50 fit without the bag, which makes 400. The other three fall as 150.
  EXPECT_EQ(match.Carried(0), (ItemTally{{RifleRounds, 400}}));
  std::string fallen;
  for (const auto& [id, items] : match.Chests(0)) fallen += items + "; ";
  // One bag fell in the exchange and the other was thrown. Both lie in one chest with the rounds.
  EXPECT_EQ(fallen, "bag bag RAVLO_ammoRifle:150; ");
}

TEST(InventoryController, WhoIsDownOrSwimsTakesAGunIntoHisHandsAfterwards) {
  const auto inHands = [] { return PlayerBehavior::MyPlayer()->weaponManager->equipedManager->equippedIDWeapon; };
  for (const bool swims : {false, true}) {
    SCOPED_TRACE(swims);
    LootMatch match(1);
    match.In(0, [&] {
      PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      const std::string before = inHands();
      if (swims) me.tController->playerState = PlayerState::Swimming;
      else me.waitingResurrection = true;
      // The gun goes into its cell, but the hands must not change while either state lasts.
      MyInventory().AddItem(StorageType::firstWeapon, Item("Weapon_Rifle01"));
      EXPECT_EQ(inHands(), before);
      me.tController->playerState = PlayerState::Stand;
      me.waitingResurrection = false;
    });
    // Nobody asks for the gun again. Once the state has ended it must come into his hands by
    // itself.
    match.Seconds(0.5);
    EXPECT_EQ(match.Ask(0, inHands), "Weapon_Rifle01");
  }
}

}  // namespace
