/*
 * Handles what is seen of a weapon: the grip of the hands, its materials and layers, the muzzle
 * flash and the view through a sight. ShowAim leads into EnterSight or LeaveSight, and both choose
 * between the weapon's own optics and a mounted sight. With a mounted sight the point of fire is
 * hung on the camera and later returned to particleTransform, so entering and leaving belong
 * together. AddMuzzleFlash fills shootParticles, which StartParticle and StopParticle then play
 * and stop.
 */
#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/animation/IKControl.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Content.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/tweens/Tween.h"
#include "foundation/ZAVExtensions.h"
#include "hud/markers/UITagManager.h"
#include "inventory/items/ItemWeapon.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/aiming/OpticalWeapon3D.h"
#include "weapons/effects/Weapon3DAnimation.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/effects/WeaponParticlesKeeper.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"
#include "world/scenery/TreesFadeDistanceChanger.h"

// --- In the hands ---

void BaseWeapon::ApplyInverseKinematik(WeaponInverseKinematikType hands) {
  // Only a living owner's own weapon moves the hands; copies of other players are left alone.
  if (!myPlayer || !myPlayer->ikControl || myPlayer->isDead() || !isMine()) return;
  IKControl& grip = *myPlayer->ikControl;
  // none frees both hands, BothHands ties both, and any other value ties only the right one.
  grip.ikActive = hands != WeaponInverseKinematikType::none;
  grip.rightHandObj = grip.ikActive ? forRightIK : nullptr;
  grip.leftHandObj = hands == WeaponInverseKinematikType::BothHands ? forLeftIK : nullptr;
}

void BaseWeapon::SwitchFPSCameraMode(bool isOn) {
  if (const Ref<WeaponAnimatorWrapper> movements = weaponAnimatorWrapper()) movements->SwitchFPSCameraMode(isOn);
  for (const Ref<Renderer>& renderer : object.FindAllBelow<Renderer>(Among::All))
    renderer->object.SetLayer(isOn ? GameLayers::FirstPerson : GameLayers::Default);
}

// --- Materials ---

const std::string& BaseWeapon::materialName() {
  // A name set beforehand wins; otherwise it is worked out once and kept in the same field.
  if (materialNameOverride.empty()) materialNameOverride = ZAVExtensions::GetMaterialName(name);
  return materialNameOverride;
}

void BaseWeapon::SetWeapnGraphics(bool isBetter) {
  if (_hasBetterMaterial == isBetter || !mainRender()) return;
  // The better material goes by the plain name with a suffix: "rifle" becomes "rifle_Better".
  const Ref<Material> material = AssetBundleCommander::GetAsset<Material>(AssetBundleCommander::AB_WEAPON_MATERIALS,
                                                                          materialName() + (isBetter ? "_Better" : ""));
  // The flag stays unchanged when the asset is not found, so a later call tries again instead of
  // taking the change as done.
  if (!material) return;
  mainRender()->materials = {material};
  _hasBetterMaterial = isBetter;
}

const std::vector<Ref<Renderer>>& BaseWeapon::Renderers() {
  // Gathered once and kept, so renderers added after the first successful search are not in the
  // list. Particles are left out.
  if (!_renderers.empty()) return _renderers;
  for (const Ref<Renderer>& part : object.FindAllBelow<Renderer>(Among::All))
    if (!dynamic_cast<Particles*>(part.Get())) _renderers.push_back(part);
  return _renderers;
}

// --- The flash ---

void BaseWeapon::AddMuzzleFlash() {
  const Ref<WeaponParticlesKeeper> keeper = WeaponParticlesKeeper::instance();
  const ParticlesWithSpecification* entry = keeper ? keeper->GetShootParticles(weaponTypeSpecific) : nullptr;
  // Without an entry for this kind of weapon or a place to hang it, shootParticles stays as it
  // was.
  if (!entry || !particleTransform) return;
  SceneObject& flash = Copy(*entry->flashParticlesGO, {.name = "flash", .parent = particleTransform.Get()});
  flash.SetLocalPosition(Vector3::Zero);
  shootParticles = flash.FindAllBelow<Particles>(Among::All);
  const float size = particleTransform->LocalScale().x;  // of a mech's guns; particles themselves ask for no scale
  // Both ends of each range grow alike: at a scale of 3, a size from 0.1 to 0.2 becomes 0.3 to
  // 0.6.
  for (const Ref<Particles>& particles : shootParticles)
    for (Particles::Range* range : {&particles->size, &particles->speed}) range->from *= size, range->to *= size;
}

