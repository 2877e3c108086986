#include "controls/sticks/CameraZone.h"

#include <algorithm>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/SpectatorController.h"
#include "controls/sticks/JoystickCarControll.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "controls/sticks/TouchArea.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "hud/windows/WalkWindow.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(CameraZone, Component) {
  FIELD(allowDifferendDirectionsCompensate);
  OPERATION(OnPress);
}

namespace {

constexpr int longestGlide = 3;  // frames

Ref<AutoAim> FindAutoAim() { return CameraSettings::instance ? CameraSettings::instance->autoAim : nullptr; }

void SendDelta(Vector2 delta) {
  if (CustomiseSettings::InvertCamera) delta.y = -delta.y;
  if (CameraSettings::instance) CameraSettings::instance->SetMouseDelta(delta);
}

/// The view turns by a share of the screen's width for each pixel of a drag. The mouse's counts know no screen: at the
/// usual sensitivity 25 cm on the table are a full turn, with 800 counts to the inch.
Vector2 PixelsOf(Vector2 counts) { return counts * (static_cast<float>(Screen::Width()) / 12500); }

bool IsWatching() { return SpectatorController::instance && SpectatorController::instance->inSpectatorMode; }

bool PointApart(float x, float otherX) { return x * otherX < 0; }

}  // namespace

bool CameraZone::touchPressureSupported() { return Input::ReportsPressure(); }

void CameraZone::Start() {
  touchDetectionCollider = object.Find<BoxCollider>();
  if (CameraSettings::instance) CameraSettings::instance->currentLerpHackMod = 10;
}

void CameraZone::OnDisable() {
  SendDelta({});
  Release();
}

// --- Presses ---

void CameraZone::OnPress(bool isDown) {
  if (isDown) {
    if (fingerId != -1 || !touchDetectionCollider) return;
    fingerId = TouchArea::PressingFinger(object, *touchDetectionCollider);
    pointerDown = true;
    if (TPSCamera::instance) TPSCamera::instance->OnStartRotation();
    firstTouchFrame = Clock::FrameNumber();
    skipDelta = true;
    mouseDelta = {};
    if (const Ref<AutoAim> aim = FindAutoAim()) aim->outOfRect = false;
    return;
  }

  if (const Ref<AutoAim> aim = FindAutoAim()) aim->CheckAimInRect();
  if (TouchArea::IsDown(fingerId)) {  // it was another finger's release: this one does not turn any more
    fingerId = -1;
    return;
  }
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->inAimFrom3DTouch) {
    player->HideOpticalAimer();
    player->StopAdditionalAiming();
  }
  Release();
}

/// One whose finger is not known any more is held as long as any is there.
bool CameraZone::IsLeft() const {
  if (fingerId != -1) return !TouchArea::IsDown(fingerId);
  return std::ranges::all_of(Input::Touches(), &Touch::HasEnded);
}

void CameraZone::Release() {
  allow3dTouch = true;
  currentButtonRect = {};
  pressedFromButton = false;
  pointerDown = false;
  fingerId = -1;
  mouseDelta = {};
  if (TPSCamera::instance) {
    TPSCamera::instance->OnEndRotation();
    TPSCamera::instance->ResetMouseDelta();
  }
  if (FPSCamera::instance) FPSCamera::instance->ResetMouseDelta();
}

void CameraZone::PressFromButton(bool isDown) {
  if (isDown == pointerDown || (!isDown && !pressedFromButton)) return;
  OnPress(isDown);
  pressedFromButton = isDown;
}

void CameraZone::OnPressFromButton(bool isDown, bool allow3dTouch, const Rect& buttonRect) {
  if (buttonRect.width > 0) currentButtonRect = buttonRect;
  this->allow3dTouch = allow3dTouch;
  OnPress(isDown);
}

// --- Each frame ---

void CameraZone::Update() {
  if (pointerDown && IsLeft()) Release();  // a button that vanished under its finger tells of no release
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  aim3dTouch = false;
  const bool isBlind = player && player->isDead() && !IsWatching();
  if (Input::HasMouse() && !isBlind) ReadMouse();  // it presses nothing
  else if (pointerDown && !isBlind && TouchArea::IsDown(fingerId)) Read(*Input::TouchOf(fingerId));
  else mouseDelta = compensationDelta = {};
  AimByPressure();
  if (skipDelta && mouseDelta.SquaredLength() > 0) {
    // The finger had to leave its place first: its way is spread over the time that took.
    mouseDelta = mouseDelta / static_cast<float>(Clock::FrameNumber() - firstTouchFrame + 1);
    skipDelta = false;
  }
  HoldView();
  SendDelta(mouseDelta);
  currentPointerPosition = {};
}

/// Death and vehicles take the view from a finger that stays down, as the mouse does. It gets it back by moving. Where
/// the view swings behind what it follows, a mouse that rests has let go.
void CameraZone::HoldView() const {
  const Ref<TPSCamera>& camera = TPSCamera::instance;
  if (!camera) return;
  if (mouseDelta.SquaredLength() > 0) {
    if (!camera->dragCamera || !camera->IsRotating()) camera->OnStartRotation();
  } else if (Input::HasMouse() && camera->IsRotating()) {
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    if (IsWatching() || (player && player->IsDriver())) camera->OnEndRotation();
  }
}

void CameraZone::ReadMouse() {
  mouseDelta = PixelsOf(Input::MouseMovement());
  skipDelta = false;
}

void CameraZone::Read(const Touch& touch) {
  currentPointerPosition = touch.position;
  aim3dTouch = Input::ReportsPressure() && CustomiseSettings::Aim3DTouch &&
               touch.pressure / touch.largestPressure >= CustomiseSettings::AimSensivity3DTouch;
  const float before = std::exchange(_frameTime, Clock::RealFrameTime());
  if (touch.phase == TouchPhase::Began) {
    mouseDelta = compensationDelta = {};
    return;
  }
  if (!IsCompensated(touch.movement)) {
    stationaryCount = 0;
    mouseDelta = touch.movement - compensationDelta;
    compensationDelta = {};
  } else if (stationaryCount < longestGlide) {
    ++stationaryCount;
    mouseDelta *= std::min(_frameTime / before, 1.0f) / 2;  // after a long frame by no more than its speed
    compensationDelta += mouseDelta;
  } else {
    mouseDelta = compensationDelta = {};
  }
}

bool CameraZone::IsCompensated(Vector2 movement) const {
  if (movement.SquaredLength() > 0 || !allowDifferendDirectionsCompensate) return false;
  if (compensate) return true;
  const Ref<WalkWindow>& window = WalkWindow::instance;
  return (window && window->joystickWalk && PointApart(window->joystickWalk->position.x, mouseDelta.x)) ||
         PointApart(JoystickCarControll::joysticPosition().x, mouseDelta.x);
}

void CameraZone::AimByPressure() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!Input::ReportsPressure() || !CustomiseSettings::Aim3DTouch || !player || player->isDead() || player->inCar)
    return;
  if (TPSCamera::instance && TPSCamera::instance->IsObserving()) return;
  if (!OpticalAimHUD::instance || !OpticalAimHUD::instance->canAim) return;

  if (!allow3dTouch && currentButtonRect.Contains(currentPointerPosition)) return;
  allow3dTouch = true;
  const Ref<BaseWeapon> weapon = player->Weapon();
  if (!aim3dTouch || !weapon) return;
  if (!weapon->HaveSight()) player->StartAdditionalAiming(true);
  else if (!OpticalAimHUD::instance->modeAimActive) {
    player->ShowOpticalAimer(true);
    player->animatorWrapper->currentVelocuty = 0;
  }
}
