/*
 * Switches the view between the third-person and the first-person camera, by the stored choice, by
 * sniper aiming and by what happens to the player. The first instance to wake becomes the shared
 * one and loads the choice, and Start then enables a camera. Both Activate methods turn the other
 * camera off, show or hide the loot mount and refresh the reload animation speed of the weapon.
 * They do nothing without a local player. sniperMode pairs entering with leaving, so a repeated
 * call of either changes nothing.
 */
#include "controls/camera/CameraModeControl.h"

#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/camera/CameraShakeController.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "hud/results/DeathMessage.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/pickup/LootMountManager.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "world/scenery/TreesFadeDistanceChanger.h"

DESCRIBE(CameraModeControl, Component) {
  FIELD(TPS);
  FIELD(FPS);
  FIELD(lookAt);
}

thread_local Ref<CameraModeControl> CameraModeControl::instance;

using enum BaseCamera::CameraType;

void CameraModeControl::Wake() {
  // A second object goes before it loads anything, so the shared instance keeps its state.
  if (instance) return Destroy(object);
  instance = this;
  mainCameraType = static_cast<MainCameraType>(Load::LoadInt(settings::keyCamActive));
  ReportChoice();
}

void CameraModeControl::Start() { EnablePlayerSelectedCamera(false, true); }

void CameraModeControl::Update() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (lookAt && player && GameController::instance->cameraGame)
    GameController::instance->cameraGame->LookAt(player->object.Position() + Vector3::Up);
}

/// Once for each change.
void CameraModeControl::ReportChoice() {
  const int choice = static_cast<int>(mainCameraType);
  // Outside a "NormalSession" nothing is saved either, so "OldCam" still differs and the change
  // can be reported at a later start.
  if (choice == Load::LoadInt("OldCam") || !Load::LoadBool("NormalSession")) return;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CAMERA_TYPE, {{"Selected_Camera_Mode", ToText(mainCameraType)}});
  Save::SaveInt("OldCam", choice);
}

Ref<BaseCamera> CameraModeControl::GetCurrentCamera() const {
  // First person wins if both are enabled.
  if (FPS && FPS->IsEnabled()) return FPS;
  if (TPS && TPS->IsEnabled()) return TPS;
  return nullptr;
}

// --- Third person ---

void CameraModeControl::EnablePlayerSelectedCamera(bool, bool) {
  const int choice = Load::LoadInt(settings::keyCamActive);
  // A stored number that is no member of MainCameraType leaves the cameras as they are.
  if (MembersOf(MainCameraType()).Has(choice)) EnableTpsCamera(false, false);
}

void CameraModeControl::EnableTpsCamera(bool, bool) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  player->HideOpticalAimer();
  player->StopAdditionalAiming();
  ShowLoot(*player, true);
  mainCameraType = MainCameraType::TPSCamera;
  const BaseCamera::CameraType type = TPS->GetCurrentCameraType();
  // mainCameraType has just been set to third person, so the answer hangs on sniperMode alone:
  // during a sniper's aim the view stays, and OnExitSniperMode brings third person later.
  if (!NeedActivateTPS(type)) return;

  const Ref<WalkWindow>& controls = WalkWindow::instance;
  if (controls && controls->observerButton) controls->observerButton->object.SetActive(true);
  // Inside a vehicle the cameras and the stance are left alone, and only the reload animation
  // speed is refreshed.
  if (!player->inCar && !player->inHelic && !player->inPlane) {
    FPS->Disable();
    TPS->SetEnabled(true);
    const PlayerState stance = player->tController->playerState;
    // A standing player has his camera state set anew only from Top or Side, so a preset such as
    // Parachute is kept; one who crouches or lies has it set from any preset.
    if (stance != PlayerState::Stand || type == Top || type == Side)
      player->playerStateController->ChangeCameraState(stance, false);
    if (const Ref<Camera> overlay = Camera::Drawing(GameLayers::Overlay)) overlay->fieldOfView = 60;
  }
  player->RefreshWeaponAnimationReloadSpeed();
}

// Does more than answer. While first person is the choice it switches cameras itself: the presets
// listed below go to first person and give false, which tells the caller to stop, and the others,
// such as Vehicle or Falling, are shown in third person and give true.
bool CameraModeControl::NeedActivateTPS(BaseCamera::CameraType type) {
  if (mainCameraType != MainCameraType::FPSCamera) return !sniperMode;
  switch (type) {
    case Top:
    case Side:
    case SideStreif:
    case Crouch:
    case LieDown:
    case Sniper:
    case Swimming:
      // Leaving has to come first, because ActivateFPSCamera ends by entering the sniper mode of
      // FPS again.
      FPS->OnExitSniperMode();
      ActivateFPSCamera();
      return false;
    default:
      ActivateTPSCamera(type, false);
      return true;
  }
}

