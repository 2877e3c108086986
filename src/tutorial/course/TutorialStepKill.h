#pragma once

#include "engine/core/content/Value.h"
#include "engine/text/Enums.h"
#include "tutorial/course/TutorialBase.h"

class EnemyBehavior;
class MobParameters;

NAMED_ENUM(TutorialStepKillPhase, SpawnMob = 0, WalkMob = 1, KillMob = 2);

/// Enemies come, and are to be beaten. Once the first is hit, all go for the player; they never hurt him for long.
class TutorialStepKill : public TutorialBase {
 public:
  std::vector<Ref<MobParameters>> listMobs;  // who comes
  Ref<EnemyBehavior> body;                   // of them all
  std::vector<Ref<SceneObject>> listPlaces;  // where each of them waits for the player
  float aggressiveDistance = 2;
  std::string message, attackMessage;  // terms below "Tutorial/"

  TutorialStepKillPhase currenState = TutorialStepKillPhase::SpawnMob;
  std::vector<Ref<EnemyBehavior>> enemyList;
  std::vector<bool> mobComePoint;  // each is there
  std::vector<Ref<SceneObject>> arrowMobs;

  void OnStart() override;
  void OnUpdate() override;
  void OnComplete() override;
  void StartMoveMob() { currenState = TutorialStepKillPhase::WalkMob; }

 private:
  void SpawnMob();
  void LeadToPlace(const Ref<Object>& enemy, const ValueList& args);
  void TeachAttack();
  void UnmarkDead();
  void WatchThemCome();
  void Fight();
  void KeepChasing();
  void StartChasing(EnemyBehavior& enemy);
  bool IsAnyHurt() const;
  bool AreAllDead() const;

  bool chasingStart = false;
  bool switchWeaponComplete = false;
  Ref<TutorialButton> btnSwitchWeapon;
};

/// The same with bare hands.
class TutorialStepKillMelee : public TutorialStepKill {
 public:
  void OnStart() override;
};
