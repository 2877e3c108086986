/*
 * Follows experience from a grant to levels, tiers, rewards and messages, and rating from points
 * to groups. A grant runs through as many levels as it can pay for, hands out their rewards and
 * calls the listeners before it returns. On the HUD the news is shown over time, so those tests
 * let time pass before they look. Experience can also be deferred: it is then stored and credited
 * when the lobby loads.
 */
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Scenes.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/rounds/DefaultGameMode.h"
#include "progression/levels/LevelManager.h"
#include "progression/levels/RatingManager.h"
#include "progression/levels/TierManager.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"
#include "support/TestHud.h"

namespace {

using enum RewardGroups;

LevelManager& FiveLevels() {
  OpenCatalogue();
  LevelManager& levels = *LevelManager::instance();
  // Index 0 is a filler, so that the index equals the level. An entry holds the experience needed
  // to leave its level and the rewards for doing so; the four add up to 1000, which leads to level
  // 5.
  levels.playerLevelList = {{},
                            {100, {{Cash, "", 100}, {Product, "Weapon_Smg01"}}},
                            {200, {{Cash, "", 100}, {Coins, "", 5}, {Product, "Weapon_Bat01"}}},
                            {300, {}},
                            {400, {}}};
  return levels;
}

GAME_TEST(LevelManager, OneGrantPassesSeveralLevelsAndPaysThemAll) {
  LevelManager& levels = FiveLevels();
  SceneObject::Create("tiers").Add<TierManager>().tierConfig = {{1, 2}, {3, 5}};
  std::string told;
  LevelManager::AddExpiriance(50);
  // The listeners come after the first 50 points, so the text records the big grant alone.
  LevelManager::onLevelChanged.Add(levels, [&] { told += "level "; });
  LevelManager::onExpirianceChanged.Add(levels, [&] { told += "experience "; });
  TierManager::onTierChanged.Add(levels, [&] { told += "tier "; });

  LevelManager::AddExpiriance(400);
  // 450 points pay 100 and 200 and leave 150 on level 3. That level also opens the second tier,
  // which is told before the level itself.
  EXPECT_EQ(told, "level tier level experience ");
  EXPECT_EQ(LevelManager::CurrentLevel(), 3);
  EXPECT_EQ(LevelManager::CurrentExpiriance(), 150);
  EXPECT_EQ(LevelManager::SumExpiriance(), 450);
  EXPECT_EQ(settings::CashCount(), 200);
  EXPECT_TRUE(ProductConfig::IsPurchaseProduct("Weapon_Smg01") && ProductConfig::IsPurchaseProduct("Weapon_Bat01"));
  // The two cash rewards are merged into one of 200. Asked after the grant has merged them once
  // already, it would be more if the sum were written back into the table.
  EXPECT_EQ(LevelManager::GetRewards(1, 2)[0].rewardAmount, 200) << "the table itself does not grow";

  LevelManager::AddExpiriance(INT32_MAX);
  EXPECT_EQ(LevelManager::CurrentLevel(), 5);
  EXPECT_EQ(LevelManager::CurrentExpiriance(), 0);
  // Of the huge grant only what was missing counts: 1000 - 450 = 550. Adding it whole to the 150
  // would overflow an int.
  EXPECT_EQ(LevelManager::lastAddedExpiriance, 550);
}

GAME_TEST(LevelManager, GivesEachOfTwoEqualChestsAndPaysBackWhatWasBought) {
  LevelManager& levels = FiveLevels();
  // Both rewards have the same id, so merging them into one would lose a chest; the 10 grenades
  // below come from the two together.
  for (const int level : {1, 2}) levels.playerLevelList[level].rewards = {{ProductChest, "Chest_Supplies"}};
  // This weapon is bought beforehand, so level 3 pays its price in cash instead. The replaced
  // rewards hold no cash, which makes that price the whole balance.
  levels.playerLevelList[3].rewards = {{Product, "Weapon_Smg01"}};
  MarketController::BuyProduct("Weapon_Smg01", true);
  LevelManager::AddExpiriance(600);
  EXPECT_EQ(TheProduct<ProductComsumable>("Weapon_Frag01").Count(), 10);
  EXPECT_EQ(settings::CashCount(), TheProduct("Weapon_Smg01").Price());
}

GAME_TEST(LevelManager, TellsInAMatchWhatIsReachedAndWhoseTimeRuns) {
  OpenHud();
  FiveLevels().playerLevelList[1].rewards = {{Cash, "", 100}, {ProductRent, "Weapon_Rifle02", 3600}};
  LevelManager::AddExpiriance(100);
  const auto tells = [](const std::string& text) {
    return GameplayNotificationController::instance->lableTop->text.find(text) != std::string::npos;
  };
  // The messages take turns on one label: the new level is there after half a second, the rented
  // weapon by the fourth second.
  Pass(0.5f);
  EXPECT_TRUE(tells("2"));
  Pass(3.5f);
  EXPECT_TRUE(tells(TheProduct("Weapon_Rifle02").GetLocalizationTitle()));
}

GAME_TEST(LevelManager, TellsOfALevelOnlyAfterTheResults) {
  OpenHud();
  FiveLevels();
  GameInfoWindow& rounds = *GameInfoWindow::instance;
  const Label& news = *GameplayNotificationController::instance->lableTop;
  rounds.roundEnded = true;  // its window comes a moment later
  LevelManager::AddExpiriance(100);
  Pass(0.5f);
  EXPECT_FALSE(news.object.IsActive());
  // The message was held back, not lost, and appears once the flag falls.
  rounds.roundEnded = false;
  Pass(0.5f);
  EXPECT_TRUE(news.object.IsActive());
}

GAME_TEST(LevelManager, WhatARoundBringsIsCreditedOnceInTheLobby) {
  FiveLevels();
  Steps(1);
  LevelManager::SetAddExpirianceimmediately(false);
  LevelManager::AddExpiriance(30);
  LevelManager::AddExpiriance(20);
  EXPECT_EQ(LevelManager::CurrentExpiriance(), 0);
  EXPECT_EQ(ZAVStorage::Get<int>("DeferredExperience"), 50) << "is kept should the game end now";
  Scenes::Register("Lobby", [] {});
  // The second visit must find nothing left to credit, or the sum would be 100.
  for (int visit = 0; visit < 2; ++visit) {
    Scenes::Load("Lobby");
    Steps(2);
    EXPECT_EQ(LevelManager::CurrentExpiriance(), 50);
  }
}

GAME_TEST(LevelManager, FreePlayCreditsAtOnceForItHasNoEnd) {
  FiveLevels();
  Steps(1);
  // The mode object is gone at the end of this line, so what it sets has to hold without it.
  DefaultGameMode().StartRound();
  LevelManager::AddExpiriance(30);
  EXPECT_EQ(LevelManager::CurrentExpiriance(), 30);
}

GAME_TEST(RatingManager, WhatIsLeftOverGoesAlongAndGathersInTheLastGroup) {
  MountContent();
  RatingManager& rating = RatingManager::instance();
  rating.ratingGroupList = {{}, {100}, {150}, {10}};
  rating.SetCurrentRating(270);
  EXPECT_EQ(rating.CurrentRatingGroup(), 3);
  // 270 - 100 - 150 leaves 20 in group 3. As the last group it keeps them, though its own size is
  // 10.
  EXPECT_EQ(rating.CurrentRating(), 20);
  rating.SetCurrentRating(-5);
  EXPECT_EQ(rating.CurrentRating(), 0);
}

}  // namespace
