/*
 * Copies a vehicle template to each listed place and waits a frame after each, so that the work is
 * spread.
 */
#include "world/city/PreloadingLevel.h"

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE_RECORD(PositionCars) {
  FIELD(pos);
  FIELD(rot);
  FIELD(nameCars);
}

DESCRIBE(PreloadingLevel, Component) {
  FIELD(listCarsOnScene);
  FIELD(parentForCars);
}

Routine PreloadingLevel::PutAllCars() {
  for (const PositionCars& place : listCarsOnScene) {
    const Ref<EntityBehavior> model = Resources::Load<EntityBehavior>("Cars/" + place.nameCars);
    if (!model) {
      Log::Error("there is no vehicle \"", place.nameCars, "\" to park");
      // A missing template costs only its own place, and no frame.
      continue;
    }
    EntityBehavior& car = Copy(*model, {.parent = parentForCars.Get()});
    car.object.SetPose(place.pos, place.rot);
    // Kept apart from the pose, which no longer tells the place once the car has moved.
    car.initialPosition = place.pos;
    car.initialRotation = place.rot;
    co_await NextFrame();
  }
}
