/*
 * Registers the component without fields and defines its per-thread instance.
 */
#include "buffs/BuffController.h"

#include "engine/core/Describe.h"

DESCRIBE(BuffController, Component) {}

thread_local Ref<BuffController> BuffController::instance;
