/*
 * Shows a weapon's sight over the screen and animates it while the player stands, moves or shoots.
 * Sights are loaded on demand, kept by weapon name and hidden until SetCurrent makes one of them
 * current. One standing and one running animator serve them all and are pointed at the current
 * sight, while each sight has its own shooting animation. AdditionalAiming is the plain way to
 * aim, which changes only the camera's place, view and sensitivity.
 */
#include "weapons/aiming/OpticalAimerController.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Camera.h"
#include "foundation/ZAVDebug.h"
#include "hud/Showing.h"
#include "hud/markers/UITagManager.h"
#include "weapons/firing/WeaponCommandSettings.h"

DESCRIBE(OpticalAimerObject, Component) {
  FIELD(particlePoint);
  FIELD(_animationShooting).Required();
}

DESCRIBE(OpticalAimerController, Component) {
  FIELD(_stayAnimator).Required();
  FIELD(_runAnuimator).Required();
  FIELD(normalFov);
}

thread_local Ref<OpticalAimerController> OpticalAimerController::instance;

namespace {

void PointTweensAt(ZAV::UI::Animation::UIAnimator& animator, SceneObject& target) {
  for (auto& unit : animator.sequence)
    for (auto& tween : unit.tweenSettings) tween.target = target;
}

std::string_view PlainSightId(std::string_view id) {
  // "RAVLO_Gun_up1" becomes "Gun". One level ending at most is cut, and the result is a view into
  // id, so it must not outlive that string.
  if (constexpr std::string_view twin = "RAVLO_"; id.starts_with(twin)) id.remove_prefix(twin.size());
  for (const std::string_view level : {"_up0", "_up1", "_up2"})
    if (id.ends_with(level)) return id.substr(0, id.size() - level.size());
  return id;
}

}  // namespace

// --- One sight ---

void OpticalAimerObject::OnEnable() {
  PointTweensAt(*_animationShooting, object);
  // Being enabled must not play the shot; that waits for StartShoot.
  StopShoot();
}

void OpticalAimerObject::StartShoot() { _animationShooting->SetEnabled(true); }

void OpticalAimerObject::StopShoot() {
  _animationShooting->SetEnabled(false);
  // An animation stopped halfway leaves its last scale and rotation behind.
  object.SetLocalScale(Vector3::One);
  object.SetRotation(Quaternion::Identity);
}

void OpticalAimerObject::SetAnimations(Sequence sequence) {
  _animationShooting->sequence = std::move(sequence);
  // The sequence may come from another sight, and its tweens would still move that one.
  PointTweensAt(*_animationShooting, object);
}

// --- Showing them ---

Ref<OpticalAimerObject> OpticalAimerController::Loaded(const std::string& name) const {
  return _dictionaryAim.contains(name) ? _dictionaryAim.at(name) : nullptr;
}

void OpticalAimerController::LoadAim(const std::string& weaponName) {
  if (weaponName.empty() || Loaded(weaponName)) return;
  ZAVDebug::Log(Join("Try load ", PlainSightId(weaponName)), "OpticalAim");
  // All levels of a weapon share the prefab of the plain name. A name without a prefab is not
  // remembered, so each later call tries again.
  const auto original = Resources::Load<OpticalAimerObject>(Join("OpticalAimPrefabs/FPS_", PlainSightId(weaponName)));
  if (!original) return;
  OpticalAimerObject& overlay = CopyBelow(*original, object);
  overlay.object.SetActive(false);
  // Kept under the full name, which the other methods look up, so each level gets a copy of its
  // own.
  _dictionaryAim[weaponName] = overlay;
}

void OpticalAimerController::ShowAim(const std::string& weaponName) {
  LoadAim(weaponName);
  if (Loaded(weaponName)) SetCurrent(Loaded(weaponName));
  else ZAVDebug::LogError("weapon or AIM not loading from Resource ", "OpticalAim");
}

