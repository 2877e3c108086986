/*
 * Registers AimsController and defines its instance, one for each thread.
 */
#include "weapons/AimsController.h"

#include "engine/core/Describe.h"

DESCRIBE(AimsController, Component) {}

thread_local Ref<AimsController> AimsController::instance;
