/*
 * Turns a press into a jump and, with fuel, into jetpack flight, and counts the flying time
 * towards an achievement. Press stamps the jump time and starts the jetpack, at once in the air or
 * after timeDelay on the ground. Release ends the flight but leaves StopJetpackTimer due in 3
 * seconds, so a short pause in the air does not end the timing. Update adds up the time while
 * onJetpack is set, and CreditFlight books it.
 */
#include "controls/buttons/ButtonJump.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "missions/achievements/AchievementsManager.h"

DESCRIBE(ButtonJump, TouchButtonDelayed) {
  FIELD(timeDelay);
  OPERATION(ActivateJetpack);
  OPERATION(StopJetpackTimer);
}

namespace {
bool CanJump(const PlayerBehavior& player) {
  return !player.isDead() && !player.animatorWrapper->InPickUpAnimation && !player.tController->needStopPlayer;
}
}  // namespace

void ButtonJump::SetPressed(bool isDown) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isShock()) return;
  // A dead player's press reaches the base class as a release.
  isDown = isDown && !player->isDead();
  TouchButtonDelayed::SetPressed(isDown);
  if (CanJump(*player)) isDown ? Press(*player) : Release(*player);
}

void ButtonJump::Press(const PlayerBehavior& player) {
  player.tController->lastJumpButtonTime = Clock::GameTime();
  if (settings::jetpackFuel <= 0) return;
  // Release cancels this call, so a tap shorter than timeDelay only jumps.
  if (player.tController->IsGroundedWithTimeout()) CallLater("ActivateJetpack", timeDelay);
  else ActivateJetpack();
  _needDisable = true;
}

void ButtonJump::Release(PlayerBehavior& player) {
  CancelCalls("ActivateJetpack");
  if (std::exchange(_needDisable, false)) player.DisableJetpackParticle();
  if (player.tController->jetpack) player.tController->jetpack->isFlying = false;
  CallLater("StopJetpackTimer", 3);
}

// --- The jetpack ---

void ButtonJump::ActivateJetpack() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<JetpackBehavior> jetpack = player ? player->tController->jetpack : nullptr;
  if (!jetpack) return;
  // Lifting off again before the stop is due cancels it, and the time runs on as one flight.
  CancelCalls("StopJetpackTimer");
  onJetpack = true;
  player->ActivateJetpack();
  if (!jetpack->activated) return;
  player->EnableJetpackParticle();
  jetpack->isFlying = true;
  player->alreadyDontFly();
}

void ButtonJump::Update() {
  constexpr float creditedAfter = 30;
  TouchButtonDelayed::Update();
  if (!onJetpack) return;
  // Who still holds it lifts off again.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->isGrounded())
    return _needDisable ? CreditFlight() : StopJetpackTimer();
  // A long flight is booked in portions of just over 30 seconds, not only at its end.
  if (timeOnJetpack > creditedAfter) CreditFlight();
  else timeOnJetpack += Clock::FrameTime();
}

/// No release comes while it is hidden.
void ButtonJump::OnDisable() {
  TouchButtonDelayed::OnDisable();
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->tController) Release(*player);
  // Release has just put the stop off by 3 seconds; this does it now and cancels the later call.
  StopJetpackTimer();
}

void ButtonJump::StopJetpackTimer() {
  CancelCalls("StopJetpackTimer");
  CreditFlight();
  onJetpack = false;
}

void ButtonJump::CreditFlight() {
  // Whole seconds are booked and one second or less is dropped: 1.9 counts as 1, 0.8 as nothing.
  // Zeroing afterwards keeps a stretch from being counted twice.
  if (timeOnJetpack > 1) AchievementsManager::Count(Deed::FlyOnJetpack, static_cast<int>(timeOnJetpack));
  timeOnJetpack = 0;
}
