#include "modes/robbers/CopsAndRobbersController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(CopsAndRobbersController, Component) {}

thread_local Ref<CopsAndRobbersController> CopsAndRobbersController::instance;
