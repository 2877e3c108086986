/*
 * Streams a character's pose through TransformView and appends a little more: jump flags in one
 * view, camera pitch and a ferry flag in the other. Each ReadState must take the values in the
 * order its WriteState put them, the base's first. Copies start the jump animation when the jump
 * flag rises, and end it on landing or once timeJump has run out in Update.
 */
#include "combatants/player/PlayerTransformViews.h"

#include <utility>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"

DESCRIBE(NetTransformViewCustomForPlayer, TransformView) { FIELD(timeJump); }
DESCRIBE(ZAVNetTransformView, TransformView) {}

void NetTransformViewCustomForPlayer::Wake() { _player = object.Find<PlayerBehavior>(); }

void NetTransformViewCustomForPlayer::WriteState(StateWriter& state) {
  TransformView::WriteState(state);
  if (!position.isOn) return;
  const bool wasJumping = std::exchange(_isJumpingLocal, _player->tController->IsJumping());
  // True just in the first record after a jump, since the exchange has kept the previous state.
  state.Write(wasJumping && !_isJumpingLocal);
  state.Write(_isJumpingLocal);
}

void NetTransformViewCustomForPlayer::ReadState(StateReader& state) {
  TransformView::ReadState(state);
  if (!position.isOn) return;
  const bool hasLanded = state.Read<bool>();
  const bool wasJumping = std::exchange(_isJumpingLocal, state.Read<bool>());
  // A drop of the flag since the last record read counts as well, so a lost landing record does
  // not leave him in the air.
  if (hasLanded || (wasJumping && !_isJumpingLocal)) SyncEndJump();
  // After a timeout the records may still say he jumps; wasJumping then keeps the same jump from
  // starting again.
  if (wasJumping || !_isJumpingLocal || !_isEndJump) return;
  _player->animatorWrapper->Jump();
  _isEndJump = false;
}

void NetTransformViewCustomForPlayer::Update() {
  TransformView::Update();
  if (_isEndJump) return;
  currentTimeJump += Clock::FrameTime();
  if (currentTimeJump >= timeJump) SyncEndJump();
}

void NetTransformViewCustomForPlayer::SyncEndJump() {
  // A landing told after the timeout finds the jump ended and changes nothing.
  if (std::exchange(_isEndJump, true)) return;
  currentTimeJump = 0;
  _player->animatorWrapper->OnJumpEndMultiplayer();
  _player->animatorWrapper->SetIsGrounded(true);
}

void ZAVNetTransformView::WriteState(StateWriter& state) {
  TransformView::WriteState(state);
  const Ref<Camera> camera = Camera::Main();
  state.Write(camera ? camera->object.EulerAngles().x : 0.0f);
  state.Write(inParom);
}

void ZAVNetTransformView::ReadState(StateReader& state) {
  TransformView::ReadState(state);
  yCameraAngle = state.Read<float>();
  inParom = state.Read<bool>();
}
