#include "modes/royale/PlaneController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(PlaneController, Component) {}

thread_local Ref<PlaneController> PlaneController::instance;
