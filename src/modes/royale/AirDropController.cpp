#include "modes/royale/AirDropController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(AirDropController, Component) {}

thread_local Ref<AirDropController> AirDropController::instance;

void AirDropController::GenerateAirDrops() {}
