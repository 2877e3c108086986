/*
 * Runs the first-person view on the same pivots that the camera rig owns. Enable only starts a
 * routine, which waits for a closed shop and a complete character before it switches the camera on
 * and takes over the aim. From then on LateUpdate turns the pivot by the drags, puts it at the
 * character's eyes and adds the shake, while Update turns the body to the yaw of the camera.
 * Disable gives back the field of view and the near distance of the world camera.
 */
#include "controls/camera/FPSCamera.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/SwitchFPSCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/options/SensitivityChanger.h"
#include "market/shop/MarketControllerUI.h"
#include "match/GameController.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

DESCRIBE(FPSCamera, BaseCamera) {
  FIELD(FPSWeapon);
  FIELD(audioListener);
}

DESCRIBE(FPSCameraMoveDisabler, StateWatcher) {}

thread_local Ref<FPSCamera> FPSCamera::instance;

void FPSCamera::Wake() {
  instance = this;
  if (const Ref<Camera> camera = object.Find<Camera>()) normalFov = camera->fieldOfView;
  SensitivityChanger::OnSensitivityChanged.Add(this, &FPSCamera::UpdateSensitivity);
  AimSensivityChanger::OnAimSensitivityChanged.Add(this, &BaseCamera::UpdateAimSensitivity);
  UpdateSensitivity();
  UpdateAimSensitivity();
}

// --- On and off ---

void FPSCamera::Enable() {
  if (IsEnabled()) return;
  dinamicPivot()->SetLocalPosition({});
  // While the routine waits, the camera still counts as off, so a repeated call gets this far.
  // Stopping the old routine keeps two from taking over one after the other.
  StopAllRoutines();
  StartRoutine(StartEnable());
}

Routine FPSCamera::StartEnable() {
  co_await Until([] { return !MarketControllerUI::instance || !MarketControllerUI::instance->MarketActive(); });
  // Asked anew until it holds, since the character and his animatorWrapper may appear later than
  // the request.
  co_await Until([] { return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->animatorWrapper; });
  player = PlayerBehavior::MyPlayer();
  SetEnabled(true);
  ShowArms(true);
  player->SwitchFPSCameraMode(true);
  _sensitivity = sensitivity;
  TakeOverView();
  // Arms and weapon are close to the eyes and would be cut off by a larger near distance. No wait
  // lies between SetEnabled and this line, so Disable cannot find the camera on with the old value
  // not yet saved.
  _nearDistance = std::exchange(CameraSettings::instance->WorldCamera->nearDistance, 0.01f);
  CameraSettings::instance->WorldCamera->thinsOutWithin = 0;  // he sees his hands
  ResetMouseDelta();
  if (const Ref<AutoAim>& autoAim = CameraSettings::instance->autoAim) autoAim->ResetAimParameters();
}

/// What the crosshair was on stays in the middle, unless the eyes see it from quite another side.
void FPSCamera::TakeOverView() {
  const SceneObject& eyes = *player->fpsCamPivot;
  const Vector3 before = pivot()->Position();
  // Taken and cleared in one step, so that an old point is not used again at the next change. Zero
  // stands for no point, and the view then simply takes the direction of the eyes.
  const Vector3 aim = std::exchange(TPSCamera::instance->lastHitPoint, {});
  pivot()->SetPosition(eyes.Position());
  if (aim == Vector3::Zero) return pivot()->SetRotation(eyes.Rotation());
  const Vector3 way = aim - eyes.Position();
  // The point has to be within 80 degrees of where the eyes look, and the change of position may
  // shift its direction by less than 20. With the eyes 1 metre to the side, a point 10 metres
  // ahead shifts by about 6 degrees and is kept, while one 2 metres ahead shifts by about 27, and
  // the pivot keeps its rotation.
  if (Angle(way, eyes.Forward()) < 80 && Angle(way, aim - before) < 20) pivot()->LookAt(aim);
  // A turn left on this lower node would add to that of the pivot and push the view off the point.
  autoAimPivot()->SetLocalRotation(Quaternion::Identity);
}

