/*
 * Brings the player's selected titan to a spawn point through the garage, as the step of the
 * seated start that supplies the vehicle.
 */
#include "vehicles/titans/MechdropController.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "match/teams/SpawnPointChief.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"

DESCRIBE(MechdropController, SeatedStart) {}

thread_local Ref<MechdropController> MechdropController::instance;

void MechdropController::Wake() {
  instance = this;
  SeatedStart::Wake();
}

Ref<EntityBehavior> MechdropController::Call(const SpawnPoint& point) {
  PrivateCarManager& garage = *PrivateCarManager::instance;
  // Set before CallCar, so that the garage holds the choice when it is called.
  garage.specialCarName = settings::SelectedTitanName();
  if (!garage.CallCar(point, false, true)) return nullptr;
  const Ref<TitanBehavior> titan = TitanSpawner::Instance().currentTitan;
  // With no current titan the caller gets null, just as after a refused call.
  if (titan) titan->object.SetPose(point.position, point.rotation);
  return titan;
}
