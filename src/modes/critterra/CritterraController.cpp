#include "modes/critterra/CritterraController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(CritterraController, Component) {}

thread_local Ref<CritterraController> CritterraController::instance;
