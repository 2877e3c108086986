#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "progression/levels/LevelManager.h"
#include "store/starterpacks/StarterPacksManager.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"

namespace {

constexpr int now = 1'700'000'000, day = 86'400;

StarterPack PackFor(int level, const std::string& id) {
  return {.starterPackID = id,
          .inAppID = "buy_" + id,
          .price = 0.99f,
          .availabilityTimer = day,
          .listRewards = {{RewardGroups::Coins, "", 50}},
          .neededPlayerLevelToShow = level};
}

StarterPacksManager& ThreePacks() {
  SceneObject::Create("levels").Add<LevelManager>().playerLevelList.resize(10);
  ZAVStorage::Set<std::string>(StarterPacksManager::STARTER_PACK_NAME_FOR_PREFS,
                               WriteStarterPacks({PackFor(3, "a"), PackFor(5, "b"), PackFor(5, "c")}));
  StarterPacksManager& packs = SceneObject::Create("packs").Add<StarterPacksManager>();
  Steps(1);
  return packs;
}

GAME_TEST(StarterPacks, TheLastOneOfALevelIsOfferedUntilAnotherIs) {
  StarterPacksManager& packs = ThreePacks();
  EXPECT_FALSE(packs.currentStarterPack());
  for (const auto& [level, id] : {std::pair(3, "a"), {4, "a"}, {5, "c"}, {6, "c"}}) {
    LevelManager::SetCurrentLevel(level);
    EXPECT_EQ(packs.currentStarterPack()->starterPackID, id) << level;
  }
}

GAME_TEST(StarterPacks, ASaleBeginsWithTheServersClockAndEndsOnce) {
  ServerClock clock;
  StarterPacksManager& packs = ThreePacks();
  LevelManager::SetCurrentLevel(3);
  EXPECT_FALSE(packs.currentStarterPack()->availableForPurcase());
  const auto isOnSale = [&](int time) {
    clock.ComeBackAt(time);
    return packs.currentStarterPack()->availableForPurcase();
  };
  EXPECT_TRUE(isOnSale(now));
  EXPECT_TRUE(isOnSale(now + day - 5));
  EXPECT_FALSE(isOnSale(now + day + 5));
}

GAME_TEST(StarterPacks, APaidOneIsGivenAndNotOfferedAgain) {
  ServerClock clock;
  clock.ComeBackAt(now);
  StarterPacksManager& packs = ThreePacks();
  LevelManager::SetCurrentLevel(3);
  settings::SetMonetBCount(0);
  EXPECT_FALSE(packs.Give("unknown"));
  EXPECT_TRUE(packs.Give("buy_a"));
  EXPECT_EQ(settings::MonetBCount(), 50);
  EXPECT_FALSE(packs.currentStarterPack()->availableForPurcase());
  EXPECT_FALSE(packs.currentStarterPack()->SetAvailable());
}

GAME_TEST(StarterPacks, AnyTextOfTheServerCanBeRead) {
  const std::string text = WriteStarterPacks({PackFor(3, "a")});
  EXPECT_EQ(WriteStarterPacks(ReadStarterPacks(text)), text);
  Fuzz({text}, 2000, &ReadStarterPacks);
}

}  // namespace
