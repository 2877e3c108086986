/*
 * Shows a practice target's health and gives it back in full three seconds after it has run out.
 * Update drives both: it rewrites the text and keeps at most one revival routine running.
 */
#include "npc/mobs/DummyController.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/WorldText.h"
#include "npc/street/EnemyBehavior.h"

DESCRIBE(DummyController, Component) {
  FIELD(enemyBehavior).Required();
  FIELD(textHP).Required();
  FIELD(animatorWrapper).Required();
}

void DummyController::Update() {
  ShowHealth();
  // The first frame at zero health starts the routine and later frames find it running, so one
  // death brings one revival.
  if (enemyBehavior->health() > 0) _ressurect = {};
  else if (!_ressurect.IsRunning()) _ressurect = StartRoutine(Ressurect());
}

void DummyController::ShowHealth() { textHP->text = ToText(enemyBehavior->health()); }

Routine DummyController::Ressurect() {
  co_await Seconds(3);
  // Nothing waits from here to the end, so no frame sees him half revived.
  enemyBehavior->SetHealth(enemyBehavior->maxHealth());
  animatorWrapper->Respawn();
  enemyBehavior->SetComponentCollider(true);
  enemyBehavior->SetIsDead(false);
  enemyBehavior->StoptFlickerWhileGettingUp(enemyBehavior->mainMaterial);
  enemyBehavior->DeadTexture(false);
}
