/*
 * Checks how gacha chests weigh and draw prizes, keep a drawn list, and time their opening. The
 * tests work on the chests of the shared GotchaManager after the catalogue is open, since prizes
 * are looked up there as products. A draw writes the weights into the list it is given and changes
 * the chest's money box, so both can be inspected afterwards. Waiting times are driven by a server
 * clock that a test can set forwards or back.
 */
#include <map>
#include <string>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/maths/Random.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"
#include "support/TestCatalogue.h"

GAME_TEST(Gotcha, DearPrizesAreRarerUntilTheMoneyBoxEvensTheOdds) {
  OpenCatalogue();
  GotchaManager& chests = GotchaManager::instance();
  GotchaChest& chest = chests.BronzeChest;
  GotchaRewards rewards{{.id = "a", .cost = 100}, {.id = "b", .cost = 500}, {.id = "c", .cost = 2500}};
  std::map<std::string, int> wins;
  // A weight is the sum of the costs divided by the prize's own cost: 3100 / 100 = 31, 3100 / 500
  // = 6.2, 3100 / 2500 = 1.24. With 600 in the box the cheapest drops to 10 while the others keep
  // theirs, so the dearest prize's share of the weights grows from about 3 to 7 percent.
  for (const auto& [box, cheapest] : {std::pair{0.0f, 31.0f}, {600.0f, 10.0f}})
    for (int i = 0; i < 100; ++i) {
      // Every draw alters the box, so it is filled anew each time.
      chest.SetMoneyBox(box);
      const GotchaReward prize = chests.GetSpinReward(rewards, chest).value();
      ++wins[prize.id];
      ASSERT_FLOAT_EQ(rewards[0].weight, cheapest);
      ASSERT_FLOAT_EQ(rewards[1].weight, 6.2f);
      ASSERT_FLOAT_EQ(rewards[2].weight, 1.24f);
      // The dearest prize empties the box; another adds 15 percent of its cost, so "b" turns 600
      // into 675.
      ASSERT_FLOAT_EQ(chest.moneyBox(), prize.id == "c" ? 0 : box + 0.15f * prize.cost);
    }
  EXPECT_GT(wins["a"], wins["b"]);
  EXPECT_GT(wins["b"], wins["c"]);
  EXPECT_GT(wins["c"], 0);
}

GAME_TEST(Gotcha, ADrawAtTheVeryEndOfItsRangeGivesTheLastPrize) {
  constexpr int seed = 3600254;
  // Proves on a separate generator that this seed's first value is exactly 1, on which the test
  // rests.
  ASSERT_EQ(Random(seed).Value(), 1);
  OpenCatalogue();
  GotchaManager& chests = GotchaManager::instance();
  GotchaRewards rewards{{.id = "a", .cost = 100}, {.id = "b", .cost = 100}};  // their weights add up exactly
  // Seeded just before the draw, because anything drawn in between would use up that value.
  Random::Shared().Seed(seed);
  EXPECT_EQ(chests.GetSpinReward(rewards, chests.BronzeChest).value().id, "b");
}

GAME_TEST(Gotcha, AListIsKeptUntilNothingOfItCanBeGiven) {
  OpenCatalogue();
  GotchaChest& chest = GotchaManager::instance().BronzeChest;
  const auto product = [](const char* id) { return GotchaReward{id, GotchaRewardType::Product, 1, 100}; };
  chest.rewardGroups = {
      {"",
       GotchaRewardSelectionType::Order,
       {product("unknown"), product("Weapon_Rifle02_UP1"), product("Weapon_Smg01"), product("Weapon_Bat01")}}};
  // The first two entries cannot be given, so the ordered group moves on to the third.
  EXPECT_EQ(chest.GetChestRewards().at(0).id, "Weapon_Smg01");
  chest.rewardGroups.push_back({"", GotchaRewardSelectionType::Random, {product("Weapon_Knife01")}});
  // The new group does not show yet, because the list drawn before still holds a prize that can be
  // given.
  EXPECT_EQ(chest.GetChestRewards().size(), 1u);

  // Once the weapon is owned, nothing in the kept list can be given, and the next call draws from
  // both groups.
  chest.GetChestRewards()[0].GiveReward();
  const GotchaRewards next = chest.GetChestRewards();
  ASSERT_EQ(next.size(), 2u);
  EXPECT_EQ(next[0].id, "Weapon_Bat01");
}

GAME_TEST(Gotcha, EveryPrizeIsAProductAndAChestWaitsForTheServersClock) {
  OpenCatalogue();
  GotchaManager& chests = GotchaManager::instance();
  for (const GotchaChest* chest : chests.allCests())
    for (const GotchaRewardGroup& group : chest->rewardGroups)
      for (const GotchaReward& reward : group.rewards)
        EXPECT_TRUE(reward.type != GotchaRewardType::Product || ProductConfig::GetProduct(reward.id)) << reward.id;

  EXPECT_TRUE(MarketController::BuyProduct("Chest_Golden", true, 2));
  EXPECT_EQ(chests.GoldenChest.count(), 2);
  EXPECT_FALSE(chests.GoldenChest.IsUnlocked());
  EXPECT_FALSE(chests.BronzeChest.Unlock());
  chests.WoodenChest.Open();
  EXPECT_EQ(chests.WoodenChest.count(), 1);
}

GAME_TEST(Gotcha, AWaitThatBeganWhileTheClockWasAheadBeginsAnew) {
  constexpr int now = 1'700'000'000, month = 30 * secondsOfDay;
  ServerClock clock;
  OpenCatalogue();
  GotchaChest& chest = GotchaManager::instance().BronzeChest;
  clock.ComeBackAt(now + month);
  chest.Add(1);
  clock.ComeBackAt(now);
  chest.ResetTimer();
  // The wait began a month ahead; it starts over at full length instead of lasting a month longer.
  EXPECT_NEAR(chest.SecondsLeft(), chest.secondsToOpen, 1);
  clock.ComeBackAt(now + 60);
  chest.ResetTimer();
  EXPECT_NEAR(chest.SecondsLeft(), chest.secondsToOpen - 60, 2) << "an honest wait goes on";
}

TEST(Gotcha, CountdownDropsWhatIsZero) {
  // 11107 is 3 * 3600 + 5 * 60 + 7. Leading zero parts go, inner ones keep two digits, and whole
  // days are dropped, so 86461 shows its last 61 seconds.
  for (const auto& [seconds, text] : {std::pair{11107, "3:05:07"}, {724, "12:04"}, {9, "9"}, {86400 + 61, "1:01"}})
    EXPECT_EQ(ChestCountdownText(seconds), text);
}