void CameraModeControl::ActivateTPSCamera(BaseCamera::CameraType type, bool forceChange) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  ShowLoot(*player, true);
  FPS->Disable();
  const PlayerState stance = player->tController->playerState;
  if (stance != PlayerState::Stand || type == Side)
    player->playerStateController->ChangeCameraState(stance, forceChange);
  TPS->pivotRelCenter = player->object.Position();  // a smooth change glides in from there
  if (!TPS->IsEnabled()) TPS->Enable();
  player->RefreshWeaponAnimationReloadSpeed();
}

// --- First person ---

void CameraModeControl::ActivateFPSCamera() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  TPS->Disable();
  FPS->Enable();
  // The pitch limits are copied at the switch, so first person tilts as far as the third-person
  // camera was allowed to at that moment.
  FPS->SetMaxCameraAngles(TPS->MaxBottomAngle, TPS->MaxTopAngle);
  ShowLoot(*player, false);
  player->RefreshWeaponAnimationReloadSpeed();
  // Plain first person comes through here too, not only a sniper's aim.
  FPS->OnEnterSniperMode();
}

void CameraModeControl::OnEnterSniperMode() {
  // The exchange sets the flag and gives its old value, so only the first of several calls goes
  // on.
  if (std::exchange(sniperMode, true)) return;
  ActivateFPSCamera();
}

void CameraModeControl::OnExitSniperMode() {
  if (!std::exchange(sniperMode, false)) return;
  if (TreesFadeDistanceChanger::instance) TreesFadeDistanceChanger::instance->SwitchFadeDistance(false);
  // Whoever chose first person stays in it after the aim, so that camera is set up again and the
  // third-person steps below are skipped.
  if (mainCameraType == MainCameraType::FPSCamera) return ActivateFPSCamera();
  const BaseCamera::CameraType type = TPS->GetCurrentCameraType();
  // Top is replaced by Side and other types are kept; the change is forced, unlike the one in
  // NeedActivateTPS.
  ActivateTPSCamera(type == Top ? Side : type, true);
  TPS->ForceChangePrivotHeight();
  TPS->OnExitSniperMode();
  TPS->UpdateSensitivity();
}

void CameraModeControl::DisableSelectedCamera() {
  if (mainCameraType == MainCameraType::FPSCamera) FPS->Disable();
  if (mainCameraType == MainCameraType::TPSCamera) TPS->Disable();
}

// --- What happens to the player ---

void CameraModeControl::OnRespawn() {
  // Otherwise Update would go on turning the game camera towards the player in each frame.
  lookAt = false;
  TPS->dragCamera = false;
  // The preset is set before the camera is enabled, because EnableTpsCamera asks TPS for its
  // current type and acts on it. OutFromCar keeps the same order.
  TPS->SetCamera(Side, nullptr, false, true, false);
  EnablePlayerSelectedCamera(false, true);
  if (GameTopWindow::instance && GameTopWindow::instance->deathMessagePanel)
    GameTopWindow::instance->deathMessagePanel->Hide();
}

void CameraModeControl::OutFromCar() {
  TPS->SetCamera(Side, nullptr, false, false, true);
  EnablePlayerSelectedCamera(true, false);
}

void CameraModeControl::ResetSensitivityForAllCameras() {
  if (FPS) FPS->UpdateSensitivity();
  if (!TPS) return;
  TPS->UpdateSensitivity();
  TPS->UpdateAimSensitivity();
}

void CameraModeControl::ShakeCameraExplosion(const SceneObject& explosion, float maxDistance) {
  // Wake casts a stored number to mainCameraType, so it may match no member; then nothing shakes.
  const bool isKnown = MembersOf(mainCameraType).Has(static_cast<int>(mainCameraType));
  if (isKnown && CameraShakeController::instance)
    CameraShakeController::instance->ShakeCameraExplosion(explosion, maxDistance);
}

void CameraModeControl::ShowLoot(const PlayerBehavior& player, bool isShown) {
  if (!player.productMountManager) return;
  if (isShown) player.productMountManager->ShowMount();
  else player.productMountManager->HideMount();
}
