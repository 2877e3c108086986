/*
 * Looks at the local player's height on every fifth frame and decides what the depth does to him
 * or his vehicle. Below the upper limit dead() floods the vehicle and starts a countdown in
 * GameController; above it Surface deals with the vehicle's state and the timers. The lower limit
 * kills outright.
 */
#include "combatants/health/deadToWater.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/RigidBody.h"
#include "match/GameController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(deadToWater, Component) {
  FIELD(posYForDeadToWater);
  FIELD(posY);
}

void deadToWater::Start() {
  if (GameController::IsPlaying(TypeGame::race)) SetEnabled(false);
}

void deadToWater::Update() {
  const Ref<GameController>& match = GameController::instance;
  if (Clock::FrameNumber() % 5 != 0 || !PlayerBehavior::MyPlayer()) return;
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  if (match->curTypeGame == TypeGame::Boostball || !player.isMine() || player.isDead()) return;
  const float height = player.object.Position().y;
  if (height < posYForDeadToWater) dead();
  else if (player.inCar && match->carScript) Surface(*match->carScript);

  const bool isOnFoot =
      !player.inCar && !player.inHelic && !GameController::IsPlaying(TypeGame::race | TypeGame::tanks);
  if (isOnFoot && height < posY) player.DieBy();
  const Ref<EntityBehavior>& vehicle = match->carScript;
  // dead() passes mechs over, so this lower limit is what ends them. With the default heights, at
  // -10 a car is flooded while a mech and a walker go on; at -21 both of those die.
  if (player.inCar && height < posY && dynamic_cast<TitanBehavior*>(vehicle.Get())) vehicle->DieBy();
}

void deadToWater::Surface(EntityBehavior& vehicle) {
  if (vehicle.isDead() && vehicle.inWater) return GameController::instance->StopTimerDeadPlayerInTrasnport();
  if (vehicle.inWater) return;
  vehicle.SetIsDead(false);
  GameController::instance->StopTimerWhenOutOfTheWater();
}

void deadToWater::dead() {
  const Ref<GameController>& match = GameController::instance;
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const Ref<EntityBehavior>& vehicle = match->carScript;
  // A vehicle that is already dead is passed over, so later checks don't repeat the push and the
  // countdown for one that is still sinking.
  if (!player.isMine() || !vehicle || vehicle->isDead() || !(player.inCar || player.inHelic)) return;
  if (dynamic_cast<TitanBehavior*>(vehicle.Get())) return;  // walks on
  if (const auto helicopter = vehicle->object.Find<HelicopterBehavior>()) helicopter->StopAnimationPropeler();
  vehicle->SetIsDead(true);
  vehicle->inWater = true;
  vehicle->Disable();
  // A kinematic body doesn't respond to forces, so this has to precede the upward push.
  vehicle->rigidCar->SetKinematic(false);
  vehicle->rigidCar->Push({0, 10000, 0});
  match->StartTimerDeadPlayerInTrasnport(5);
}
