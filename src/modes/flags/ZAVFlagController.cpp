#include "modes/flags/ZAVFlagController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZAVFlagController, Component) {}

thread_local Ref<ZAVFlagController> ZAVFlagController::instance;
