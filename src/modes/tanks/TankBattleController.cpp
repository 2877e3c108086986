/*
 * Supplies the player's chosen tank to SeatedStart, which asks for it through Call whenever he is
 * to be seated.
 */
#include "modes/tanks/TankBattleController.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "match/teams/SpawnPointChief.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

DESCRIBE(TankBattleController, SeatedStart) {}

thread_local Ref<TankBattleController> TankBattleController::instance;

void TankBattleController::Wake() {
  instance = this;
  SeatedStart::Wake();
}

Ref<EntityBehavior> TankBattleController::Call(const SpawnPoint& point) {
  PrivateCarManager& garage = *PrivateCarManager::instance;
  // The exchange lets the tank be made on the first call alone; later calls skip this and just
  // bring it to the new point.
  if (!std::exchange(gotMyTank, true)) garage.CarInstantiate(settings::SelectedTankName(), false);
  // If the garage cannot bring it, null goes back to the caller.
  return garage.CallCar(point, false, false) ? garage.currentCar() : nullptr;
}
