/*
 * Turns the distance between an angry enemy and his target into a state on each update, as long as
 * the player can be attacked.
 */
#include "npc/street/EnemyAreaBehavior.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE(EnemyAreaBehavior, Component) {
  FIELD(aggressiveDistance);
  FIELD(chasingDistance);
}

void EnemyAreaBehavior::Wake() { enemyBehavior = object.Find<EnemyBehavior>(); }

void EnemyAreaBehavior::Update() {
  if (!enemyBehavior || !enemyBehavior->playerTarget || !enemyBehavior->isAggressive) return;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->CanBeAttacked()) return;

  distance = Distance(object.Position(), enemyBehavior->playerTarget->Position());
  // Both bounds are exclusive: with 10 and 50, a distance of 10 already means chasing and 50 means
  // giving up.
  if (distance < aggressiveDistance) enemyBehavior->SwitchEnemyState(EnemyState::Aggressive);
  else enemyBehavior->SwitchEnemyState(distance < chasingDistance ? EnemyState::Chasing : EnemyState::Passive);
}
