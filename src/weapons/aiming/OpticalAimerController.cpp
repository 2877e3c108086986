#include "weapons/aiming/OpticalAimerController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OpticalAimerController, Component) {}

thread_local Ref<OpticalAimerController> OpticalAimerController::instance;
