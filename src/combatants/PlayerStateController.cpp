/*
 * Describes the colliders, trigger collectors and lie-down helpers that a PlayerStateController
 * refers to, along with two heights. CanChangeState permits a change in every case, without
 * looking at the collectors.
 */
#include "combatants/PlayerStateController.h"

#include "combatants/LieDownMoveLimiter.h"
#include "combatants/PlayerLieDownEqualizer.h"
#include "combatants/TriggerEnterCollector.h"
#include "engine/core/Describe.h"

DESCRIBE(PlayerStateController, Component) {
  // The five references are marked Required and the two heights further down are not, so a new
  // reference that the controller can't do without belongs with the first group.
  field("_playerStateColliders", &PlayerStateController::_playerStateColliders).Required();
  field("canLieDownTriggerEnterCollector", &PlayerStateController::canLieDownTriggerEnterCollector).Required();
  field("playerLieDownEqualizer", &PlayerStateController::playerLieDownEqualizer).Required();
  field("lieDownMoveLimiter", &PlayerStateController::lieDownMoveLimiter).Required();
  field("canStandUpTriggerEnterCollector", &PlayerStateController::canStandUpTriggerEnterCollector).Required();
  field("canCrouchHeight", &PlayerStateController::canCrouchHeight);
  field("canLiedownHeight", &PlayerStateController::canLiedownHeight);
}

void PlayerStateController::Start() {}
// The answer depends on no state, so it may be asked at any time, also before Start.
bool PlayerStateController::CanChangeState() const { return true; }
void PlayerStateController::Stand() {}
void PlayerStateController::Crouch() {}
void PlayerStateController::LieDown() {}
void PlayerStateController::StartStun() {}
void PlayerStateController::EndStun() {}
void PlayerStateController::StartSwimming() {}
void PlayerStateController::StopSwimming() {}
void PlayerStateController::MoveUp(float) {}
void PlayerStateController::ChangeStateImidiatly(PlayerState) {}
void PlayerStateController::ChangeCameraState(PlayerState, bool) {}
