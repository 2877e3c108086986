#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/settings.h"
#include "progression/rewards/HidenPakageManager.h"
#include "support/GameTest.h"

GAME_TEST(HiddenPackages, OneThatWasFoundStaysAway) {
  const auto list = [](const std::string& level, std::initializer_list<int> coins) -> PakageSettingsList& {
    PakageSettingsList& made = Resources::Create<PakageSettingsList>();
    made.levelNme = level;
    for (const int coin : coins) made.AddNewSettings(HidenPakageType::Coins, coin, {});
    return made;
  };
  PakageSettingsListsHolder& all = Resources::Create<PakageSettingsListsHolder>();
  all.allLevelsPakageLists = {list(Scenes::Active(), {1, 2, 4}), nullptr, list("elsewhere", {1})};
  HidenPakage& coin = SceneObject::CreateTemplate("coin").Add<HidenPakage>();
  const auto visit = [&]() -> HidenPakageManager& {
    SceneObject& object = SceneObject::Create("level");
    object.SetActive(false);
    HidenPakageManager& level = object.Add<HidenPakageManager>();
    level.listsHolder = all;
    level.coinTemplate = coin;
    level.pakageList = all.allLevelsPakageLists[0];
    object.SetActive(true);
    return level;
  };
  const auto coins = [](const HidenPakageManager& level) { return level.object.FindAllBelow<HidenPakage>().size(); };

  HidenPakageManager& first = visit();
  Steps(1);
  EXPECT_EQ(coins(first), 3);
  EXPECT_EQ(first.GetNewIndex(), 3);
  first.object.FindBelow<HidenPakage>()->CollectPakage();
  EXPECT_EQ(settings::MonetBCount(), 20);

  HidenPakageManager& second = visit();
  Steps(1);
  EXPECT_EQ(coins(second), 2);
  EXPECT_EQ(all.allCoinsCollected, 1);
  EXPECT_EQ(all.allCoinsCount, 4);
  second.SetAllAsNotCollected();
  all.RefreshAllCoins();
  EXPECT_EQ(all.allCoinsCollected, 0);
}
