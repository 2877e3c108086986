#include "vehicles/cars/BasicInput.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "match/GameController.h"
#include "modes/race/RaceController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/DrivingHelpers.h"

DESCRIBE(BasicInput, Component) {
  FIELD(HB);
  FIELD(maxJumpRotation);
  FIELD(axisInputSteer);
  FIELD(axisInputForward);
  FIELD(axisInputBack);
}

thread_local float BasicInput::Forward = 0, BasicInput::Back = 0, BasicInput::LeftRight = 0;
thread_local float BasicInput::HandBrake = 0, BasicInput::Boost = 0, BasicInput::carJump = 0, BasicInput::tankTurn = 0;

void BasicInput::Reset() { Forward = Back = LeftRight = HandBrake = Boost = carJump = 0; }

void BasicInput::Wake() {
  car = object.Find<CarBehavior>();
  kitCarController = object.Find<CarController>();
  const CarController& c = *kitCarController;
  _ownAids = {c.hasStabilityAid, c.hasTractionAid, c.hasAntiLockAid, c.hasSteeringAid};
}

void BasicInput::OnDisable() { EndDrift(); }

void BasicInput::PhysicsStep() {
  constexpr float idleHandbrake = 0.15f;
  const Ref<GameController>& match = GameController::instance;
  if (!match || match->carScript != car || !match->playerScript->IsDriver()) return EndDrift();
  if (!MayDrive()) return StandStill();
  CarController& controller = *kitCarController;

  PullHandbrake();
  controller.gasInput = axisInputForward != 0 ? axisInputForward : Forward;
  controller.brakeInput = axisInputBack != 0 ? axisInputBack : Back;
  controller.steerInput = (axisInputSteer != 0 ? axisInputSteer : LeftRight) * (drift ? 2.0f : 1.0f);
  controller.tankTurnInput = tankTurn;
  if (controller.brakeInput > 0) car->ForcedBrake();

  const bool wantsBoost = car->currentFuel > 0 && Boost > 0;
  if (wantsBoost) controller.gasInput = 1;
  car->onBoost = wantsBoost && controller.isEngineRunning;
  if (carJump > 0 && !car->onJump && controller.isEngineRunning) Jump();
  TurnInTheAir();
  GetBackOnWheels();

  if (IsIdle() && !drift && !GameController::IsPlaying(TypeGame::race)) controller.handbrakeInput = idleHandbrake;
  controller.fuelInput = car->currentFuel > 0 ? 1 : 0;
}

/// Nobody could hurt him while no game hears him. In a race he harms nobody, and loses his place if he stands.
bool BasicInput::MayDrive() {
  const Ref<RaceController>& race = RaceController::instance;
  return race ? race->MayDrive() : GameController::instance->playerScript->MayMove();
}

void BasicInput::StandStill() {
  EndDrift();
  CarController& controller = *kitCarController;
  controller.gasInput = controller.brakeInput = controller.steerInput = controller.tankTurnInput = 0;
  controller.handbrakeInput = 1;
  car->onBoost = false;
}

bool BasicInput::IsIdle() const {
  return kitCarController->gasInput == 0 && kitCarController->brakeInput == 0 && kitCarController->steerInput == 0;
}

// --- Drifting ---

void BasicInput::PullHandbrake() {
  kitCarController->handbrakeInput = HandBrake > 0 ? HB : 0;
  if (HandBrake > 0) {
    SetAids({});
    drift = true;
    CarHandling::Shared() = {.isDrift = true, .sidewaysStiffness = 2.8f, .slip = 10};
  } else if (drift && !_endingDrift.IsRunning()) {
    _endingDrift = StartRoutine(EndDriftLater());
  }
}

Routine BasicInput::EndDriftLater() {
  co_await Seconds(0.25);
  EndDrift();
}

/// All cars share the handling: it must never stay behind.
void BasicInput::EndDrift() {
  if (!std::exchange(drift, false)) return;
  if (kitCarController) SetAids(_ownAids);
  CarHandling::Shared() = {.isDrift = false, .sidewaysStiffness = 2, .slip = 0.25f};
}

void BasicInput::SetAids(const Aids& aids) {
  kitCarController->hasStabilityAid = aids.stability;
  kitCarController->hasTractionAid = aids.traction;
  kitCarController->hasAntiLockAid = aids.antiLock;
  kitCarController->hasSteeringAid = aids.steering;
}

// --- Off the wheels ---

void BasicInput::Jump() {
  carJump = 0;
  car->rigidCar->Push(object.Up() * car->jumpForce, PushKind::Impulse);
  if (CarJumpButton::instance) CarJumpButton::instance->OnJump();
}

void BasicInput::TurnInTheAir() {
  const CarController& controller = *kitCarController;
  if (!controller.isEngineRunning || !car->onJump || car->onBoost || !car->isFlaing) {
    currentJumpRotationX = currentJumpRotationY = 0;
    return;
  }
  const float pitch = controller.gasInput > 0 ? 1 : controller.brakeInput > 0 ? -1 : 0;
  const float roll = controller.steerInput > 0 ? -1 : controller.steerInput < 0 ? 1 : 0;
  currentJumpRotationX = Lerp(currentJumpRotationX, roll * maxJumpRotation, Clock::PhysicsStep * 10);
  currentJumpRotationY = Lerp(currentJumpRotationY, pitch * maxJumpRotation, Clock::PhysicsStep * 10);
  object.Turn({currentJumpRotationY, 0, currentJumpRotationX});
}

void BasicInput::GetBackOnWheels() {
  constexpr float slow = 4, tipped = 60, patience = 3;
  const CarController& controller = *kitCarController;
  const float roll = object.EulerAngles().z;
  if (!car->onJump && controller.speed < slow && roll > tipped && roll < 360 - tipped) {
    getOnWheels = true;
    resetTime += Clock::PhysicsStep;
  }
  const bool autoGetOnWheels = resetTime > patience;
  if (!autoGetOnWheels && IsIdle()) getOnWheels = false;
  if (!getOnWheels) return;

  const bool isToTheRight = controller.brakeInput > 0 || controller.steerInput < 0;
  object.Turn({0, 0, isToTheRight ? -maxJumpRotation : maxJumpRotation});
  if (car->isFlaing) return;
  getOnWheels = false;
  resetTime = 0;
}