void FPSCamera::Disable() {
  StopAllRoutines();
  // If the routine was still waiting, nothing has been borrowed yet, and _nearDistance must not be
  // written to the world camera.
  if (IsEnabled()) {
    if (player) {
      player->SwitchFPSCameraMode(false);
      player->fpsCamPivot->SetLocalRotation(Quaternion::Identity);
    }
    CameraSettings::instance->WorldCamera->fieldOfView = normalFov;
    CameraSettings::instance->WorldCamera->nearDistance = _nearDistance;
  }
  ShowArms(false);
  _sensitivity = sensitivity;
  SetEnabled(false);
}

void FPSCamera::ShowArms(bool areShown) {
  if (FPSWeapon) FPSWeapon->SetEnabled(areShown);
  if (!player) return;
  if (player->fpsCamera) player->fpsCamera->ActivateCamera(areShown);
  // The character's own meshes change layer with the view, so that cameras can tell arms seen from
  // his eyes from a body seen from outside.
  for (const Ref<SceneObject>& part : player->ActivateMeshForFPS())
    part->SetLayer(areShown ? GameLayers::FirstPerson : GameLayers::OwnPlayer);
}

// --- Limits and sensitivity ---

void FPSCamera::SetCamera(CameraType cameraType) {
  using enum CameraType;
  const bool isUpright = cameraType == Top || cameraType == Crouch;
  // Types other than these four leave the limits as they are. Standing and crouching give -40 to
  // 70, lying down -10 to 70, swimming -10 to 40.
  if (!isUpright && cameraType != LieDown && cameraType != Swimming) return;
  MaxTopAngle = cameraType == Swimming ? 40 : 70;
  MaxBottomAngle = isUpright ? -40 : -10;
}

void FPSCamera::SetMaxCameraAngles(float maxBottomAngle, float maxTopAngle) {
  constexpr float multiForAngle = 1.0705f, steepest = 89;  // beyond the vertical the view would turn over
  // A limit of 70 becomes about 74.9, while 85 would become about 91 and is held at 89.
  MaxTopAngle = std::min(maxTopAngle * multiForAngle, steepest);
  MaxBottomAngle = std::max(maxBottomAngle * multiForAngle, -steepest);
}

void FPSCamera::UpdateSensitivity() {
  constexpr float _multiForSens = 0.98f;
  // Turn works with _sensitivity. The other one keeps the option, from which the working value is
  // restored.
  sensitivity = _sensitivity = StoredSensitivity("keySensivity") * _multiForSens;
}

void FPSCamera::OnEnterSniperMode() {
  const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
  const Ref<WeaponUpgradeContainer> mounts = weapon ? weapon->WeaponUpgradesContainer() : nullptr;
  const float factor = mounts ? mounts->GetPropertiesValue(PropertiesType::aimSensitivityFactor) : 0;
  // No mounts, or a factor of 0, counts as 1, as multiplying by 0 would stop the view from
  // turning.
  sensitivityX = aimSensitivity * (factor != 0 ? factor : 1);
  sniperMode = true;
}

void FPSCamera::OnExitSniperMode() {
  _sensitivity = sensitivity;
  sniperMode = false;
}

void FPSCamera::Reset() {
  if (player) pivot()->SetRotation(Quaternion::Identity);
}

// --- Each frame ---

void FPSCamera::Update() {
  if (!player) return;
  const Vector3 body = player->object.EulerAngles();
  // Only the yaw is taken over, so the body does not tip when the player looks up or down.
  player->object.SetEulerAngles({body.x, object.EulerAngles().y, body.z});
}

