/*
 * Runs a car while it is driven: the boost pushes it in the physics step, the rest happens once a
 * frame or on contact. Update burns fuel, then asks the wheels whether the car flies or is in
 * water, and its later steps use that fresh inWater. A springboard jump can end by touching down,
 * by a collision or in water; whichever comes first clears onSpringboardJump, so that the jump
 * counts once. Fuel, boost and spin are handled in the game that owns the car, while OnlineMovment
 * guesses the movement of a copy from its positions.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/physics/vehicles/Wheel.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/Trail.h"
#include "foundation/GameLayers.h"
#include "foundation/Smoothing.h"
#include "foundation/ZAVDebug.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "vehicles/cars/CarBehavior.h"

float CarBehavior::GetCurrentSpeed() const { return kitCarController->speed; }
float CarBehavior::GetMaxSpeed() const { return kitCarController->maxSpeed; }
float CarBehavior::GetCurrentDirection() const { return static_cast<float>(kitCarController->direction); }

/// Between the driver's input and the controller.
void CarBehavior::PhysicsStep() {
  // The flag is renewed before the return, so the end of a boost is noticed too and the next one
  // starts afresh. Three boosted steps push with 5000, 500 and 500.
  const bool isBeginning = !std::exchange(_wasBoosting, onBoost);
  if (!onBoost || !isMine()) return;
  kitCarController->gasInput = 1;
  kitCarController->brakeInput = kitCarController->handbrakeInput = 0;
  rigidCar->PushLocal(Vector3::Forward * (isBeginning ? firstBoost : continuousAmount), PushKind::Impulse);
}

void CarBehavior::Update() {
  constexpr float secondsInWater = 20;
  BurnFuel();
  if (applyDownForce && GameController::IsPlaying(TypeGame::race)) PressDown();
  if (ZAVDebug::isDebugBuild && Input::IsHeld("R")) rigidCar->SetAngularVelocity({0, angularVelocityY, 0});
  // The two sources have different scales: an own speed of 60 gives 2, while a copy passes on the
  // metres covered since its last guess.
  for (const Ref<Animator>& animator : deerAnimators)
    animator->SetFloat("SpeedStraight", isMine() ? GetCurrentSpeed() / 30 : currentSpeedOnline);
  UpdateGroundType();
  if (isMine() && inWater && !respawnCar && !privateCar) ResetCarWithDelay(secondsInWater);
  FollowDriver();
  CountDistance();
  if ((settings::offlineMode() || (isMine() && haveDriver())) && settings::learningCompleted) {
    if (inWater) {
      SpringboardJumpLanding();
      // The exponent makes the drag independent of the frame rate: a frame of 1/60 s keeps 0.7 of
      // the velocity, one of 1/30 s keeps 0.49, which is the same as two short ones.
      rigidCar->SetVelocity(rigidCar->Velocity() * std::pow(0.7f, Clock::FrameTime() * 60));
    }
    EnableNawMesh(GetCurrentSpeed() < settings::speedCarForIgnoreEnemy);
  }
  if (isMine() && !boostTrails.empty()) ShowBoost();
}

void CarBehavior::BurnFuel() {
  if (!isMine() || !haveDriver()) return;
  if (currentFuel <= 0) return WaitForFuel();
  if (GetCurrentSpeed() == 0) return;
  // In reverse gear the brake pedal is the one that drives, so that is the one that costs fuel.
  const float pedal = kitCarController->direction < 0 ? kitCarController->brakeInput : kitCarController->gasInput;
  currentFuel -= (onBoost ? bustFuelConsumption : fuelConsumption) * pedal * Clock::FrameTime();
  // Reached in the one frame that empties the tank, since the next frame turns off to WaitForFuel
  // above; so the message is not repeated while the tank stays empty.
  if (currentFuel <= 0 && PlayerBehavior::IsMyCurrentVehicle(this) && GameTopWindow::instance)
    GameTopWindow::instance->ShowMessages(ScriptLocalization::Get("Game_Common/no_fuel"));
}

/// Who cannot take another one does not stand still for good.
void CarBehavior::WaitForFuel() {
  constexpr float longest = 5;
  if (!isNeeded && !GameController::IsPlaying(GameTypes::Driven)) return;
  secondsWithoutFuel += Clock::FrameTime();
  if (secondsWithoutFuel < longest) return;
  secondsWithoutFuel = 0;
  FillReserve();
}

/// Enough to drive on for long, but to boost only for some seconds.
void CarBehavior::FillReserve() {
  constexpr float share = 0.1f;
  // Tops up but does not add: with a maxfuel of 100, a tank at 3 goes to 10 and one at 40 stays at
  // 40.
  currentFuel = std::max(currentFuel, share * maxfuel);
}

/// Race cars do not fly far.
void CarBehavior::PressDown() {
  // The ray starts 1 above the car's origin, so a downForceMaxDist of 1.1 means that pressing
  // begins when the origin is more than 0.1 above the ground. With no ground within 100 there is
  // no pressing.
  const RayHit ground = Physics::CastRay(object.Position() + Vector3::Up, -Vector3::Up, 100, Layers::All);
  if (!ground || ground.distance <= downForceMaxDist) return;
  // This runs once a frame, not once a physics step, so the force is scaled by the steps that the
  // frame stands for: with a step of 0.02 s, a frame of 0.03 s counts as 1.5.
  const float steps = Clock::FrameTime() / Clock::PhysicsStep;  // a force acts for one
  const Vector3 force = -Vector3::Up * GetCurrentSpeed() * downMult * steps;
  // The smaller part acts 1.5 ahead of the origin and so pulls the nose down; the rest pushes the
  // body as a whole. At speed 20 and one step these are 2250 and 9000.
  rigidCar->PushAt(force * 0.5f, object.Position() + object.Forward() * 1.5f, downForceMode);
  rigidCar->Push(force * 2, downForceMode);
}

void CarBehavior::UpdateGroundType() {
  const Wheel& front = kitCarController->FrontLeft();
  const bool wasFlying = isFlaing;
  // Two wheels on a diagonal stand for all: one of them on the ground is enough to end the flight.
  // A car whose controller is off does not count as flying.
  isFlaing = kitCarController->IsEnabled() && !front.isGrounded && !kitCarController->RearRight().isGrounded;
  if (wasFlying && !isFlaing) SpringboardJumpLanding();
  constexpr LayerMask wet = GameLayers::Of(GameLayers::Water, GameLayers::SeaBed);
  // In the air inWater keeps its last value, as there is no ground to tell otherwise.
  if (front.isGrounded && front.ground && kitCarController->IsEnabled())
    inWater = Layers::Has(wet, front.ground->object.Layer());
}

void CarBehavior::FollowDriver() {
  // The car still belongs to another game than its driver does. Enable follows only where the
  // handover has made it this game's own.
  if (!isMine() && haveDriver() && ownerId() != getMainHuman()->ownerId()) {
    HandOverToDriver();
    if (isMine()) Enable();
  }
  // Its driver has left the room, and it has fallen to this game.
  if (isMine() && !haveDriver() && !isStopDrive && !_disableCarWithDelay.IsRunning() && !settings::offlineMode()) {
    Enable();
    ActivateCar(false, -1, false);
  }
}

void CarBehavior::CountDistance() {
  constexpr float fastest = 100;  // metres a second; else it was put somewhere
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isDrivenByMe = me && getMainHuman() == me;
  // Zero marks that no earlier position is known. It is set while somebody else or nobody drives,
  // so the first frame after getting in counts no distance.
  const Vector3 before = std::exchange(lastPosition, isDrivenByMe ? object.Position() : Vector3::Zero);
  if (!isDrivenByMe || before == Vector3::Zero || Type == CarType::Boat) return;
  const float way = Distance(before, lastPosition);
  // In a frame of 0.02 s, more than 2 metres is taken for a jump to another place and is not
  // counted.
  if (way > fastest * Clock::FrameTime()) return;
  me->traveledDistanceInCar += way;
  AchievementsManager::CountWay(Deed::TravelInCar, me->traveledDistanceInCar);
}

void CarBehavior::ShowBoost() {
  // The trails are switched on here but not off: after the boost their duration shrinks towards 0,
  // so they fade instead of vanishing.
  if (onBoost) boostTrails.front()->object.Parent()->SetActive(true);
  for (const Ref<Particles>& flames : boostParticles) {
    if (onBoost && !flames->IsEmitting()) flames->Play();
    if (!onBoost && flames->IsEmitting()) flames->Stop();
  }
  currentBoostTrailTime = Lerp(currentBoostTrailTime, onBoost ? 0.25f : 0, ShareInFrame(boostTrailsLerp));
  for (const Ref<Trail>& trail : boostTrails) trail->duration = currentBoostTrailTime;
}

void CarBehavior::ForcedBrake() {
  // The push below goes against the car's forward direction, so in reverse it would speed the car
  // up.
  if (kitCarController->direction == -1) return;
  rigidCar->Push(-object.Forward() * GetCurrentSpeed() * forcedBreakMult * 2, downForceMode);
}

// --- What it runs into ---

void CarBehavior::OnCollisionEnter(const Collision& collision) {
  if (shopCar) return;
  if (isMine()) Spin(collision);
  SpringboardJumpLanding();
  EntityBehavior::OnCollisionEnter(collision);
}

void CarBehavior::Spin(const Collision& collision) {
  constexpr float slowest = 20;
  const std::string& tag = collision.object->tag;
  // A slow car, the ground, weapons and a collision without contact points cause no spin; the
  // contact is read further down, so the list must not be empty.
  if (GetCurrentSpeed() <= slowest || tag == "ground" || tag == "Weapon" || collision.contacts.empty()) return;
  // Road pieces are known by a part of their name, and upper and lower case matter.
  for (const char* road : {"road", "asphalt", "Tramp", "asfalt"})
    if (collision.collider->object.name.find(road) != std::string::npos) return;
  const bool isToTheRight = TPSCamera::SignedAngle(object.Forward(), collision.contacts[0].normal, Vector3::Up) >= 0;
  // Only the sign of the field changes, so its size can still be tuned: 1.2 becomes -1.2 when the
  // contact normal lies to the left of the car's forward direction.
  angularVelocityY = std::copysign(angularVelocityY, isToTheRight ? 1.0f : -1.0f);
  const Vector3 spin = rigidCar->AngularVelocity();
  rigidCar->SetAngularVelocity({spin.x, angularVelocityY, spin.z});
}

void CarBehavior::OnTriggerEnter(Collider& other) {
  if (other.object.tag == "Loop" && PlayerBehavior::IsMyCurrentVehicle(this) && TPSCamera::instance)
    TPSCamera::instance->onLoop = true;
  if (other.object.tag != "pointExitCar") return;
  applyDownForce = false;
  // The delay gives the car time to leave the ground. Checked at once, isFlaing could still be
  // false and the down force would return before the flight.
  CallLater("ReEnableDownForce", 0.75f);
}

// The routine runs on the shared runner and not on the car, so it may outlive the car; that is why
// it looks at its reference again after each wait.
void CarBehavior::ReEnableDownForce() { CoroutineRunner::Instance().StartRoutine(EnableDownForceOnLanding(this)); }

Routine CarBehavior::EnableDownForceOnLanding(Ref<CarBehavior> car) {
  while (car && car->isFlaing) co_await NextFrame();
  if (car) car->applyDownForce = true;
}

void CarBehavior::SpringboardJumpLanding() {
  // The flag is cleared for copies as well, but the jump is counted just by the owner.
  if (!std::exchange(onSpringboardJump, false) || !isMine()) return;
  constexpr float crazy = 50;
  const float distance = Distance(springboardJumpStartPos, object.Position());
  if (!settings::offlineMode() && GameplayEventsManager::instance)
    GameplayEventsManager::instance->NewDrivingEvent(distance, this, false);
  AchievementsManager::Count(Deed::SpringboardJump);
  // Comes on top of the count above: a jump of 60 adds to both deeds, one of exactly 50 to the
  // first alone.
  if (distance > crazy) AchievementsManager::Count(Deed::SpringboardCrazyJump);
}

// --- Another player's ---

Routine CarBehavior::OnlineMovment() {
  // The first pass compares the car with itself, so it starts with speed 0 and direction 1. From
  // then on a car at 10 metres a second gets a currentSpeedOnline of about 2.
  Vector3 lastPositionOnline = object.Position(), lastDirectionOnline = object.Forward();
  for (;;) {
    const Vector3 forward = object.Forward(), way = object.Position() - lastPositionOnline;
    currentDirectionOnline = Dot(forward, way) >= 0 ? 1 : -1;
    currentSpeedOnline = way.Length();
    // The same turn changes forward.x in opposite ways depending on whether the car faces along or
    // against z; the factor evens that out, so one sign stands for one side.
    currentSteerDirectionOnline = (forward.x - lastDirectionOnline.x) * (forward.z > 0 ? 1.0f : -1.0f);
    lastPositionOnline = object.Position();
    lastDirectionOnline = forward;
    co_await Seconds(0.2);
  }
}
