/*
 * Offers the aim button for two kinds of sight and moves the player into the sight and out of it.
 * Both wait until the holder proves to be the local player, remember the camera's normal field of
 * view and then offer the scope. SetSniperMode does the switching in each, and leaving the hands
 * or being disabled leads back through it, so the view is restored.
 */
#include "weapons/aiming/OpticalAIMShower.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

DESCRIBE(OpticalAIMShower, WeaponInterfaceChanger) {}
DESCRIBE(OpticalAimer, Component) { FIELD(zoomedFOV); }

namespace {

void OfferScope(bool isOffered) {
  const Ref<OpticalAimHUD>& hud = OpticalAimHUD::instance;
  if (!hud) return;
  // Leaving the sight comes first and brings the crosshair back, whether or not a scope is offered
  // next.
  hud->SetActiveModeAim(false);
  hud->SetActiveButAim(isOffered);
  hud->stateOpticalActive = isOffered;
}

void ShowScope(bool isShown, float fov, std::initializer_list<Ref<Camera>> cameras) {
  for (const Ref<Camera>& camera : cameras)
    if (camera) camera->fieldOfView = fov;
  if (OpticalAimHUD::instance) OpticalAimHUD::instance->SetActiveModeAim(isShown);
}

}  // namespace

// --- Into the hands and out of them ---

void OpticalAIMShower::Wake() { _baseWeapon = object.Find<BaseWeapon>(); }

void OpticalAIMShower::OnEnable() { StartRoutine(GetReady()); }

void OpticalAIMShower::OnDisable() {
  StopAllRoutines();
  Reset();
}

Routine OpticalAIMShower::GetReady() {
  co_await NextFrame();
  if (!IsMinePlayer()) co_return SetEnabled(false);
  co_await NextFrame();
  if (!AIMCamera::instance) co_return;
  // Until this is set SetSniperMode does nothing, so normalFOV is not used before it is read
  // below.
  cam = AIMCamera::instance->mainCamera;
  camLod = Camera::Drawing(GameLayers::Overlay);
  normalFOV = cam->fieldOfView;
  OfferScope(true);
  playerBehavior->opticalAimer = this;
}

void OpticalAIMShower::Reset() {
  // It may hang on the camera by now, or on a body that a broken link has cost him.
  const bool isOffered = playerBehavior && playerBehavior->opticalAimer.Get() == this;
  // If another sight is registered, it owns the button and must keep it. With none registered the
  // local player's state is still cleared, as this one may be disabled before GetReady has
  // finished.
  if (!isOffered && (!IsMinePlayer() || playerBehavior->opticalAimer)) return;
  // Done while the player and the cameras are still at hand, since it gives them their normal
  // state back.
  HideSniperAimer();
  OfferScope(false);
  playerBehavior->StopAdditionalAiming();
  playerBehavior->opticalAimer = nullptr;
}

// --- Into the sight and out of it ---

float OpticalAIMShower::ZoomedFOV() const {
  const Ref<WeaponUpgradeContainer>& mounts = _baseWeapon->WeaponUpgradesContainer();
  const float fov = mounts ? mounts->GetPropertiesValue(PropertiesType::sightZoomConst) : 0;
  // No mounts, or a zoom of 0 from them, both give 30.
  return fov != 0 ? fov : 30;
}

void OpticalAIMShower::ShowSniperAimer() { SetSniperMode(true); }
void OpticalAIMShower::HideSniperAimer() { SetSniperMode(false); }

void OpticalAIMShower::SetSniperMode(bool isOn) {
  // A repeated call is dropped, so the shooting distance and the player's aim mode change once per
  // switch.
  if (!cam || !playerBehavior || isOn == _sniperMode) return;
  _sniperMode = isOn;
  _baseWeapon->ChangeCurrentShootDistance(isOn);
  playerBehavior->SwitchAimMod(isOn);
  // The body is hidden before the aim appears and comes back after it has gone, so the two are not
  // shown together.
  if (isOn) playerBehavior->SetVisibleOnlyMeshObjPlayer(false);
  _baseWeapon->ShowAim(isOn);
  if (!isOn) playerBehavior->SetVisibleOnlyMeshObjPlayer(true);
  ShowScope(isOn, isOn ? ZoomedFOV() : normalFOV, {cam, camLod});
}

// --- The plain scope ---

void OpticalAimer::Start() {
  // In both early exits pBehavior stays empty, which keeps the later OnDisable and OnDestroy from
  // touching the view or the button.
  if (Scenes::Active() == "Lobby") return SetEnabled(false);
  const Ref<PlayerBehavior> holder = object.FindAbove<PlayerBehavior>();
  if (!holder || !holder->isMine()) return Destroy(*this);
  pBehavior = holder;
  cam = TPSCamera::instance->mainCamera;
  camLod = Camera::Drawing(GameLayers::Overlay);
  normalFOV = cam->fieldOfView;
  OfferScope(true);
}

void OpticalAimer::OnDestroy() {
  if (pBehavior) OfferScope(false);
}

void OpticalAimer::ShowSniperAimer() { SetSniperMode(true); }
void OpticalAimer::HideSniperAimer() { SetSniperMode(false); }

void OpticalAimer::SetSniperMode(bool isOn) {
  if (!pBehavior || isOn == _sniperMode) return;
  _sniperMode = isOn;
  pBehavior->SwitchAimMod(isOn);
  pBehavior->SetVisibleOnlyMeshObjPlayer(!isOn);
  object.SetLocalPosition(isOn ? object.Forward() * -3 : Vector3::Zero);
  ShowScope(isOn, isOn ? zoomedFOV : normalFOV, {cam, camLod});
}
