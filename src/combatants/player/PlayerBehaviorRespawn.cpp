/*
 * Brings a player back to life, on his own device and in the copies on the others. FirstSpawn
 * leads through a timer to resetLocal, which picks a spawn point, while reset is given one; both
 * end in Respawn. That clears timers and the state of the last life, makes him immortal and starts
 * the delayed steps. WaitAfterSpawn shows him and switches his components on, and ressurect ends
 * the protection. Cameras, interface and equipment are touched only on his own device.
 */
#include "buffs/PlayerBuffManager.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/health/EffectDisplayer.h"
#include "combatants/health/RagdollController.h"
#include "combatants/looks/HealthBar3D.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/Clock.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/RigidBody.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/settings.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/rounds/KillConfirmController.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "missions/events/AllEvents.h"
#include "missions/events/GameplayEventsManager.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/equipping/WeaponManager.h"
#include "world/audio/BackgroundSoundManager.h"

// Time from Respawn to ressurect, during which he is immortal.
static constexpr float protection = 3;  // seconds

// Never sooner than half a second: a resetTime of 0.1 still waits 0.5. The call goes by name, so
// CancelRespawn can withdraw it.
void PlayerBehavior::FirstSpawn(float resetTime) { CallLater("resetLocal", std::max(0.5f, resetTime)); }

void PlayerBehavior::resetLocal() {
  // A copy picks no spawn point; it waits out of the way until the owner's device sends word.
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
  // Refused before anything is touched, so timers and routines that are already running go on.
  if (!canRespawnNow) return;
  if (!isMine()) KillConfirmController::Instance().KillConfirm(*this);  // he lives
  // A ressurect left from an earlier respawn would end the new protection early: two respawns 2
  // seconds apart would leave only 1 second of it.
  CancelRespawn();
  respawnInProgress = true;
  if (effectDisplayer) effectDisplayer->RemoveAllEffects();
  OnStopWaitingResurrection();
  EndDrop();
  SetCurrentResurrectionHP(100);
  if (isMine()) OnRespawnMyPlayer();
  DeactivateGrenade();
  DeactivateMine();
  // Holds until ressurect runs; the change of outline colour hangs on this call too.
  SetIsImmortal(true);
  if (iamStair()) iamStair()->Breack();

  // Must come before BeginLife, which clears _currentCar: without a vehicle GetOutOfCar returns at
  // once, and the vehicle would not be told that he left.
  if (_currentCar) GetOutOfCar(false);
  Humanoid::Respawn(position);
  object.SetRotation(rotation);
  // Otherwise the next CountDistance would measure from the place where he died.
  lastPosition = position;
  timeOfRespawn = Clock::RealTime();
  if (lerpScript) ++lerpScript->incrementHealth;
  ResetLastDamageInfo({.playerID = indPlayer});
  BeginLife();
  myRagdoll = nullptr;
  if (isMine() && BackgroundSoundManager::instance) BackgroundSoundManager::instance->ResetChaising();
  if (isMine()) {
    RespawnHere();
  } else {
    // Copies are shown at once; on his own device WaitAfterSpawn does this a frame later.
    showOurGunFromRespawnWithoutRPCVseRovnoEdition();
    SetVisiblePlayerBesidesControl(!StartsInVehicle());
    if (playerNickLableScript) playerNickLableScript->healthBar->SetPercent(1);
  }
  if (animatorWrapper) animatorWrapper->Respawn();
  Tweens::KillAllOf(object);  // of a dive, or a lift out of the water
  if (GameController::IsPlaying(TypeGame::normal)) ElectLeader();

  _waitAfterSpawn = StartRoutine(WaitAfterSpawn());
  RiseEvent(this, "OnPlayerRespawn");
  CallLater("ressurect", protection);
  StartRoutine(RespawnCoroutine());
}

/// Ends what goes on, and begins anew with all that belongs to one life.
void PlayerBehavior::BeginLife() {
  SetIsShooting(false);
  StopAdditionalAiming();
  // Goes through the setter and not a plain assignment, because on his own device it also ends
  // swimming.
  SetInWater(false);
  SetOnLadder(false);
  SetCurrentCar(nullptr);
  carIWantGet = nullptr;
  inCar = inHelic = false;
  // Stopped while the handle still exists; emptying _thisLife below would lose it.
  _thisLife.healingByBuffs.Stop();

  // Resets just the PlayerLife part of the object; the other fields of PlayerBehavior keep their
  // values.
  static_cast<PlayerLife&>(*this) = {};
  _thisLife = {};
  if (tController) tController->BeginLife();
  if (weaponManager) weaponManager->BeginLife();
}

