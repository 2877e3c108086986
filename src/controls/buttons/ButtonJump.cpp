#include "controls/buttons/ButtonJump.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(ButtonJump, TouchButtonDelayed) {}

namespace {
bool CanJump(const PlayerBehavior& player) {
  return !player.isDead() && !player.animatorWrapper->InPickUpAnimation && !player.tController->needStopPlayer;
}
}  // namespace

void ButtonJump::Wake() {
  TouchButtonDelayed::Wake();
  NetworkSession::OnCreateMyPlayer.Add(this, &ButtonJump::OnPlayerCreated);
}

void ButtonJump::OnPlayerCreated() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  player->tController->OnChangeState.Add(this, &ButtonJump::UpdateUI);
  UpdateUI(player->tController->playerState);
}

void ButtonJump::UpdateUI(PlayerState stance) { object.SetActive(stance == PlayerState::Stand); }

void ButtonJump::SetPressed(bool isDown) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isShock()) return;
  isDown = isDown && !player->isDead();
  TouchButtonDelayed::SetPressed(isDown);
  // STAND-IN: no branch for the jetpack: nothing sets JetpackBehavior::isFlying
  if (isDown && CanJump(*player)) player->tController->lastJumpButtonTime = Clock::GameTime();
}
