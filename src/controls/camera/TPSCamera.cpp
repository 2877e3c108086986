/*
 * Chooses what the camera looks at and the offsets, pitch limits and pivot height with which it is
 * shown. SetCamera resolves the target, looks up its components, applies the preset of the camera
 * type and, unless the change is smooth, puts the offsets in use at once. These steps read what
 * earlier ones left behind, so their order matters. Scope and closer aim work on the same state:
 * entering the scope zeroes the shoulder offset, and leaving it brings back the one SetCamera
 * saved.
 */
#include "controls/camera/TPSCamera.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/FreeFallController.h"
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/FPSCamera.h"
#include "controls/spectating/KillCameraSettings.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/screens/InventoryUI.h"
#include "lobby/options/SensitivityChanger.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/helicopters/HelicopterBehavior.h"
#include "vehicles/titans/TitanBehavior.h"
#include "weapons/aiming/AutoAim.h"
#include "world/scenery/TreesFadeDistanceChanger.h"

DESCRIBE(TPSCamera, BaseCamera) {
  FIELD(normalLayerCast);
  FIELD(defaultLayerCast);
  FIELD(audioListener);
  FIELD(dragCameraOffTimer);
  FIELD(vehicleDragCameraOffTimer);
}

thread_local Ref<TPSCamera> TPSCamera::instance;
thread_local Event<> TPSCamera::cameraDragAndResetPos;

void TPSCamera::Wake() {
  instance = this;
  mainCamera = cameraForShoot = object.Find<Camera>();
  normalFov = mainCamera->fieldOfView;
  SensitivityChanger::OnSensitivityChanged.Add(this, &TPSCamera::UpdateSensitivity);
  AimSensivityChanger::OnAimSensitivityChanged.Add(this, &TPSCamera::UpdateAimSensitivity);
  InventoryUI::openInventory.Add(this, &TPSCamera::ResetObserve);
  // Read once here, since the handlers above run only on later changes.
  UpdateSensitivity();
  UpdateAimSensitivity();
}

void TPSCamera::Enable() {
  SetEnabled(true);
  OnExitSniperMode();
}

void TPSCamera::UpdateSensitivity() {
  _sensitivity = StoredSensitivity("keySensivity");
  // In the scope sensitivityX holds the scope's own product, which a change of the normal setting
  // must not overwrite.
  if (!sniperMode) sensitivityX = _sensitivity;
}

// --- Targets ---

void TPSCamera::SetCamera(CameraType cameraType, const Ref<SceneObject>& target, bool smoothTargetChange,
                          bool resetRosition, bool permanent) {
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  // If the mode control declines, only the type is remembered; target, preset and offsets stay as
  // they were.
  if (control && !control->NeedActivateTPS(cameraType)) {
    _currentCameraType = cameraType;
    return;
  }
  ResetObserve();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<SceneObject> before = cameraTarget;
  // Without a target the local player stands in. If there is no player either, the empty target
  // goes on and SetCameraTarget() keeps the old one.
  SetCameraTarget(target || !player ? target : Ref(player->object), cameraType, smoothTargetChange);
  if (resetRosition) ResetPivotPos();
  ApplyPreset(cameraType);
  // Compared only now, because SetCameraTarget() may have put a car's cameraP in place of the
  // target.
  if (!smoothTargetChange && cameraTarget != before) ForceChangePrivotHeight();  // a tank's is high above a head
  // Kept for OnExitSniperMode(), as entering the scope sets _rightOffset to 0.
  _defaultRightOffset = _rightOffset;
  if (permanent) _wantedCameraType = cameraType;
  // Must come after ApplyPreset(), which reads the previous type here to notice that a vehicle or
  // parachute has been left.
  _currentCameraType = cameraType;
  if (cameraType != CameraType::Crouch) _isTeleported = false;
  if (!smoothTargetChange) HardSetOffset();
}

bool TPSCamera::Shows(const SceneObject& target, CameraType cameraType) const {
  // A cameraTarget below the given object counts too, since a car may be shown through its
  // cameraP.
  return cameraTarget && cameraType == _currentCameraType &&
         (cameraTarget.Get() == &target || cameraTarget->IsBelow(target));
}