/// What only the own device has: controls, sensors, cameras.
void PlayerBehavior::RespawnHere() {
  if (DeathWindowManager::instance) DeathWindowManager::instance->HideWindow();
  PlayerBuffManager::OnRefreshBuffs();
  if (playerDeadReputationReduce && AllKillEvents::instance && GameplayRewardManager::instance)
    GameplayRewardManager::instance->AddToRewardQueue(AllKillEvents::instance->killdMyself, true);
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->Reset();
  playerDeadReputationReduce = false;
  if (GameTopWindow::instance) GameTopWindow::instance->SetIsDeath(false);
  HideEffectPanels();
  NetPlayer::Me().Set(std::string(PlayerPropsKeys::startPVP), true);
  if (settings::offlineMode()) props->startPVP = true;  // which nobody tells him then
  // As long as another value stands there, ImmediateUpdate on other devices lets him die of it.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::killerId, -1);
  HideOpticalAimer();
  ActivateJetpack();
  SwitchOnPlayerColliders(true);
  GameController::instance->StopTimerDeadPlayerInTrasnport();
  GameController::instance->carScript = nullptr;
  GameController::instance->SwitchInterface(false);
  if (tController) tController->SetEnabled(true);
  if (cController) cController->SetEnabled(true);
  // Without something for the right hand to hold, inverse kinematics stays off.
  if (ikControl) ikControl->ikActive = bool(ikControl->rightHandObj);
  if (playerStateController) {
    PlayerStateController& stances = *playerStateController;
    if (stances.canLieDownTriggerEnterCollector) stances.canLieDownTriggerEnterCollector->TurnOnCollider(true);
    if (stances.canStandUpTriggerEnterCollector) stances.canStandUpTriggerEnterCollector->TurnOnCollider(false);
    if (stances.lieDownMoveLimiter) stances.lieDownMoveLimiter->TurnOnColliders(false);
  }
  RespawnCameras();
  // These modes hand out nothing on respawn. A zombie only has his weapon refreshed, and the rest
  // get back items and armour.
  if (GameController::IsPlaying(TypeGame::Brawlfields | TypeGame::Tutorial)) return;
  if (isZombie) return weaponManager->UpdateWeapon();
  DeathMatchEquipManager::Instance().ReequipItems();
  DeathMatchEquipManager::Instance().EquipArmor();
}

void PlayerBehavior::HideEffectPanels() {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  if (!top) return;
  for (const Ref<SceneObject>& panel : {top->freezePanel, top->stunPanel, top->electroPanel}) panel->SetActive(false);
}

void PlayerBehavior::RespawnCameras() {
  if (KillCameraController::instance) KillCameraController::instance->ExitKillCamera();
  if (SpectatorController::instance) SpectatorController::instance->ExitSpectatorMode();
  if (CameraSettings::instance) CameraSettings::instance->zoomCamera->HardStopZooming();
  if (CameraSettings::instance && CameraSettings::instance->autoAim) CameraSettings::instance->autoAim->StopTracking();
  if (const Ref<TPSCamera> camera = TPSCamera::instance) {
    // Noted before the camera is reset, so that WaitAfterSpawn can take up the drag again a frame
    // later.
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
    if (!_currentCar) {  // the master may have given him a seat just now
      showOurGunFromRespawnWithoutRPCVseRovnoEdition();
      SetVisiblePlayerBesidesControl(!StartsInVehicle());
    }
    if (_cameraWasDragging && TPSCamera::instance) {
      TPSCamera::instance->dragCamera = true;
      TPSCamera::instance->OnStartRotation();
    }
  }
  co_await Seconds(0.5);
  // If he was seated during the half second, his components stay as OnSeatEntry left them: on foot
  // they would move him out of the seat.
  if (!_currentCar) SetActiveComponentBesidesControl(true);
  co_await NextFrame();
  if (isMine()) ShowOwnMapIcon();
}

Routine PlayerBehavior::RespawnCoroutine() {
  if (animatorWrapper) animatorWrapper->UnblockAnimation();
  // The rest concerns the spawn points and the state stream, which are the owner's business.
  if (!isMine()) co_return;
  if (const Ref<PlayerSpawnPointsManager> places = SpawnPointsManager()) places->ReservedSpawnPoints();
  co_await Seconds(0.5);
  if (lerpScript) lerpScript->isTeleported = false;  // from here on the others see him walk
}

void PlayerBehavior::showOurGunFromRespawnWithoutRPCVseRovnoEdition() {
  ActivateJetpack();
  if (weaponManager) weaponManager->SetVisibleWeapon(true);
  // Clears the vehicle state as well, so WaitAfterSpawn calls this only for a player without a
  // vehicle.
  damageFromCar = inCar = inHelic = false;
  SetCurrentCar(nullptr);
}

void PlayerBehavior::chkWakeUp() {
  // Asks again after 0.05 seconds until the body has all but come to rest, and then leaves him
  // lying 0.2 seconds more.
  if (object.Find<RigidBody>()->Velocity().Length() < 0.01f) CallLater("wakeUpAfterCar", 0.2f);
  else CallLater("chkWakeUp", 0.05f);
}

// Both calls are found by the names under which FirstSpawn and Respawn set them; a name changed in
// one place only would leave its timer running.
void PlayerBehavior::CancelRespawn() {
  CancelCalls("resetLocal");
  CancelCalls("ressurect");
  _waitAfterSpawn.Stop();
}

void PlayerBehavior::ressurect() {
  // In WalkingRobots the immortality does not end with the protection.
  SetIsImmortal(GameController::IsPlaying(TypeGame::WalkingRobots));
  // On his own device RespawnHere has switched the colliders on already; a copy gets them only
  // now.
  if (isMine()) HideEffectPanels();
  else SwitchOnPlayerColliders(true);
  respawnInProgress = false;
}

Ref<PlayerSpawnPointsManager> PlayerBehavior::SpawnPointsManager() {
  // Kept once found; while nothing is found, each call searches again.
  if (!_spawnPointsManager) _spawnPointsManager = object.Find<PlayerSpawnPointsManager>();
  return _spawnPointsManager;
}

Ref<ControllsModifire> PlayerBehavior::iamStair() {
  if (!_iamStair) _iamStair = object.Find<ControllsModifire>();
  return _iamStair;
}
