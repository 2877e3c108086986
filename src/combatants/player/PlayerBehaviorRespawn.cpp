#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/EffectDisplayer.h"
#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/Clock.h"
#include "engine/physics/CharacterController.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/EntityBehavior.h"

namespace {
constexpr float gravityOnFoot = 20;
constexpr float protection = 3;  // seconds
}  // namespace

// STAND-IN: first forms in all of this file: no weapons, vehicles, buffs or rules of the modes take part in a respawn
void PlayerBehavior::FirstSpawn(float resetTime) { CallLater("resetLocal", std::max(0.5f, resetTime)); }

void PlayerBehavior::resetLocal() {
  if (!isMine()) return object.SetPosition(ParkingPlace);
  const SpawnPoint point = SpawnPointsManager()->GetSpawnPoint();
  Respawn(point.position, point.rotation);
  RPC("Respawn", To::Others, ParkingPlace, Quaternion::Identity);  // his state stream says where
}

void PlayerBehavior::reset(Vector3 position, Quaternion rotation) {
  RPC("reset", To::Others, position, rotation);
  Respawn(position, rotation);
}

void PlayerBehavior::Respawn(Vector3 position, Quaternion rotation) {
  if (!canRespawnNow) return;
  CancelRespawn();
  respawnInProgress = true;
  OnStopWaitingResurrection();
  SetCurrentResurrectionHP(100);
  SetIsImmortal(true);
  if (effectDisplayer) effectDisplayer->RemoveAllEffects();
  if (iamStair()) iamStair()->Breack();
  if (isMine()) OnRespawnMyPlayer();

  Humanoid::Respawn(position);
  object.SetRotation(rotation);
  lastPosition = position;
  timeOfRespawn = Clock::RealTime();
  ResetLastDamageInfo();
  ResetMovement();
  if (lerpScript) ++lerpScript->incrementHealth;
  if (animatorWrapper) animatorWrapper->Respawn();
  if (isMine()) RespawnHere();
  else SetVisiblePlayerBesidesControl(!StartsInVehicle());
  Tweens::KillAllOf(object);  // of a dive, or a lift out of the water
  if (GameController::IsPlaying(TypeGame::normal)) ElectLeader();

  _waitAfterSpawn = StartRoutine(WaitAfterSpawn());
  RiseEvent(this, "OnPlayerRespawn");
  CallLater("ressurect", protection);
}

void PlayerBehavior::ResetMovement() {
  SetIsShooting(false);
  SetInWater(false);
  SetOnLadder(false);
  SetCurrentCar(nullptr);
  carIWantGet = nullptr;
  inCar = inHelic = damageFromCar = _isDiving = false;
  if (!tController) return;
  tController->verticalSpeed = tController->moveSpeed = 0;
  tController->inAirVelocity = Vector3::Zero;
  tController->gravity = gravityOnFoot;
  tController->ResetFlyDown();
}

/// What only the own device has: controls, sensors, cameras.
void PlayerBehavior::RespawnHere() {
  if (!settings::offlineMode()) NetPlayer::Me().Set(std::string(PlayerPropsKeys::startPVP), true);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::killerId, -1);
  StopAdditionalAiming();
  HideOpticalAimer();
  ActivateJetpack();
  SwitchOnPlayerColliders(true);
  if (WalkWindow::instance) WalkWindow::instance->object.SetActive(true);
  GameController::instance->StopTimerDeadPlayerInTrasnport();
  GameController::instance->carScript = nullptr;
  if (tController) tController->SetEnabled(true);
  if (cController) cController->SetEnabled(true);
  if (ikControl) ikControl->ikActive = bool(ikControl->rightHandObj);
  if (playerStateController) {
    PlayerStateController& stances = *playerStateController;
    if (stances.canLieDownTriggerEnterCollector) stances.canLieDownTriggerEnterCollector->TurnOnCollider(true);
    if (stances.canStandUpTriggerEnterCollector) stances.canStandUpTriggerEnterCollector->TurnOnCollider(false);
    if (stances.lieDownMoveLimiter) stances.lieDownMoveLimiter->TurnOnColliders(false);
  }

  if (KillCameraController::instance) KillCameraController::instance->ExitKillCamera();
  if (const Ref<TPSCamera> camera = TPSCamera::instance) {
    _cameraWasDragging = camera->dragCamera;
    camera->ResetObserve();
  }
  if (CameraModeControl::instance) CameraModeControl::instance->OnRespawn();
  if (TPSCamera::instance && TPSCamera::instance->IsEnabled())
    TPSCamera::instance->SetCamera(BaseCamera::CameraType::Side, nullptr, false, true);
}

Routine PlayerBehavior::WaitAfterSpawn() {
  co_await NextFrame();
  if (isMine()) {
    SetVisiblePlayerBesidesControl(!StartsInVehicle());
    if (_cameraWasDragging && TPSCamera::instance) {
      TPSCamera::instance->dragCamera = true;
      TPSCamera::instance->OnStartRotation();
    }
  }
  co_await Seconds(0.5);
  SetActiveComponentBesidesControl(true);
  if (isMine() && lerpScript) lerpScript->isTeleported = false;  // from here on the others see him walk
}

void PlayerBehavior::CancelRespawn() {
  CancelCalls("resetLocal");
  CancelCalls("ressurect");
  _waitAfterSpawn.Stop();
}

void PlayerBehavior::ressurect() {
  SetIsImmortal(GameController::IsPlaying(TypeGame::WalkingRobots));
  if (!isMine()) SwitchOnPlayerColliders(true);
  respawnInProgress = false;
}

Ref<PlayerSpawnPointsManager> PlayerBehavior::SpawnPointsManager() {
  if (!_spawnPointsManager) _spawnPointsManager = object.Find<PlayerSpawnPointsManager>();
  return _spawnPointsManager;
}

Ref<ControllsModifire> PlayerBehavior::iamStair() {
  if (!_iamStair) _iamStair = object.Find<ControllsModifire>();
  return _iamStair;
}