void BaseWeapon::StartParticle() {
  // No flash of its own when the shot leaves from a car seat's point or a barrel upgrade is
  // mounted.
  if (carPointForShoot() || Attachment(WeaponUpgradeType::barrel)) return;
  for (const Ref<Particles>& particles : shootParticles) particles->Play();
}

void BaseWeapon::StopParticle() {
  for (const Ref<Particles>& particles : shootParticles) particles->Stop();
}

// --- Through the sight ---

void BaseWeapon::ShowAim(bool isShown) {
  // Without optics on the weapon nothing changes, not even typeShooting, which KickView uses to
  // choose the recoil.
  if (!object.Find<OpticalWeapon3D>() || !_opticalAnimation) return;
  typeShooting = isShown ? TypeShooting::Aim : TypeShooting::Normal;
  UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Aim, !isShown);
  if (isShown) EnterSight();
  else LeaveSight();
}

namespace {
// The parent is set first, since the local place and scale are meant relative to it.
void Hang(SceneObject& point, SceneObject& parent, Vector3 place) {
  point.SetParent(&parent);
  point.SetLocalPosition(place);
  point.SetLocalScale(Vector3::One);
}
}  // namespace

// Expects the camera singletons it uses to exist: AIMCamera for the weapon's own optics;
// TPSCamera, CameraSettings and CameraModeControl for a mounted sight.
void BaseWeapon::EnterSight() {
  constexpr float farSighted = 28;  // a narrower view shows the trees farther away
  _opticalAnimation->SetEnabled(isMine());
  const ItemWeaponUpgrade* sight = Attachment(WeaponUpgradeType::sight);
  if (!sight) {
    // A KickBack still moving the weapon would go on shifting it in the sight, so its tweens end
    // before the position is reset.
    Tweens::KillAllOf(object);
    object.SetLocalPosition(Vector3::Zero);
    OpticalWeapon3D& own = *object.Find<OpticalWeapon3D>();
    own.SetCameraPivot(own.GetCameraPivot());
    own.ShowAim();
    positionAimCamera = AIMCamera::instance->mainCamera->object;
    return;
  }
  if (const Ref<OpticalAimerController>& scopes = OpticalAimerController::instance) {
    scopes->ShowAim(sight->Id);
    scopes->CopyAnimation(name, sight->Id);
  }
  Camera& camera = *TPSCamera::instance->mainCamera;
  // Shots now start slightly below and in front of the camera, at the middle of the view, rather
  // than at the weapon.
  Hang(CurrentPointForShoot(), camera.object, {0, -0.2f, 0.5f});
  // A zoom still running could write over the field of view set from the sight below.
  CameraSettings::instance->zoomCamera->StopZoom();
  CameraModeControl::instance->OnEnterSniperMode();
  const WeaponUpgrade& scope = *_weaponUpgradesContainer->GetUpgradeSlot(WeaponUpgradeType::sight)->weaponUpgrade;
  CameraSettings::instance->WorldCamera->fieldOfView = scope.GetPropertiesValue(PropertiesType::sightZoomConst);
  positionAimCamera = TPSCamera::instance->object;
  if (camera.fieldOfView < farSighted && TreesFadeDistanceChanger::instance)
    TreesFadeDistanceChanger::instance->SwitchFadeDistance(true);
}

void BaseWeapon::LeaveSight() {
  // Looks up the sight mounted now, so the branch taken matches EnterSight only if the sight was
  // not changed while aiming.
  const ItemWeaponUpgrade* sight = Attachment(WeaponUpgradeType::sight);
  if (!sight) {
    object.Find<OpticalWeapon3D>()->HideAim();
    _opticalAnimation->SetCurrentAnimations(WeaponTypeAnimation::None);
    _opticalAnimation->SetEnabled(false);
    return;
  }
  if (const Ref<OpticalAimerController>& scopes = OpticalAimerController::instance) {
    scopes->HideAim(sight->Id);
    scopes->CopyAnimation(name, sight->Id);
  }
  // Undoes the hanging on the camera; without it shots would go on starting from there.
  Hang(CurrentPointForShoot(), *particleTransform, Vector3::Zero);
  if (CameraSettings::instance) CameraSettings::instance->zoomCamera->SetFov();
  if (CameraModeControl::instance) CameraModeControl::instance->OnExitSniperMode();
}

void BaseWeapon::ChangeCurrentShootDistance(bool isSniperView) {
  // A sight that gives no distance leaves the current one in place. With a maxDistance of 100 and
  // a sight of 300, the sniper view reaches 300 and leaving it returns to 100.
  if (!isSniperView) currentShootDistance = maxDistance;
  else if (const float reach = Attached(PropertiesType::maxShootDistance); reach > 0) currentShootDistance = reach;
}