void TPSCamera::SetCameraTarget(const Ref<SceneObject>& target, CameraType cameraType, bool smoothChange) {
  _isDeath = false;
  _glidesToTarget = smoothChange;
  _glideTarget.reset();
  _vehicleSpeed = 3;
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  const bool isFirstPerson = control && control->mainCameraType == MainCameraType::FPSCamera;
  if (!isFirstPerson && !AIMCamera::IsOn()) SetEnabled(true);
  // Asking for the same target again ends here: its components are not looked up anew, though the
  // glide and the death flag have already been reset.
  if (!target || target == cameraTarget) return;

  cameraTarget = target;
  _vehicle = target->Find<EntityBehavior>();
  // Each LookDownBy() replaces the angle before it, so a character's or a fall's wins over the
  // vehicle's, and a parachute's over both.
  if (_vehicle) {
    _forwardOffset = _vehicle->cameraOffset;
    LookDownBy(_vehicle->cameraAngle);
  }
  // Only one of the two is looked up: while falling, _character keeps its earlier value, otherwise
  // _freeFall does.
  if (cameraType == CameraType::Falling) {
    _freeFall = target->Find<FreeFallController>();
    if (_freeFall) LookDownBy(_freeFall->cameraAngle);
  } else {
    _character = target->Find<PlayerBehavior>();
    if (_character) LookDownBy(_character->cameraAngle);
  }
  _car = target->Find<CarBehavior>();
  // From here cameraTarget may differ from target; the lookups below still search target.
  if (_car && _car->cameraP) cameraTarget = _car->cameraP;
  _parachute = target->Find<ParachuteBehavior>();
  if (_parachute) {
    _vehicleSpeed = 7;
    LookDownBy(_parachute->cameraAngle);
  }
  _titan = target->Find<TitanBehavior>();
  _helicopter = target->Find<HelicopterBehavior>();
}

void TPSCamera::ResetPivotPos() {
  if (!pivot() || !cameraTarget) return;
  // SetCamera() calls this before ApplyPreset(), so _pivotHeight still belongs to the previous way
  // of showing.
  pivot()->SetPose(cameraTarget->Position() + cameraTarget->Up() * _pivotHeight, cameraTarget->Rotation());
  object.SetLocalRotation(Quaternion::Identity);
}

void TPSCamera::HardSetOffset() { HardSetOffset(_forwardOffset, _rightOffset, _upOffset); }

void TPSCamera::HardSetOffset(float forwardOffset, float rightOffset, float upOffset) {
  _normalRightOffset = rightOffset;
  _normalUpOffset = upOffset;
  _distance = forwardOffset;
  if (pivot()) object.SetLocalPosition({0, 0, -forwardOffset});
}

// --- Ways of showing them ---

void TPSCamera::ApplyPreset(CameraType type) {
  using enum CameraType;
  // Cleared first, as only some presets set it. Under a parachute the camera wants to be 8 behind
  // at rest and 8 + 6 = 14 at full speed.
  _maxVelocityOffset = 0;
  const bool wasInVehicle = _currentCameraType == Vehicle, hasLanded = _currentCameraType == Parachute;
  if (hasLanded) dragCamera = false;  // a mouse that rests would go on looking at the ground
  switch (type) {
    case Top:
    case Side:
    case TopStreif:
    case SideStreif:
      Apply({.right = 0.4f,
             .forward = _inAdditionalAim ? 1.1f : 2,
             .up = _inAdditionalAim ? 0 : 0.1f,
             .top = 70,
             .bottom = -40,
             .height = 1.5f});
      streif = false;
      // Unlike LeaveSight(), this preset lets an open scope go on, with its sensitivity.
      if (!sniperMode) sensitivityX = _sensitivity;
      if (wasInVehicle || hasLanded) StartReturn();
      return LookAsCharacter();
    case Crouch:
      Apply({.right = _inAdditionalAim ? 0.4f : 0.57f,
             .forward = _inAdditionalAim ? 1.1f : 2,
             .up = _inAdditionalAim ? 0 : 0.1f,
             .top = 70,
             .bottom = -40,
             .height = 1});
      // Ends a swing behind the target that leaving a vehicle may have started.
      _returnLeft = 0;
      return LookAsCharacter();
    case LieDown:
      Apply({.right = 0.4f,
             .forward = _inAdditionalAim ? 1.1f : 1.8f,
             .up = 0.1f,
             .top = 70,
             .bottom = -10,
             .height = 0.5f});
      _returnLeft = 0;
      return LookAsCharacter();
    case Swimming:
      Apply({.right = 0.4f, .forward = 2.2f, .up = 0.1f, .top = 40, .bottom = -10, .height = 1.5f});
      _returnLeft = 0;
      return LookAsCharacter();
    case Vehicle:
      return ApplyToVehicle();
    case Spectator:
      Apply({.right = 0.4f, .forward = 1.7f, .up = 0.2f, .top = 89.9f, .bottom = -30, .height = 1.5f});
      return LeaveSight();
    case Parachute:
      // With _parachute set, MiddleOfTarget() puts the pivot height at 0 in place of this -2.5.
      Apply({.right = 0.3f, .forward = 8, .up = 0.12f, .top = 75, .bottom = -75, .height = -2.5f});
      _maxVelocityOffset = 6;
      if (wasInVehicle) StartReturn();
      return LeaveSight();
    case Falling:
      Apply({.right = 0.5f, .forward = 3.2f, .up = 1.2f, .top = 80, .bottom = -40, .height = 1.5f});
      _returnLeft = 0;
      return;
    case Sniper:
      Apply({.right = 0, .forward = 0.01f, .up = 0, .top = 70, .bottom = -40, .height = 1.5f});
      LeaveSight();
      // Set after LeaveSight(), which clears it.
      sniperMode = true;
      // Done here as well, so that even a smooth change puts the camera into the scope at once.
      return HardSetOffset();
    case Plane:
      // The pivot keeps the height of the preset before.
      Apply({.right = 0.4f, .forward = 30, .up = 1.1f, .top = 89.9f, .bottom = -89.9f, .height = _settingPivotHeight});
      // Cancels a smooth change: the pivot goes straight to the plane.
      _glidesToTarget = false;
      SetEnabled(true);
      LookDownBy(-20);
      return LeaveSight();
    case Kill:
      return ApplyToDeath();
  }
}

