/*
 * Describes the component without fields and holds each thread's own instance.
 */
#include "modes/BrawlfieldsController.h"

#include "engine/core/Describe.h"

DESCRIBE(BrawlfieldsController, Component) {}

thread_local Ref<BrawlfieldsController> BrawlfieldsController::instance;
