/*
 * Counts deeds and kills towards achievements and checks when they are announced, paid and reset.
 * Progress lives in ZAVStorage under the achievement's name with "_count" behind it, so it
 * outlasts the objects of one scene. Each new Goals stands for the next scene and starts from what
 * was stored before. An achievement therefore has to be reached in one Goals before the next can
 * announce it.
 */
#include "foundation/storage/ZAVStorage.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "missions/achievements/AchievementLists.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/achievements/DeedListener.h"
#include "support/GameTest.h"
#include "support/TestHud.h"

namespace {

/// A scene begins, in which ten jumps are an achievement and so are two pistol headshots.
struct Goals {
  Goals() {
    Achievement& jumps = named.more.emplace_back();
    jumps.achievementNameID = "jumps";
    jumps.neededCount = 10;
    jumps.deed = Deed::Jump;
    KillAchievement& duels = kills.simpleKillAchievements.emplace_back();
    duels.achievementNameID = "duels";
    duels.neededCount = 2;
    duels.neededWeaponSpecific = WeaponTypeSpecific::Pistols;
    duels.neededHeadshot = true;
    // The achievements must be filled in before this first frame, in which the components start up
    // with them.
    Steps(1);
  }

  std::size_t Announced() const { return manager.achievementUnlokedMessagesList.size(); }

  SceneObject& object = SceneObject::Create("goals");
  AchievementsManager& manager = object.Add<AchievementsManager>();
  AllUnitaryAchievements& named = object.Add<AllUnitaryAchievements>();
  AllKillAchievements& kills = object.Add<AllKillAchievements>();
};

}  // namespace

// Follows one achievement through several scenes: nine jumps are too few, nine more pass the ten,
// the next scene announces it, and it comes back until the reward is saved.
GAME_TEST(Achievements, AreCountedNowAndReachedInTheNextScene) {
  {
    Goals now;
    AchievementsManager::Count(Deed::Jump, 9);
    AchievementsManager::Count(Deed::BuyCar, 9);
    // Nothing is added by this call: the stored count is still 9 afterwards. The nine cars bought
    // do not count as jumps either.
    EXPECT_FALSE(now.named.more[0].Increment(5, true));
    EXPECT_EQ(ZAVStorage::Get<int>("jumps_count"), 9);
    AchievementsManager::Count(Deed::Jump, 9);
    // The first kill is a headshot without a pistol and is ignored. The second meets both
    // conditions, so the count is 1 of 2.
    KillInfo kill;
    kill.headshot = true;
    now.kills.CheckAllAchivments(kill);
    kill.weaponTypeSpecific = WeaponTypeSpecific::Pistols;
    now.kills.CheckAllAchivments(kill);
    EXPECT_EQ(ZAVStorage::Get<int>("duels_count"), 1);
    EXPECT_EQ(now.Announced(), 0);
  }
  Goals next;
  EXPECT_EQ(next.Announced(), 1);
  EXPECT_TRUE(next.named.more[0].achieved);
  next.manager.SaveAllAchievementsStates();

  Goals later;
  EXPECT_EQ(later.Announced(), 1) << "he left before it was paid";
  later.named.more[0].SaveRewarded(true);
  later.manager.SaveAllAchievementsStates();
  EXPECT_EQ(Goals().Announced(), 0);

  Goals last;
  last.manager.UnsetAllAchievements();
  EXPECT_FALSE(last.named.more[0].achieved);
  EXPECT_EQ(ZAVStorage::Get<int>("duels_count"), 0);
  // Resetting clears progress but keeps the achievement itself registered.
  EXPECT_EQ(last.manager.allKillAchievements.size(), 1);
}

// While the top window is hidden, the achievement is held back and no cash moves. When the window
// returns, the 500 are paid without a second call.
GAME_TEST(Achievements, PayWhenTheirWordsCanBeSeen) {
  OpenHud();
  Goals goals;
  Achievement& jumps = goals.named.more[0];
  jumps.reward = {RewardGroups::Cash, "", 500};
  jumps.canGiveReward = true;
  const int before = settings::CashCount();
  WindowManager::instance->HideWindow<GameTopWindow>();  // the results have taken its place
  goals.manager.ShowAchievementUnlokedPanel(jumps);
  Pass(3);
  EXPECT_EQ(settings::CashCount(), before);
  WindowManager::instance->ShowWindow<GameTopWindow>(true);
  Pass(3);
  EXPECT_EQ(settings::CashCount(), before + 500);
}

GAME_TEST(Achievements, CountOnlyVictories) {
  Goals goals;
  goals.object.Add<DeedListener>();
  // Reuses the one achievement for any deed. Its key follows its name, so the count stays under
  // "jumps_count" whatever the deed is. Comparing before and after shows whether the round's end
  // was counted.
  const auto isCounted = [&](Deed deed, const MatchResultParams& result) {
    goals.named.more[0].deed = deed;
    const int before = ZAVStorage::Get<int>("jumps_count");
    DefaultGameMode::OnRoundEndResultParams(result);
    return ZAVStorage::Get<int>("jumps_count") > before;
  };
  EXPECT_TRUE(isCounted(Deed::WinDeathmatch, {TypeGame::deathmath, 1, TDMResult::Winner}));
  // The place is 1 here too, so a first place does not make up for a draw.
  EXPECT_FALSE(isCounted(Deed::WinDeathmatch, {TypeGame::deathmath, 1, TDMResult::Draw}));
  EXPECT_FALSE(isCounted(Deed::SurviveZombies, {TypeGame::Zombie, 1, TDMResult::Winner, Team::One})) << "he is one";
  EXPECT_TRUE(isCounted(Deed::SurviveZombies, {TypeGame::Zombie, 1, TDMResult::Winner, Team::Two}));
}
