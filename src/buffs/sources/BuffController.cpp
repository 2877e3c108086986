#include "buffs/sources/BuffController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(BuffController, Component) {}

thread_local Ref<BuffController> BuffController::instance;
