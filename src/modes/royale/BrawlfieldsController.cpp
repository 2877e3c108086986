#include "modes/royale/BrawlfieldsController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(BrawlfieldsController, Component) {}

thread_local Ref<BrawlfieldsController> BrawlfieldsController::instance;
