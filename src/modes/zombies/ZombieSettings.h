#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BuffParameters.h"
#include "catalogue/products/MarketProductsHierarchy.h"
#include "foundation/Team.h"
#include "foundation/ZAVExtensions.h"
#include "match/rounds/BaseGameModSettings.h"

class RewardConfig;

/// What the two ways to play against zombies are tuned by: the resource "ZombieSettings".
class ZombieSettings : public Asset {
 public:
  static constexpr const char *PATH = "ZombieSettings", *PATH_ZOMBIE_BUFF = "ZombieBuff";
  static Ref<ZombieSettings> Instance() { return Resources::Load<ZombieSettings>(PATH); }

  // --- What helps and harms ---
  Ref<BuffScriptableObject> buffForZombie;         // for a kill, and for what lies where a human fell
  Ref<BuffScriptableObject> buffForNearZombie;     // for each mate who is near
  Ref<BuffScriptableObject> buffForZombieDefault;  // always,
  Ref<BuffScriptableObject> buffForInfected;       // or this, in an infection
  Ref<BuffScriptableObject> buffForZombiePoisoning;
  float timeForActiveBoost = 120;  // seconds, of the first one
  float distanceForBuffZombie = 10;
  int maxGroupBuffZombie = 4;
  float timeByDamageZone = 1;  // seconds between two effects of a poisoned place

  // --- The sides ---
  int minPlayerCountOneTeam = 1, minPlayerCountTwoTeam = 1;
  int maxPlayerInOneTeam = 10, maxPlayerInTwoTeam = 10;
  int playersForZombie = 2;                 // of an infection: one of so many begins as a zombie
  int timeForStartRound = 30;               // seconds in which more players may come
  bool dontChangeTeam = false;              // the dead stay human
  std::vector<float> playersToRespawnTime;  // of an infection, with one, two … of them; else the map says it
  int pointForKillerZombie = 1;             // for a human
  int pointForKillerHuman = 1;              // for a zombie

  // --- Pay ---
  float percentPenalty = 0.5f;   // the part that is left to the infected of what they earn as zombies
  float cashForSurvive = 0.03f;  // for each second as a human
  Ref<RewardConfig> _zombieRewardSettings, _humanRewardSettings;

  // --- Bare hands, by tiers ---
  std::vector<std::string> _listZombieKnukles, _listGoldZombieKnukles;

  const RewardConfig& RewardsOf(Team team) const {
    return team == Team::One ? *_zombieRewardSettings : *_humanRewardSettings;
  }
  /// The product for the player's tier; beyond the list, its last one.
  std::string GetWeaponKnuckles() const;
  std::string GetWeaponGoldKnuckles() const;
};

/// How many players a match waits for, and what else either side may be given.
class ZombeSettings : public BaseGameModSettings {
 public:
  std::vector<ProductSet> survivorsSet, zombeSet;

  const ProductSet& GetRandomSurvivorSet() const { return ZAVExtensions::RandomElement(survivorsSet); }
  const ProductSet& GetRandomZombeSet() const { return ZAVExtensions::RandomElement(zombeSet); }
};
