/*
 * Enters a scene's achievements in the AchievementsManager and passes kills and wrecks on to those
 * they count for. Start hands a component's achievements to SetUp, whose Init puts them into the
 * manager's lists. CheckAllAchivments then walks the manager's list rather than the component's
 * own, so a kill counts for nothing that has not been set up. AchievementsManager::instanse must
 * therefore be set before these Starts run.
 */
#include "missions/achievements/AchievementLists.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/achievements/AchievementsManager.h"

DESCRIBE(AllKillAchievements, Component) { FIELD(simpleKillAchievements); }
DESCRIBE(AllDestroyAchievements, Component) { FIELD(simpleDestroyAchievements); }

// clang-format off
DESCRIBE(AllUnitaryAchievements, Component) {
  FIELD(TravelOnFoot_10000); FIELD(TravelInCar_100000); FIELD(TravelInAir_50000); FIELD(TravelInWater_10000);
  FIELD(jump_1000); FIELD(collectCash_100); FIELD(collectBullets_50); FIELD(collectMedKits_50);
  FIELD(collectHiddenCoins_5); FIELD(collectHiddenCoins_30);
  FIELD(killMobsBandits_50); FIELD(killMobsPolice_50); FIELD(killMobsZombies_150); FIELD(killMobs_1000);
  FIELD(escapeFromPolice_30); FIELD(finishQuests_1); FIELD(finishQuests_20); FIELD(finishQuests_40);
  FIELD(finishQuests_5_WithChepoints); FIELD(setWeponeffect_200_Fire); FIELD(setWeponeffect_200_Freeze);
  FIELD(killOnlinePlayers_100); FIELD(killOnlinePlayers_1000);
  FIELD(springboardJump_50); FIELD(springboardCrazyJump_20); FIELD(flyOnJetpack_1800sec);
  FIELD(upgradeGuns_5); FIELD(buyCars_5);
  FIELD(more);
}
// clang-format on

thread_local Ref<AllKillAchievements> AllKillAchievements::instanse;
thread_local Ref<AllDestroyAchievements> AllDestroyAchievements::instanse;
thread_local Ref<AllUnitaryAchievements> AllUnitaryAchievements::instance;

namespace {

// The list comes first because Init passes it on when it enlists the achievement. Init is virtual:
// through this base reference a KillAchievement or DestroyAchievement still reaches its own Init,
// which also enters it in the list that CheckAllAchivments walks.
void SetUp(Achievement& achievement, Component& list) {
  achievement.list = list;
  achievement.Init();
}

}  // namespace

void AllKillAchievements::InitializeAllAchievements() {
  for (KillAchievement& achievement : simpleKillAchievements) SetUp(achievement, *this);
}

// One kill can advance several achievements, each by 1. Those already at their goal stay in the
// list, and AddProgress leaves them as they are.
void AllKillAchievements::CheckAllAchivments(const KillInfo& killInfo) {
  for (const Ref<KillAchievement>& achievement : AchievementsManager::instanse->allKillAchievements)
    if (achievement->CheckAchievement(killInfo)) achievement->AddProgress(1);
}

void AllDestroyAchievements::InitializeAllAchievements() {
  for (DestroyAchievement& achievement : simpleDestroyAchievements) SetUp(achievement, *this);
}

// The test must be given carType: the one-argument CheckAchievement that DestroyAchievement
// inherits returns true, so that each wreck would count for all of them. destroyInfo itself does
// not affect the result.
void AllDestroyAchievements::CheckAllAchivments(const KillInfo& destroyInfo, WeaponType carType) {
  for (const Ref<DestroyAchievement>& achievement : AchievementsManager::instanse->allDestroyAchievements)
    if (achievement->CheckAchievement(destroyInfo, carType)) achievement->AddProgress(1);
}

void AllUnitaryAchievements::Start() {
  normalQuestAchievementsInit = ZAVStorage::Get<bool>(normalQuestAchievementsInitKey);
  InitializeAllAchievements();
}

void AllUnitaryAchievements::InitializeAllAchievements() {
  // Pointers, so that SetUp works on the members themselves; copies would be enlisted under
  // addresses that soon end. A new member needs a place here as well as a FIELD in the
  // description, or it is never enlisted.
  for (Achievement* achievement : {&TravelOnFoot_10000,
                                   &TravelInCar_100000,
                                   &TravelInAir_50000,
                                   &TravelInWater_10000,
                                   &jump_1000,
                                   &collectCash_100,
                                   &collectBullets_50,
                                   &collectMedKits_50,
                                   &collectHiddenCoins_5,
                                   &collectHiddenCoins_30,
                                   &killMobsBandits_50,
                                   &killMobsPolice_50,
                                   &killMobsZombies_150,
                                   &killMobs_1000,
                                   &escapeFromPolice_30,
                                   &setWeponeffect_200_Fire,
                                   &setWeponeffect_200_Freeze,
                                   &killOnlinePlayers_100,
                                   &killOnlinePlayers_1000,
                                   &springboardJump_50,
                                   &springboardCrazyJump_20,
                                   &flyOnJetpack_1800sec,
                                   &upgradeGuns_5,
                                   &buyCars_5})
    SetUp(*achievement, *this);
  // Taken by reference for the same reason: the manager's lists keep the address of the element in
  // `more`.
  for (Achievement& achievement : more) SetUp(achievement, *this);
}
