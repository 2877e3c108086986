#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/layout/Grid.h"
#include "progression/rewards/GameplayEvent.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardUI.h"
#include "progression/rewards/RewardsGrid.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"
#include "support/TestHud.h"

GAME_TEST(RewardWindowUI, OpensChestsAndSumsUpInDetail) {
  OpenHud();
  const Product& rifle = *ProductConfig::GetProducts("Weapons", "Rifles").at(0);
  ProductRewardsList& chest = Resources::Create<ProductRewardsList>();
  chest.id = "test chest";
  chest.rewards = {{RewardGroups::Cash, "", 50}, {RewardGroups::Product, rifle.id, 0}};
  ProductConfig::instance->AddProduct(chest);

  RewardWindowUI& window = RewardWindowUI::Instance();
  const Reward cash{RewardGroups::Cash, "", 100};
  const std::vector<Reward> rewards{
      cash, cash, {RewardGroups::ProductChest, chest.id, 1}, {RewardGroups::ProductChest, "unknown", 1}};
  window.ShowRewards(rewards, false);
  EXPECT_TRUE(window._arrow->IsActive());
  window.ShowRewards(rewards, true);
  const auto tiles = window._rewardGrid->grid->object.FindAllBelow<RewardUI>();
  ASSERT_EQ(tiles.size(), 2);
  EXPECT_EQ(tiles[0]->count->text, "250");
  EXPECT_TRUE(tiles[1]->texture->texture && tiles[1]->propertyLabel->object.IsActive());
  EXPECT_FALSE(tiles[1]->count->object.IsActive());
  EXPECT_FALSE(window._arrow->IsActive());
}

GAME_TEST(GameplayRewardManager, ShowsTheMostValuableAndLatestFirst) {
  OpenHud();
  GameplayRewardManager& feats = *GameplayRewardManager::instance;
  using enum RewardMessages;
  for (const auto& [name, kind, worth] : {std::tuple("a", Headshoot, 10), {"b", Revenge, 25}, {"c", Headshoot, 25}})
    feats.AddToRewardQueue({name, GameplayRewardType::GameplayEventMessage, kind, worth, worth}, false);
  using Texts = std::vector<std::string>;
  for (const Texts& texts : {Texts{"+25", "c"}, Texts{"+25", "b"}, Texts{"+10", "a"}, Texts{}}) {
    feats.TryShowMessage();
    EXPECT_EQ(TextsBelow(feats.GameplayMessageContainer->object), texts);
    Pass(2.7f);
  }
  ASSERT_EQ(feats.listKillStreakEvent.size(), 2);
  EXPECT_EQ(feats.listKillStreakEvent[0].number, 2);
}
