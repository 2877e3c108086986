/*
 * Reports to the RaceController when the car of the player here drives into an active point, and
 * keeps for each point a list of passings. That list is filled apart from the trigger, by
 * AddTimeForPlayer, which then raises OnPassed.
 */
#include "modes/race/RacePoint.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "modes/race/RaceController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/RaceCar.h"

DESCRIBE(RacePoint, Component) {}
DESCRIBE(RaceCheckPoint, RacePoint) {}
DESCRIBE(RaceFinish, RacePoint) {}

thread_local Event<RacePoint&, const RaceCheckpointPlayer&> RacePoint::OnPassed;

void RacePoint::OnTriggerEnter(Collider& other) {
  // A car has several colliders, and the first of them has switched this off.
  if (!object.IsActive() || !RaceController::instance) return;
  const Ref<CarBehavior> car = other.object.FindAbove<CarBehavior>();
  if (car && car == RaceCar::Mine()) Pass();
}

void RacePoint::AddTimeForPlayer(const PlayerBehavior& player, float time) {
  const int laps = RaceController::instance->GetPlayerCircleNumber(player);
  const std::string id = player.props ? player.props->playerId : "";
  _checkpointPassTime.push_back({player.nick(), time, player.isMine(), laps, id});
  // Listeners get a copy, so one that calls Forget or adds a passing does not pull the entry from
  // under the others.
  OnPassed(*this, RaceCheckpointPlayer(_checkpointPassTime.back()));
}

void RaceCheckPoint::Pass() { RaceController::instance->CheckPointPassed(*this); }
void RaceFinish::Pass() { RaceController::instance->CirclePassed(); }
