#include "vehicles/cars/CarBehavior.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/Trail.h"
#include "foundation/storage/settings.h"
#include "hud/windows/CarWindow.h"
#include "match/GameController.h"
#include "vehicles/EngineSound.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "vehicles/cars/WeaponCar.h"
#include "vehicles/cars/WheelVisuals.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/tanks/TankArrows.h"
#include "vehicles/tanks/TankTower.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

bool IsSoundPose(const CallInfo&, Arguments arguments) {
  return lerpTransformNet::IsInTheWorld(arguments[0], arguments[1]);
}

}  // namespace

DESCRIBE(ParentForAllCar, Component) {}

DESCRIBE(CarBehavior, EntityBehavior) {
  FIELD(weaponCar);
  FIELD(cameraP);
  FIELD(shopScale);
  FIELD(carParticlesScaler);
  FIELD(currentShadowType);
  FIELD(angularVelocityY);
  FIELD(forcedBreakMult);
  FIELD(downForceMaxDist);
  FIELD(downMult);
  FIELD(downForceMode);
  FIELD(firstBoost);
  FIELD(continuousAmount);
  FIELD(jumpForce);
  FIELD(boostTrailsLerp);
  FIELD(boostTrails);
  FIELD(boostParticles);
  FIELD(deerAnimators);
  FIELD(aimTime);
  FIELD(blinkingMaterial);

  const From keeper = From::Owner | From::Creator | From::Master;
  REMOTE(StopDrive, keeper);
  REMOTE(HideCarOnline, From::Creator);
  REMOTE(SetPrivateCarPosition, From::Creator.If(&IsSoundPose));
  REMOTE(StartBlinking, From::Owner);
  REMOTE(StopBlinking, From::Owner);
  OPERATION(ReEnableDownForce);
}

thread_local Ref<ParentForAllCar> ParentForAllCar::instance;

void CarBehavior::Wake() {
  if (shopCar) return SetEnabled(false);
  kitCarController = object.Find<CarController>();
  basInput = object.Find<BasicInput>();
  engineSound = object.Find<EngineSound>();
  tower = object.FindBelow<TankTower>(Among::All);
  if (carWithWeapon && startCountBulletCar == 0) startCountBulletCar = privateCar ? 20 : 15;
  EntityBehavior::Wake();

  if (weaponCar) weaponCar->SetEnabled(false);
  for (const Ref<CarPointForShoot>& point : OwnParts<CarPointForShoot>()) point->SetEnabled(false);
  initialPosition = object.Position();
  initialRotation = object.Rotation();
  initialParent = object.Parent();
  onActiveCarParrent = ParentForAllCar::instance ? Ref(ParentForAllCar::instance->object) : initialParent;
  if (privateCar) object.SetParent(onActiveCarParrent.Get());
  for (const Ref<SceneObject>& point : {smokePoint, explosionPoint})
    if (point) point->SetActive(true);

  Disable();
  SwitchOffParts();

  initialEngineTorque = kitCarController->engineTorque;
  initialMaxSpeed = kitCarController->maxSpeed;
  initialSteeringHelperStrength = kitCarController->steeringAssist;
  initialMaxHealth = maxHealth();
  if (vehicleWeapon()) initialDamage = vehicleWeapon()->damageSource;
}

void CarBehavior::OnEnable() {
  EntityBehavior::OnEnable();
  if (engineSound) engineSound->SetEnabled(true);
}

void CarBehavior::OnDisable() {
  lastPosition = Vector3::Zero;
  if (engineSound && playersCount() == 0) {
    engineSound->Stop();
    engineSound->SetEnabled(false);
  }
  if (carWithWeapon) settings::speedCarForIgnoreEnemy = predSpeedCarForIgnoreEnemy;
  if (tower) tower->UnSubscribe();
  _coroutineOnline.Stop();
}

// --- Started and parked ---

void CarBehavior::Enable() {
  isStopDrive = false;
  EntityBehavior::Enable();
  _switchingOff.Stop();
  // A copy may have been the owner's a moment ago, and still be rolling.
  kitCarController->SetPartsOn(isMine());
  SwitchDisplayWheels(!isMine());
  basInput->SetEnabled(isMine());
  if (!isMine()) return;
  kitCarController->handbrakeInput = 0;
  CancelCalls("reset");
}

void CarBehavior::Disable() {
  isStopDrive = true;
  if (GameController::IsPlaying(TypeGame::Boostball)) return;
  const bool wasMineToAim = carWithWeapon && isMine() && IsEnabled();
  EntityBehavior::Disable();
  kitCarController->isEngineRunning = false;
  if (wasMineToAim) ShowAimMarkers(false);
  EnableNawMesh(true);
  _switchingOff.Stop();
  if (object.IsActive()) _switchingOff = StartRoutine(SwitchOffPartsLater());
  else SwitchOffParts();
  basInput->SetEnabled(false);
  SwitchDisplayWheels(false);
  for (const Ref<Particles>& flames : boostParticles) flames->Stop();
}

Routine CarBehavior::SwitchOffPartsLater() {
  co_await Seconds(0.5);
  // One that has just been called stays on until it has settled.
  if (!kitCarController->isEngineRunning && !(privateCar && !rigidCar->IsKinematic())) SwitchOffParts();
}

void CarBehavior::SwitchOffParts() {
  if (!isStopDrive || GameController::IsPlaying(TypeGame::Boostball)) return;
  kitCarController->SetPartsOn(false);
  if (isMine()) kitCarController->speed = 0;
  if (isMine() && !privateCar) HandOverToDriver();
}

void CarBehavior::SwitchDisplayWheels(bool areOn) {
  for (const Ref<OnlineWheel>& wheel : OwnParts<OnlineWheel>()) {
    wheel->carBehavior = this;
    wheel->SetEnabled(areOn);
  }
}

