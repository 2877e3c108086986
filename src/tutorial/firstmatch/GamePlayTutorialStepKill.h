#pragma once

#include <string>
#include <vector>

#include "tutorial/firstmatch/GamePlayTutorialStep.h"

class MobBehavior;

struct EnemyParameters {
  Ref<SceneObject> trajectories;  // its children are the way in, two at least
  std::string enemyWeapon;
};

/// Enemies come in and stand there until all are dead.
class GamePlayTutorialStepKill : public GamePlayTutorialStep {
 public:
  std::string enemyPrefabName;
  std::vector<EnemyParameters> EnemyParameterses;
  std::string pointerIcon = "icon_kills";
  std::vector<std::string> _listTagsForDeleteAnimations;  // hints that auto fire makes needless
  std::string autoFireMessage, autoFireTask;              // terms: what is said then, if not the usual

  std::vector<Ref<MobBehavior>> enemies;  // the manager makes one for each of the parameters

  void OnStart() override;

 protected:
  bool IsDone() override;
  /// That one has come in.
  virtual void OnCompleteMainTrajectorie(MobBehavior&) {}

 private:
  void SpawnEnemys();
};

/// They turn to the player and fire.
class GamePlayTutorialStepKillEnemies : public GamePlayTutorialStepKill {
 protected:
  void OnCompleteMainTrajectorie(MobBehavior& enemy) override;
};

/// They walk in circles, and the player loses his gun: this one is for grenades.
class GamePlayTutorialStepKillZombies : public GamePlayTutorialStepKill {
 public:
  std::vector<Ref<SceneObject>> loopedTrajectories;  // one for each

  void OnStart() override;

 protected:
  void OnCompleteMainTrajectorie(MobBehavior& enemy) override;
};
