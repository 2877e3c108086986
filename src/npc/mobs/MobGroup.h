#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "foundation/storage/settings.h"
#include "npc/street/EnemyKinds.h"

class AnimationSet;

/// How strong a kind of enemy is against players from some level on.
struct MobLeveling {
  int StartLevel = 0;
  float dPS = 0;
  int health = 0;
  int accuracy = 0;
  std::string weaponKey{};  // below "Weapons/"
  float atackDistance = 0, chasingDistance = 0;
  float chasingSpeed = 0, normalSpeed = 0;  // 0 takes the usual one
};

struct MobSkin {
  int skinNumbers = 0;
};

/// A kind of street enemy: what a body from the pool `poolName` is given for one life.
class MobParameters : public Component {
 public:
  EnemyType enemyType = EnemyType::Fireman;
  BehaviorModel behaviorModel = BehaviorModel::Aggressive;  // which the bodies of that pool have
  std::string poolName;
  std::vector<MobLeveling> levelsList;
  std::vector<MobSkin> skinList;
  Ref<AnimationSet> animatorOverride;
  float scale = 1;
  bool isSlave = false;
  MoneyType RewardIn = MoneyType::Cash;
  int moneyReward = 0, expirienceReward = 0;
  int percentForDropMoney = 0, percentForDropExperience = 0;
  int itemChanceDrop = 0, ammoDropCh = 0, healthDropCh = 0, jetpackDropCh = 0;
};

struct MobGroupParms {
  Ref<MobParameters> mob;
  int percentChance = 0;  // a weight
};

/// Kinds that are met together.
class MobGroup : public Component {
 public:
  bool singleSpawn = false;  // else the first kind that has a weight is always taken
  std::vector<MobGroupParms> enemies;
  int _maxChance = 0;  // the sum of their weights

  void Start() override;
  void CalculateMaxChance();
  /// None where no kind has a weight.
  Ref<MobParameters> GetSingleMob() const;
};

/// Loads all groups, once the game is offline.
class MobTypesManager : public Component {
 public:
  /// None online, and in scenes without street enemies.
  static thread_local Ref<MobTypesManager> instance;

  std::vector<Ref<MobGroup>> mobGroups;

  void Wake() override;
  void GameModeChange();
  void InitGroup();
};