void CarBehavior::EnablePrivatCar() { kitCarController->SetPartsOn(true); }

void CarBehavior::ActivateCar(bool val, int playerId, bool dropPlayer) {
  kitCarController->isEngineRunning = val;
  if (dropPlayer) clearSitPoint();
  _disableCarWithDelay.Stop();
  const Ref<PlayerBehavior> player = FindPlayer(playerId);
  const bool isOnMap = player && (player == PlayerBehavior::MyPlayer() || PlayerBehavior::IsTeammate(player) ||
                                  GameController::IsPlaying(TypeGame::tanks));  // else two would never meet
  if (!val || isOnMap) setIconMiniMap(val);

  if (val) {
    HandOverToDriver();
    Enable();
    UpdateAmo();
    if (!isMine() && !_coroutineOnline.IsRunning()) _coroutineOnline = StartRoutine(OnlineMovment());
  } else if (isMine()) {
    _coroutineOnline.Stop();
    rigidCar->SetAngularVelocity(Vector3::Zero);
    if (object.IsActive()) _disableCarWithDelay = StartRoutine(BrakeToStand());
    else if (!haveDriver()) Disable();
  }
}

Routine CarBehavior::BrakeToStand() {
  CarController& controller = *kitCarController;
  controller.handbrakeInput = 1;
  controller.fuelInput = controller.gasInput = 0;
  // Also one that was left in the air, or right after a start, comes to the ground first.
  while (!rigidCar->IsKinematic() && (controller.speed >= minSpeedToStop || rigidCar->Velocity().y < -1)) {
    rigidCar->SetVelocity(rigidCar->Velocity() * std::pow(0.99f, Clock::FrameTime() * 60));
    co_await NextFrame();
  }
  if (isStopDrive || !isMine()) co_return;
  if (settings::offlineMode()) co_return StopDrive();
  if (haveDriver() && Type != CarType::Boat) co_return;
  RPC("StopDrive", To::Others);
  Disable();
}

void CarBehavior::StopDrive() {
  if (!haveDriver()) Disable();
}

// --- People ---

Ref<SceneObject> CarBehavior::GetIn(Humanoid& player, int n) {
  object.SetParent(onActiveCarParrent.Get());
  onSpringboardJump = false;
  const Ref<SceneObject> seat = EntityBehavior::GetIn(player, n);
  if (!seat) return nullptr;
  ActivateCar(true, player.viewId(), false);
  if (player.isMine()) {
    if (tower) tower->Subscribe();
    if (Type == CarType::Tank) ToggleTankArrows();
    GameController::instance->SwitchInterface(true);
    UpdateAmo();
  }
  return seat;
}

/// The match has one set, which comes along to each tank that he takes.
void CarBehavior::ToggleTankArrows() {
  TankArrowsController& arrows = GameController::instance->tankArrowsController();
  arrows.object.SetParent(&object);
  arrows.object.SetLocalPosition(Vector3::Zero);
  arrows.object.SetLocalRotation(Quaternion::Identity);
  arrows.object.SetLocalScale(Vector3::One);
  arrows.carController = kitCarController;
  arrows.object.SetActive(true);
  arrows.Init();
}

Ref<SceneObject> CarBehavior::GetOut(Humanoid& player, bool withAnim) {
  if (carWithWeapon) cancelShoot();
  object.SetParent(onActiveCarParrent.Get());
  onSpringboardJump = false;
  const bool isDriver = getMainHuman().Get() == &player;
  const Ref<SceneObject> exit = EntityBehavior::GetOut(player, withAnim);
  if (isDriver || !haveDriver()) ActivateCar(false, -1, false);
  if (player.isMine()) ToggleRenderers(true);
  return exit;
}

bool CarBehavior::showAfterSit() const { return sitPoints.front()->showAfterSit; }

// --- Death and return ---

void CarBehavior::Kill(int iKillerId, const std::string& /*killerWeaponId*/, Vector3 /*hitPoint*/,
                       bool /*criticalDamage*/, const std::string& /*weaponId*/, const CallInfo& info) {
  if (isDead()) return;
  EntityBehavior::Kill(iKillerId, "", Vector3::Zero, false, NoWeapon, info);
  onSpringboardJump = false;
  ActivateCar(false, -1, false);
}

void CarBehavior::reset() {
  EntityBehavior::reset();
  onSpringboardJump = false;
  kitCarController->steerAngle = 0;
  if (trailer) trailer->SetPose(object.Position(), object.Rotation());
  if (tower) tower->Reset();
}

void CarBehavior::resetCarEnabled(bool val) {
  respawnCar = val;
  if (!val) stopResetWithDelay();
}

// --- Small things ---

void CarBehavior::UpdateAmo() {
  if (isMine() && PlayerBehavior::IsMyCurrentVehicle(this)) CarWindow::SetCountCarBullets(countBulletCar());
}

int CarBehavior::GetBodyHeight() const {
  constexpr int DefaultCarHeight = 6;
  return BodyHeight() == 0 ? DefaultCarHeight : BodyHeight();
}

void CarBehavior::HideCar() {
  if (settings::offlineMode()) HideCarOnline();
  else RPC("HideCarOnline", To::All);
}

void CarBehavior::HideCarOnline() { object.SetPosition(HidingPlace); }

void CarBehavior::SetPrivateCarPosition(Vector3 pos, const Quaternion& rot) { object.SetPose(pos, rot); }

void CarBehavior::SetCarFromProps(Vector3 position, const Quaternion& rotation) {
  if (lerpTransformNet::IsInTheWorld(position, rotation)) SetPrivateCarPosition(position, rotation);
}
