/*
 * Keeps the stance of a character and tells listeners about it through OnChangeState. The speeds
 * and the jump height are handed out as stored, whatever the stance.
 */
#include "combatants/ThirdPersonController.h"

#include "engine/core/Clock.h"
#include "engine/core/Describe.h"

DESCRIBE(ThirdPersonController, Component) {}

void ThirdPersonController::Wake() {}
void ThirdPersonController::Start() {}
void ThirdPersonController::Update() {}
// The assignment is done before the event is raised, so a listener that reads playerState sees the
// new stance. Nothing compares it with the old one: asking for the same stance raises the event
// again.
void ThirdPersonController::ChangeState(PlayerState stateNeeded) { OnChangeState(playerState = stateNeeded); }
// Raises the event with the stance unchanged, so that listeners apply it anew.
void ThirdPersonController::RevivePlayer() { OnChangeState(playerState); }
float ThirdPersonController::WalkSpeed() const { return _walkSpeed; }
float ThirdPersonController::RunSpeed() const { return runSpeed; }
float ThirdPersonController::WaterWalkSpeed() const { return waterWalkSpeed; }
float ThirdPersonController::JumpHeight() const { return jumpHeight; }
void ThirdPersonController::SlowSpeed(float, float) {}
void ThirdPersonController::SetTargetPoint(Vector3, bool) {}
void ThirdPersonController::LookAtTarget() {}
bool ThirdPersonController::isPlayerInSprint() const { return false; }
void ThirdPersonController::SprintAnimationOnline(bool needed) { needSprintAnimation = needed; }
void ThirdPersonController::SetSprintAnimation(bool) {}
void ThirdPersonController::DidJump() { jumping = true; }
void ThirdPersonController::ResetFlyDown() {}
bool ThirdPersonController::IsGroundedWithTimeout() const {
  // Counts as grounded for a short while after the last contact. With lastGroundedTime 10 and
  // groundedTimeout 0.5, it is true at 10.4 and false from 10.5 on.
  return Clock::GameTime() < lastGroundedTime + groundedTimeout;
}
bool ThirdPersonController::IsMoving() const { return false; }
bool ThirdPersonController::isMine() const { return true; }
