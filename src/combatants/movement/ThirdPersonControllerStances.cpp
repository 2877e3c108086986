/*
 * Carries out a change of stance: the controller's shape, the base speed, the probes for room and
 * the animation. ChangeState and RevivePlayer both go through TakeStance, which takes its values
 * from one table, and both end with OnChangeState. The probes and lying helpers belong to the
 * local player, so they are touched on his own copy alone. Slowdowns are kept apart from the base
 * speed and applied when StanceSpeed is asked.
 */
#include <algorithm>

#include "buffs/sources/BuffController.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerLieDownEqualizer.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"

namespace {

/// The space that a stance takes up, and for which others the probes look for room.
struct Stance {
  PlayerState state;
  // A pointer to the member, not a number, so the speeds that Wake loads from the settings count.
  float ThirdPersonController::* speed;
  float center, height, radius, skin, stepOffset;
  bool looksForRoomToLie, looksForRoomToStand;
};
using Motor = ThirdPersonController;
constexpr Stance stances[] = {
    {PlayerState::Stand, &Motor::_runSpeed, 1.04f, 1.5f, 0.35f, 0.3f, 0.12f, true, false},
    {PlayerState::Crouch, &Motor::_crouchSpeed, 0.75f, 0.26f, 0.45f, 0.3f, 0.12f, true, true},
    {PlayerState::Liedown, &Motor::_liedownSpeed, 0.25f, 0.1f, 0.1f, 0.15f, 0.12f, false, true},
    {PlayerState::Grabble, &Motor::_grabbleSpeed, 0.75f, 0.26f, 0.45f, 0.3f, 0.12f, false, false},
    {PlayerState::Swimming, &Motor::_swimmingSpeed, 0.75f, 0.26f, 0.45f, 0.3f, 0.12f, false, false},
};

}  // namespace

void ThirdPersonController::ChangeState(PlayerState stateNeeded) {
  // Switched off whatever comes next; TakeStance switches them on again for lying down.
  if (isMine()) SwitchLyingHelpers(false);
  if (isMine() && stateNeeded != PlayerState::InCar && BuffController::instance) BuffController::instance->CancelBuff();
  if (stateNeeded == PlayerState::Stun || stateNeeded == PlayerState::InCar) {
    // Only the state changes: the controller's shape and the base speed stay those of the stance
    // before.
    playerState = stateNeeded;
  } else if (MembersOf(stateNeeded).Has(static_cast<int>(stateNeeded))) {
    // Has to come before TakeStance, since it compares the new stance with the old playerState.
    SoundGettingUpOrDown(stateNeeded);
    TakeStance(stateNeeded);
    animatorWrapper->ChangeStateAnim(true);
  }
  OnChangeState(playerState);
}

void ThirdPersonController::RevivePlayer() {
  if (playerState == PlayerState::Grabble) {
    if (isMine()) SwitchLyingHelpers(false);
    pBehavior->SetInWater(false);
    // Skips ChangeState, so no buff is cancelled and the animator shows its own way out of being
    // downed.
    TakeStance(PlayerState::Crouch);
    animatorWrapper->CrouchFromGrabble();
  }
  OnChangeState(playerState);
}

void ThirdPersonController::SoundGettingUpOrDown(PlayerState next) {
  const bool isOneOfThem = (playerState == PlayerState::Stand && next == PlayerState::Liedown) ||
                           (playerState == PlayerState::Liedown && next == PlayerState::Stand);
  if (isMine() && isOneOfThem && pBehavior->soundsManager) pBehavior->soundsManager->StandDown();
}

void ThirdPersonController::TakeStance(PlayerState next) {
  playerState = next;
  // The state must have a row in the table, as the result is used unchecked. Stun and InCar have
  // none, which is why ChangeState handles them apart.
  const Stance& stance = *std::ranges::find(stances, next, &Stance::state);
  _walkSpeed = this->*stance.speed;
  controller->SetCenter({0, stance.center, 0});
  controller->SetHeight(stance.height);
  controller->SetRadius(stance.radius);
  controller->SetSkinWidth(stance.skin);
  controller->SetStepOffset(stance.stepOffset);
  if (!isMine()) return;
  const PlayerStateController& probes = *pBehavior->playerStateController;
  probes.canLieDownTriggerEnterCollector->TurnOnCollider(stance.looksForRoomToLie);
  probes.canStandUpTriggerEnterCollector->TurnOnCollider(stance.looksForRoomToStand);
  if (next == PlayerState::Liedown) SwitchLyingHelpers(true);
}

void ThirdPersonController::SwitchLyingHelpers(bool isOn) {
  // Callers have made sure of isMine() first.
  const PlayerStateController& probes = *pBehavior->playerStateController;
  probes.playerLieDownEqualizer->TurnOnEqualizer(isOn);
  probes.lieDownMoveLimiter->TurnOnColliders(isOn);
}

// --- Slowed down, as by one's own shots ---

void ThirdPersonController::SlowSpeed(float time, float percent) {
  if (playerState == PlayerState::Liedown) return;
  // The latest slowdown replaces the one before, even a stronger one: 0.3 for 2 seconds followed
  // by 0.1 for 1 second leaves 0.1 for 1 second.
  _thisLife.slowedBy = percent;
  _thisLife.slowedUntil = Clock::GameTime() + time;
}

float ThirdPersonController::StanceSpeed() const {
  // The time alone ends a slowdown, so slowedBy need not be cleared: a base of 5 slowed by 0.3
  // gives 3.5 until then.
  return Clock::GameTime() < _thisLife.slowedUntil ? _walkSpeed * (1 - _thisLife.slowedBy) : _walkSpeed;
}
