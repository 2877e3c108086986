/*
 * Tells who sits in a working tank, and has a gunner shoot at another's tank, aiming anew before
 * each of at most 20 shots.
 */
#include "support/TourTanks.h"

#include "combatants/player/PlayerBehavior.h"
#include "support/TourFighting.h"
#include "vehicles/cars/CarBehavior.h"

bool IsInTank() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();  // none between two battles
  const Ref<EntityBehavior> ride = me ? me->CurrentCar() : nullptr;
  return ride && ride->Type == CarType::Tank && !ride->isDead();
}

// The cast throws if he drives something other than a CarBehavior.
CarBehavior& TankOf(const std::string& driver) { return dynamic_cast<CarBehavior&>(*CharacterOf(driver).CurrentCar()); }

bool DestroyTank(Tour& tour, Player gunner, Player target) {
  for (int shots = 0; shots < 20 && target.Ask(IsInTank); ++shots) {
    gunner.TurnTo(target);
    gunner.Hold("Left Mouse", 0.4);
    tour.Wait(1.4);
  }
  // Asked again, as the loop also ends when the shots run out.
  return !target.Ask(IsInTank);
}