void OpticalAimerController::HideAim(const std::string& weaponName) {
  if (Loaded(weaponName)) SetCurrent(nullptr);
}

void OpticalAimerController::SetCurrent(const Ref<OpticalAimerObject>& overlay) {
  // Before the exchange, because it puts the sight that is still current back in its place.
  SwitchAnimator(false, false);
  // Changes only between a sight and none; going from one sight straight to another leaves these
  // controls as they are.
  if (IsActive() != bool(overlay) && ContainerControllerUI::instance)
    ContainerControllerUI::instance->SetActive(!overlay);
  // Hides the old sight and stores the new one in one step. If they are the same, it is shown
  // again below.
  SetShown(std::exchange(_currentOpticalAim, overlay), false);
  if (!overlay) return;
  overlay->object.SetActive(true);
  PointTweensAt(*_stayAnimator, overlay->object);
  PointTweensAt(*_runAnuimator, overlay->object);
}

Ref<SceneObject> OpticalAimerController::GetPointForParticleShoot(const std::string& weaponName) const {
  return Loaded(weaponName) ? Loaded(weaponName)->particlePoint : nullptr;
}

// --- Their movements ---

void OpticalAimerController::CopyAnimation(const std::string& nameWeapon, const std::string& nameAim) {
  if (Loaded(nameWeapon) && Loaded(nameAim)) Loaded(nameAim)->SetAnimations(Loaded(nameWeapon)->GetAnimations());
}

void OpticalAimerController::StartShoot(const std::string& weaponName) {
  if (Loaded(weaponName)) Loaded(weaponName)->StartShoot();
}

void OpticalAimerController::StopShoot(const std::string& weaponName) {
  if (Loaded(weaponName)) Loaded(weaponName)->StopShoot();
}

void OpticalAimerController::Update() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Both stop during a shot, so that they do not move the sight against its shooting animation.
  if (!IsActive() || !player || player->isShooting()) SwitchAnimator(false, false);
  else SwitchAnimator(!player->tController->isMoving, player->tController->isMoving);
}

void OpticalAimerController::SwitchAnimator(bool isStaying, bool isMoving) {
  // Update calls this every frame; without the test the animators would restart and the sight
  // would jump back to its place each time.
  if (_stayAnimator->IsEnabled() == isStaying && _runAnuimator->IsEnabled() == isMoving) return;
  // Both are off before the place is reset, so the next movement starts from the middle and not
  // from where the last one stopped.
  _stayAnimator->SetEnabled(false);
  _runAnuimator->SetEnabled(false);
  if (_currentOpticalAim) _currentOpticalAim->object.SetLocalPosition({});
  _stayAnimator->SetEnabled(isStaying);
  _runAnuimator->SetEnabled(isMoving);
}

// --- Without a sight ---

void OpticalAimerController::AdditionalAiming(bool aim) {
  const Ref<CameraModeControl>& cameras = CameraModeControl::instance;
  if (!cameras) return;  // the level is being left
  const WeaponCommandSettings& tuning = WeaponCommandSettings::instance();
  cameras->TPS->CameraToAdditionalAim(aim);
  CameraSettings::instance->WorldCamera->fieldOfView = aim ? tuning.fovForAdditionalAim : normalFov;
  if (const Ref<BaseCamera> camera = cameras->GetCurrentCamera()) {
    // Sensitivity shrinks with the field of view, so a drag feels alike on the enlarged picture.
    // With a multiplier of 1, a view of 30 against a normal 60 halves it.
    const float slower = tuning.sensitivityAdditionalAimMultiplier * tuning.fovForAdditionalAim / normalFov;
    camera->sensitivityX = aim ? BaseCamera::StoredSensitivity("keyAimSensitivity") * slower : camera->_sensitivity;
  }
  if (cameras->TPS->IsEnabled()) cameras->TPS->OnStartRotation();
  // The player may have changed cameras while aiming, so all of them are restored and not just the
  // current one.
  if (!aim) cameras->ResetSensitivityForAllCameras();
}