void FPSCamera::LateUpdate() {
  // Fetched in each frame, so that a new character after a respawn is followed without another
  // Enable.
  player = PlayerBehavior::MyPlayer();
  if (!player) return;
  // Removes the shake offset of the last frame, which would otherwise remain once the shaking
  // ends.
  object.SetLocalPosition({});
  if (activateCamera) {
    const Ref<AutoAim>& autoAim = CameraSettings::instance->autoAim;
    // A rotation forced by auto-aim holds back drags and recoil, but the pivot still follows the
    // eyes.
    if (!autoAim || !autoAim->forcedRotation) Turn();
    pivot()->SetPosition(player->fpsCamPivot->Position());
    cameraHitPoint = GameController::instance->aimHit;
    Shake();
  }
  BaseCamera::LateUpdate();
}

void FPSCamera::Turn() {
  ApplyRecoil();
  CameraSettings& rig = *CameraSettings::instance;
  // A stored value of 10 gives a share of 0.5, which is 9.5 between the default bounds of 7 and
  // 12.
  rig.currentLerpHackMod = std::lerp(rig.lerpHackModMinValueInSniperMode, rig.lerpHackModMaxValueInSniperMode,
                                     ZAVStorage::Get<float>("keyAimSensitivity") / 20);
  const Vector2 drag = Followed(_owedDrag, smallMouseDelta, rig.currentLerpHackMod);

  const bool isScoped = CameraModeControl::instance && CameraModeControl::instance->sniperMode;
  // Divided by the width, so that a drag over the same share of any screen turns equally far. At a
  // sensitivity of 2, a drag of 192 pixels on a width of 1920 turns by 6 degrees.
  const float degreesPerPixel = (isScoped ? sensitivityX : _sensitivity) * 30 / static_cast<float>(Screen::Width());
  const Vector2 turn = isMoveEnabled && !player->onLadder() ? drag * degreesPerPixel : Vector2{};
  const float pitch = FixAngle(pivot()->EulerAngles().x);
  pivot()->Turn({0, turn.x, 0});
  // The yaw is read back after the turn above, so this line changes the pitch and clears the roll
  // without losing it. The limits hold even when a ladder or isMoveEnabled sets the turn to zero.
  pivot()->SetEulerAngles({std::clamp(pitch - turn.y, MaxBottomAngle, MaxTopAngle), pivot()->EulerAngles().y, 0});
  object.SetLocalEulerAngles({});
  if (audioListener) audioListener->SetPosition(player->object.Position() + Vector3::Up * 2.25f);
}

// --- Shaking ---

void FPSCamera::ShakeCamera(float shakeAmoun, float shakeTime) {
  currentShakeAmount = shakeAmoun;
  currentShakeTime = shakeTime;
}

void FPSCamera::ShakeCameraExplosion(const SceneObject& explosionTransform, float maxDistance) {
  const float distance = Distance(explosionTransform.Position(), object.Position());
  // At 5 metres with a reach of 20 the strength is 0.75 * 0.25, about 0.19. A reach of 0 never
  // passes the test, so there is no division by zero.
  if (distance < maxDistance) ShakeCamera((1 - distance / maxDistance) * 0.25f);
}

void FPSCamera::Shake() {
  if (currentShakeTime <= 0) return;
  currentShakeTime -= Clock::FrameTime();
  // The strength falls by a third of a metre per second but is not lowered to zero or below. The
  // default 0.3 is nearly gone after 0.9 seconds, and the last small value serves until the time
  // is up.
  if (const float less = currentShakeAmount - Clock::FrameTime() / 3; less > 0) currentShakeAmount = less;
  object.SetLocalPosition(Random::Shared().InUnitBall() * currentShakeAmount);
}

void FPSCameraMoveDisabler::OnEnter(Animator& animator) {
  // The flag stops only the turning by drags. Recoil, shaking and following the eyes go on.
  if (animator.GetBool("FPSEdit")) FPSCamera::instance->isMoveEnabled = false;
}

void FPSCameraMoveDisabler::OnLeave(Animator& animator) {
  if (animator.GetBool("FPSEdit")) FPSCamera::instance->isMoveEnabled = true;
}
