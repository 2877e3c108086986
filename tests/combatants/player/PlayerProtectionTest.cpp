/*
 * Measures how much health a hit costs a player with a vest, and how the vest wears out. PutOnVest
 * has to come first, as it spawns the players, waits out their protection and dresses the first
 * one; LossFromHit then strikes him in his own game.
 */
#include "inventory/carrying/InventoryController.h"
#include "support/TestItems.h"
#include "support/TestMatch.h"

namespace {

/// The first player wears 30 % on his body, good for five points, and nothing on his head.
std::shared_ptr<ItemWearable> PutOnVest(TestMatch& match) {
  match.SpawnAll();
  match.Seconds(3);
  return match.Ask(0, [&] {
    SceneObject::Create("inventory").Add<InventoryController>();
    const auto vest = ItemAs<ItemWearable>(Item("Armor_Body01"));
    vest->ReduceProcent = 0.3f;
    vest->CurrStrength = 5;
    PlayerBehavior& me = match.Player(0);
    me.playerInventory = InventoryController::Inventory();
    me.playerInventory->AddItem(StorageType::armor, vest);
    me.SetArmorReduceProcent();
    return vest;
  });
}

int LossFromHit(TestMatch& match, DamageType type, bool isHeadshot = false) {
  return match.Ask(0, [&] {
    PlayerBehavior& me = match.Player(0);
    const int before = me.health();
    // Set on each call, so the mark of one headshot does not carry over to the next hit.
    me.isCriticalDamage = isHeadshot;
    me.GetDamage(10, type, match.Player(1).viewId(), Vector3::Zero, {}, 1, Mortal::NoWeapon);
    return before - me.health();
  });
}

}  // namespace

TEST(PlayerProtection, AVestTakesItsShareOfBulletsOnce) {
  TestMatch match(2);
  const auto vest = PutOnVest(match);
  // The vest takes 30 % of 10, which leaves a loss of 7. A headshot and fire pass it by, so only
  // this first hit costs it strength: 5 - 3 = 2.
  EXPECT_EQ(LossFromHit(match, DamageType::Kinetic), 7);
  EXPECT_EQ(LossFromHit(match, DamageType::Kinetic, true), 10);
  EXPECT_EQ(LossFromHit(match, DamageType::Fire), 10);
  EXPECT_EQ(vest->CurrStrength, 2);

  match.Seconds(1);
  match.In(1, [&] {
    match.Player(0).GetDamage(10, DamageType::Kinetic, match.Player(1).viewId(), {}, {}, 1, Mortal::NoWeapon);
    // The losses of 7, 10 and 10 left 73, and 73 - 7 = 66. Taking the share off in both games
    // would give a higher number.
    EXPECT_EQ(match.Player(0).health(), 66) << "the shooter foresees it";
  });
  match.Seconds(1);
  EXPECT_EQ(match.Ask(0, [&] { return match.Player(0).health(); }), 66);
  EXPECT_EQ(LossFromHit(match, DamageType::Kinetic), 7) << "outside of a battle royale it stays on";
}

TEST(PlayerProtection, InABattleRoyaleAVestIsUsedUp) {
  TestMatch match(2, TypeGame::TestScene);
  PutOnVest(match);
  // The first hit uses 3 of the 5 points. The second still saves a full 3 though only 2 are left,
  // and the third meets no vest.
  for (const int loss : {7, 7, 10}) EXPECT_EQ(LossFromHit(match, DamageType::Kinetic), loss);
  EXPECT_EQ(match.Ask(0, [&] { return match.Player(0).reduceArmorProcent; }), 0);
}
