/*
 * Holds the achievements of a scene by value in three components: for kills, for destroyed
 * vehicles and for other deeds. Wake makes each component reachable through its static reference,
 * and Start sets its achievements up, after which the manager's lists point into these objects.
 */
#pragma once

#include <string_view>

#include "missions/achievements/Achievement.h"

// All achievements of a scene. The lists stand beside the AchievementsManager.

class AllKillAchievements : public Component {
 public:
  static thread_local Ref<AllKillAchievements> instanse;

  // Must not grow or shrink after Start: the manager's lists hold addresses of these elements, and
  // a vector that reallocates moves them.
  std::vector<KillAchievement> simpleKillAchievements;

  void InitializeAllAchievements();
  void CheckAllAchivments(const KillInfo& killInfo);

  void Wake() override { instanse = this; }
  void Start() override { InitializeAllAchievements(); }
};

/// For vehicles that somebody sat in.
class AllDestroyAchievements : public Component {
 public:
  static thread_local Ref<AllDestroyAchievements> instanse;

  std::vector<DestroyAchievement> simpleDestroyAchievements;

  void InitializeAllAchievements();
  void CheckAllAchivments(const KillInfo& destroyInfo, WeaponType carType);

  void Wake() override { instanse = this; }
  void Start() override { InitializeAllAchievements(); }
};

class AllUnitaryAchievements : public Component {
 public:
  static thread_local Ref<AllUnitaryAchievements> instance;
  static constexpr std::string_view normalQuestAchievementsInitKey = "normalQuestAchievementsInit";

  bool normalQuestAchievementsInit = false;  // stored

  // The numbers in these names are not read by the code. The goal is each one's neededCount, which
  // is 1 unless it is authored otherwise.
  Achievement TravelOnFoot_10000, TravelInCar_100000, TravelInAir_50000, TravelInWater_10000, jump_1000;
  Achievement collectCash_100, collectBullets_50, collectMedKits_50, collectHiddenCoins_5, collectHiddenCoins_30;
  Achievement killMobsBandits_50, killMobsPolice_50, killMobsZombies_150, killMobs_1000, escapeFromPolice_30;
  Achievement setWeponeffect_200_Fire, setWeponeffect_200_Freeze;
  Achievement killOnlinePlayers_100, killOnlinePlayers_1000;
  Achievement springboardJump_50, springboardCrazyJump_20, flyOnJetpack_1800sec, upgradeGuns_5, buyCars_5;
  // Not offered: those of `more` count missions.
  Achievement finishQuests_1, finishQuests_20, finishQuests_40, finishQuests_5_WithChepoints;

  // As with the other vectors, its elements must stay in place once InitializeAllAchievements has
  // run.
  std::vector<Achievement> more;  // of modes, missions and the career

  void InitializeAllAchievements();

  void Wake() override { instance = this; }
  void Start() override;
};