void TPSCamera::Apply(const Preset& preset) {
  _rightOffset = preset.right;
  _forwardOffset = preset.forward;
  _upOffset = preset.up;
  MaxTopAngle = preset.top;
  MaxBottomAngle = preset.bottom;
  _settingPivotHeight = preset.height;
}

void TPSCamera::ApplyToVehicle() {
  const bool isArmed = FollowsArmedCar();
  // Without a weapon, the top limit stays as it was. The distance is passed through as well; for a
  // new target it is the vehicle's cameraOffset.
  Apply({.right = 0,
         .forward = _forwardOffset,
         .up = 0,
         .top = isArmed ? 30 : MaxTopAngle,
         .bottom = isArmed ? -30.0f : -1.0f,
         .height = 1.5f});
  // WantedDistance() leaves this out for a _car, so it moves the camera back only behind other
  // vehicles.
  _maxVelocityOffset = 4;
  dragCamera = false;
  StartReturn();
  LeaveSight();
}

void TPSCamera::ApplyToDeath() {
  Apply({.right = 0.4f, .forward = 1.7f, .up = 0.2f, .top = 70, .bottom = -40, .height = 1.5f});
  dragCamera = false;
  // Lasts until the next SetCameraTarget(), which clears it even if the target stays the same.
  _isDeath = true;
  if (const Ref<KillCameraSettings> settings = KillCameraSettings::instance()) {
    LookDownBy(settings->angleCameraOnMyDeath);
    // Replaces the 1.7 from the preset, so it has to follow Apply().
    _forwardOffset = settings->forwardOffsetCameraOnMyDeath;
  }
}

void TPSCamera::LookAsCharacter() {
  if (_character) LookDownBy(_character->cameraAngle);
}

void TPSCamera::LeaveSight() {
  streif = sniperMode = false;
  sensitivityX = _sensitivity;
}

bool TPSCamera::FollowsArmedCar() const {
  // Besides the pitch limits of 30 either way, this decides that MiddleOfTarget() raises the pivot
  // to 6.
  return (_car || _helicopter) && _vehicle && _vehicle->carWithWeapon && _vehicle->Type != CarType::Boat;
}

void TPSCamera::CameraToAdditionalAim(bool isAiming) {
  _inAdditionalAim = isAiming;
  // The presets read the flag, so the current one is applied again: for a standing character the
  // distance goes from 2 to 1.1. No target is given, so the view goes to the local player if there
  // is one.
  SetCamera(_currentCameraType);
}

