#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Log.h"
#include "match/rounds/MatchResultParams.h"
#include "progression/rewards/RewardGenerator.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

namespace {

GAME_TEST(Reward, AChestInAChestPaysBothAndOneThatHoldsItselfEnds) {
  OpenCatalogue();
  auto& outer = Resources::Create<ProductRewardsList>();
  outer.id = "outer";
  outer.rewards = {{RewardGroups::Cash, "", 10},
                   {RewardGroups::ProductChest, "outer"},
                   {RewardGroups::ProductChest, "Chest_Supplies"},
                   {RewardGroups::ProductChest, "Weapon_Smg01"},
                   {RewardGroups::Product, "unknown"}};
  ProductConfig::instance->AddProduct(outer);
  Log::Redirect([](LogLevel, const std::string&) {});
  Reward::FromJson(*ReadJson(R"({"rewardGroup":6,"rewerdID":"outer"})")).GiveReward();
  Log::Redirect(nullptr);
  EXPECT_EQ(settings::CashCount(), 10);
  EXPECT_EQ(TheProduct<ProductComsumable>("Weapon_Frag01").Count(), 5);
  EXPECT_FALSE(ProductConfig::IsPurchaseProduct("Weapon_Smg01"));
}

GAME_TEST(Reward, AMatchPaysForPlaceKillsAndDamage) {
  const RewardConfig::RewardInfo info{.cashBaseReward = 10,
                                      .cashPlaceFactor = 1.1f,
                                      .cashRewardForKill = 2.5,
                                      .cashRewardForDamage = 0.1f,
                                      .expRewardByPlace = {30, 20},
                                      .expBaseReward = 100,
                                      .expFactorDraw = 0.5};
  RewardGenerator generator;
  EXPECT_EQ(generator.GetRewardCash(info, 10, 1, 1, 0).rewardAmount, 26 + 2);
  EXPECT_EQ(generator.GetRewardCash(info, 10, 10, 3, 200).rewardAmount, 11 + 8 + 20);
  EXPECT_EQ(generator.GetRewardCash(info, 1000, 1, 1, 0).rewardAmount, INT32_MAX);
  for (const auto& [place, experience] : {std::pair(0, 0), {2, 20}, {3, 0}})
    EXPECT_EQ(generator.GetRewardExp(info, place).rewardAmount, experience);
  EXPECT_EQ(generator.GetRewardExpTDM(info, TDMResult::Draw).rewardAmount, 50);
  EXPECT_EQ(generator.GetRewardExpTDM(info, TDMResult::None).rewardAmount, 100);
}

}  // namespace
