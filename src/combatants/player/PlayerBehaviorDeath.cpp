#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/physics/CharacterController.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/EntityBehavior.h"

// STAND-IN: first forms in all of this file: no ragdoll, kill feed, rewards or rules of the modes; a kill is one point
void PlayerBehavior::Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
                          const std::string& weaponId, const CallInfo& info) {
  if (isMine() && tController && tController->joyScript) tController->joyScript->ResetParameters();
  ResetEffects();
  if (canResurrect()) {
    if (isMine()) OnStartWaitingResurrection();
    return;
  }
  if (waitingResurrection && isMine()) OnStopWaitingResurrection();
  if (isDead()) return;
  CancelRespawn();  // its protection may still be running
  Humanoid::Kill(iKillerId, killerWeaponId, hitPoint, criticalDamage, weaponId, info);

  if (_currentCar) GetOutOfCar(false);
  inCar = inHelic = false;
  SwitchOnPlayerColliders(false);
  SetIsShooting(false);
  ShowKill(DamageType::Non);
  ++DeathCount;
  if (isMine()) DieHere(iKillerId);
  else CountKill(iKillerId);
  OnDead(*this);
  RiseEvent(this, "OnPlayerDeath", {iKillerId});
  if (GameController::IsPlaying(TypeGame::Brawlfields)) return;  // there he stays dead
  constexpr float fall = 0.5f;
  CallLater("resetLocal", fall + timeForRespawn);
}

/// While he still lives: the dead do not get up from a stun, and would stay in it after their respawn.
void PlayerBehavior::ResetEffects() {
  ResetBleeding();
  ResetBlinding();
  if (IsStunned()) ResetStun();
  RemoveBuffSpeedNegative();
}

void PlayerBehavior::DieHere(int killerView) {
  if (lerpScript) lerpScript->isTeleported = true;
  if (ikControl) ikControl->ikActive = false;
  if (cController) {
    cController->SetEnabled(true);
    StartRoutine(CheckMovementAfterDead());
  }
  HideOpticalAimer();
  StopAdditionalAiming();
  if (WalkWindow::instance) WalkWindow::instance->object.SetActive(false);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::killerId, killerView);
  if (TPSCamera::instance) {
    TPSCamera::instance->ResetObserve();
    TPSCamera::instance->SetCamera(BaseCamera::CameraType::Kill, nullptr, true);
  }
  if (CameraModeControl::instance) CameraModeControl::instance->OnDeath();
  if (KillCameraController::instance) KillCameraController::instance->EnterKillCamera(FindPlayer(killerView));
  OnDeadMyPlayer();
  if (GameController::instance) GameController::instance->KillPlayer();
}

/// On the devices of the others. Each counts for its own player.
void PlayerBehavior::CountKill(int killerView) {
  const Ref<PlayerBehavior> me = MyPlayer();
  if (!me || killerView != me->viewId()) return OnNewKill(lastDamageInfo, killerView, GetIdParticipant());
  ++me->victinIDs[viewId()];
  me->SetPoints(me->Points() + 1);
  if (GameController::IsPlaying(TypeGame::normal)) me->SetImLeader(IsLeader(*me));
}

/// The body still falls; once it lies, nobody runs into it any more.
Routine PlayerBehavior::CheckMovementAfterDead() {
  for (Vector3 last{0, -1000, 0}; last != object.Position(); co_await NextFrame()) last = object.Position();
  if (isDead()) cController->SetEnabled(false);
}

void PlayerBehavior::SetPoints(int value) {
  if (value == _points) return;
  const int change = value - _points;
  _points = std::max(0, value);
  RiseEvent(this, "PointsChanged", {_points, change});
}

void PlayerBehavior::SwitchOnPlayerColliders(bool isOn) {
  for (PlayerCollider& part : collidersOnPlayer) {
    if (!part.collider) continue;
    if (isOn) part.collider->SetEnabled(part.isEnabled);
    else if (part.collider->IsEnabled()) {
      part.isEnabled = true;
      part.collider->SetEnabled(false);
    }
  }
}

void PlayerBehavior::HideDeadPlayer() {
  SetVisiblePlayerBesidesControl(false);
  SwitchOnPlayerColliders(false);
}
