/*
 * Tells whether a lying character may move to a given side: each side has its own trigger, and the
 * way is free while no colliders are inside it.
 */
#include "combatants/movement/LieDownMoveLimiter.h"

#include "combatants/movement/TriggerEnterCollector.h"
#include "engine/core/content/Describe.h"

DESCRIBE(LieDownMoveLimiter, Component) {
  FIELD(_leftTrigger).Required();
  FIELD(_rightTrigger).Required();
  FIELD(_frontTrigger).Required();
  FIELD(_backTrigger).Required();
}

bool LieDownMoveLimiter::CanMoveLeft() const { return _leftTrigger->CollidersInside().empty(); }
bool LieDownMoveLimiter::CanMoveRight() const { return _rightTrigger->CollidersInside().empty(); }
bool LieDownMoveLimiter::CanMoveFront() const { return _frontTrigger->CollidersInside().empty(); }
bool LieDownMoveLimiter::CanMoveBack() const { return _backTrigger->CollidersInside().empty(); }

// Switches all four probes together; PlayerStateController turns them off at the start for the
// local player.
void LieDownMoveLimiter::TurnOnColliders(bool value) {
  for (const auto& trigger : {_leftTrigger, _rightTrigger, _backTrigger, _frontTrigger}) trigger->TurnOnCollider(value);
}