void TPSCamera::SetStreifCamera() {
  if (streif || _titan) return;
  if (_wantedCameraType == CameraType::Top) SetCamera(CameraType::TopStreif);
  if (_wantedCameraType == CameraType::Side) SetCamera(CameraType::SideStreif);
  // Set after SetCamera(), whose preset clears it. The strafing types are not permanent, so
  // _wantedCameraType still names the one SetNormalCamera() returns to.
  streif = true;
  if (_character) _character->animatorWrapper->RefreshTransitionState();
}

void TPSCamera::SetNormalCamera() {
  streif = false;
  SetCamera(_wantedCameraType);
}

// --- The scope ---

void TPSCamera::OnEnterSniperMode(float sensitivity) {
  sniperModeSensitivity = sensitivity;
  sensitivityX = aimSensitivity * sensitivity;
  sniperMode = true;
  _scopeHeight = -0.2f;
  // Only a pivot that is not still sinking into the crouch takes the scope's height at once. With
  // a crouch height of 1, a pivot at 1 jumps to 0.8, while one at 1.3 eases down to it.
  _isTeleported = _currentCameraType == CameraType::Crouch && _settingPivotHeight >= _pivotHeight;
  // Zeroed before PivotPlace() reads it, so the pivot moves to the middle of the target; turning
  // it to cameraHitPoint then keeps the same point in view.
  _rightOffset = 0;
  pivot()->SetPosition(PivotPlace());
  pivot()->LookAt(cameraHitPoint);
  OnStartRotation();
}

void TPSCamera::OnExitSniperMode() {
  dragCamera = false;
  _scopeHeight = 0;
  if (TreesFadeDistanceChanger::instance) TreesFadeDistanceChanger::instance->SwitchFadeDistance(false);
  // Restored before LookAtScopesAim(), whose PivotPlace() needs the shoulder offset again.
  _rightOffset = _defaultRightOffset;
  sniperMode = false;
  if (!pivot()) return;

  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (cameraTarget && !(player && player->IsImmortal())) {
    LookAtScopesAim();
    OnStartRotation();
  }
  autoAimPivot()->SetLocalRotation(Quaternion::Identity);
  if (CameraSettings::instance->autoAim) CameraSettings::instance->autoAim->ResetAimParameters();
}

/// What stood in the middle of the scope stays in the middle, unless the shoulder sees it from quite another side.
void TPSCamera::LookAtScopesAim() {
  constexpr float quiteAnotherSide = 20;
  const Ref<FPSCamera>& scope = FPSCamera::instance;
  if (!scope || scope->cameraHitPoint == Vector3::Zero) return;
  // The scope's point is taken out and zeroed, so it serves for one exit only.
  const Vector3 aim = std::exchange(scope->cameraHitPoint, {}), before = pivot()->Position();
  pivot()->SetPosition(PivotPlace());
  // A move of 0.4 to the side changes the angle to a point 5 ahead by about 5 degrees, and the
  // pivot turns to it. At a distance of 1 it is about 22, and the pivot keeps its direction.
  if (Angle(aim - before, aim - pivot()->Position()) < quiteAnotherSide) pivot()->LookAt(aim);
}

Vector3 TPSCamera::PivotPlace() const {
  // The height goes along the world's up, but the shoulder along the pivot's own right, so the
  // result depends on how the pivot is turned at the moment.
  return cameraTarget->Position() + Vector3::Up * (_pivotHeight + _upOffset) + pivot()->Right() * _rightOffset;
}

void TPSCamera::SetPivotRotation(Vector3 eulerAngles) { pivot()->SetEulerAngles(eulerAngles); }

Tween& TPSCamera::MoveCameraTo(const SceneObject& target) {
  return Tweens::Position(mainCamera->object, target.Position(), 1);
}

SceneObject& TPSCamera::titanPivot() {
  if (!_titanPivot) _titanPivot = SceneObject::Create("Titan_Pivot");
  // The pose is copied on each call; between calls the node does not follow the pivot.
  _titanPivot->SetPose(pivot()->Position(), pivot()->Rotation());
  return *_titanPivot;
}

// --- Looking around ---

void TPSCamera::SetIsObserving(bool isHeld) {
  _needToObserve = isHeld;
  // Letting go clears only _needToObserve. _isObserving stays set, so the view still counts as
  // observing while it returns.
  if (isHeld) _isObserving = true;
}

void TPSCamera::ResetObserve(bool) {
  // The unnamed parameter lets this handle openInventory; either value resets.
  _needToObserve = _isObserving = false;
  const Ref<WalkWindow>& controls = WalkWindow::instance;
  if (controls && controls->observerButton) controls->observerButton->ResetButton();
}
