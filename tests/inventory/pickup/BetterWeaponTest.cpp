/*
 * Plays a two-player deathmatch in which player 0 draws drops for killing player 1, takes one, and
 * lets the rest expire. Work for one peer runs inside match.In, and the match advances between
 * those blocks.
 */
#include "inventory/chests/PreviewBetterWeapon.h"
#include "inventory/pickup/PlayerDropManager.h"
#include "support/Gunner.h"
#include "support/LootMatch.h"

TEST(BetterWeapon, IsOfferedToTheKillerAloneAndForAWhile) {
  LootMatch match(2, TypeGame::deathmath);
  match.In(1, [&] { HandWeapon(match.Player(1), "Weapon_Lmg01"); });
  match.Seconds(1);
  match.In(0, [&] {
    const PlayerDropManager& drops = *match.Player(1).object.Find<PlayerDropManager>();
    const PlayerDropParams kill{match.Player(0), MyInventory()};
    const int steps = static_cast<int>(Item("Weapon_Lmg01")->RaryType);  // above his common rifle
    EXPECT_EQ(drops.Chance(kill), 20 + 5 * steps);
    // A kill of oneself earns nothing.
    EXPECT_EQ(drops.Chance({match.Player(1), MyInventory()}), 0);

    while (ChestController::instance->Chests().size() < 2) drops.Execute(kill);
    // One Execute need not leave a chest, so the draw was repeated until two lay there: one to
    // take, one to expire.
    BaseChest& offer = *ChestController::instance->Chests().front();
    offer.TryGetItem(offer.listItem.front());
  });
  match.Seconds(3);
  EXPECT_TRUE(match.Chests(1).empty());
  match.In(0, [&] {
    const auto taken = ItemAs<ItemWeapon>(MyInventory().GetItemByType(ItemType::rifle));
    EXPECT_EQ(taken->Id, "Weapon_Lmg01");
    EXPECT_EQ(taken->CurrAmmo(), taken->MaxChargerAmmo);
    // Now that the killer carries the same gun, his chance drops to 0.
    EXPECT_EQ(match.Player(1).object.Find<PlayerDropManager>()->Chance({match.Player(0), MyInventory()}), 0);
    EXPECT_EQ(ChestController::instance->Chests().size(), 1u);
  });
  // 140 steps of 0.2 make 28 seconds.
  match.Step(140, 0.2);
  EXPECT_TRUE(match.Chests(0).empty());
}
