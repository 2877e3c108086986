#include "weapons/aiming/AimsController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(AimsController, Component) {}

thread_local Ref<AimsController> AimsController::instance;
