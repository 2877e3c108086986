/*
 * Finds the player's race car through the garage manager and keeps trying to seat him in it. The
 * car is looked up afresh at each use, since it can be replaced or vanish between two steps.
 */
#include "vehicles/garage/RaceCar.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "foundation/storage/settings.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

Ref<CarBehavior> RaceCar::Mine() {
  const Ref<EntityBehavior> car = PrivateCarManager::instance ? PrivateCarManager::instance->currentCar() : nullptr;
  // The current vehicle may be a different one, so the name decides.
  return car && car->object.name == settings::RaceCarName() ? dynamic_cast<CarBehavior*>(car.Get()) : nullptr;
}

void RaceCar::FillUp() {
  if (const Ref<CarBehavior> car = Mine()) car->currentFuel = car->maxfuel;
}

void RaceCar::ShowFromBehind() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<CarBehavior> car = Mine();
  if (!me || !car || me->CurrentCar() != car || !TPSCamera::instance) return;
  TPSCamera::instance->SetCamera(BaseCamera::CameraType::Vehicle, car->object, false, true);
}

/// The master may not know the car yet, or be gone by the time he is asked.
Routine RaceCar::Take(SpawnPoint place) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  PrivateCarManager& garage = *PrivateCarManager::instance;
  const auto isWaiting = [&] { return me && !me->isDead() && !me->CurrentCar(); };
  Ref<CarBehavior> called;
  while (isWaiting()) {
    if (!Mine()) garage.CarInstantiate(settings::RaceCarName(), false);
    // A car that came is not called again: later rounds only ask for the seat. One made anew
    // differs from the remembered one and is brought too, and a failed call is repeated in the
    // next round.
    if (called != Mine() && garage.CallCar(place, false, false)) called = Mine();
    co_await Seconds(0.1);
    // He may have died or got in during the wait.
    if (called && isWaiting()) me->CanIGetinCar(PlayerBehavior::ID(), called->viewId());
    co_await Seconds(0.5);
  }
}
