/*
 * Passes the press and release of two fire buttons to the vehicle in the match's carScript, as
 * startShoot and cancelShoot. Disabling either button cancels the fire too, through HoldFire.
 */
#include "controls/aiming/VehicleFireButtons.h"

#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(butShootFromCar, Component) {
  FIELD(sniperModeButton);
  OPERATION(OnPress);
}

DESCRIBE(butShootFromHelicopter, Component) { OPERATION(OnPress); }

// Does nothing without a match or a vehicle, whereas OnPress needs the match to exist.
static void HoldFire() {
  const Ref<GameController> match = GameController::instance;
  if (match && match->carScript) match->carScript->cancelShoot();
}

void butShootFromCar::OnDisable() { HoldFire(); }
void butShootFromHelicopter::OnDisable() { HoldFire(); }

void butShootFromCar::OnPress(bool isDown) {
  const Ref<EntityBehavior> car = GameController::instance->carScript;
  // While control is not active, neither press nor release gets through.
  if (!car || !car->isAcitveContol) return;
  if (!isDown) car->cancelShoot();
  else if (!sniperModeButton) car->startShoot();
}

void butShootFromHelicopter::OnPress(bool isDown) {
  const Ref<EntityBehavior> helicopter = GameController::instance->carScript;
  if (!helicopter) return;
  if (isDown) helicopter->startShoot();
  else helicopter->cancelShoot();
}
