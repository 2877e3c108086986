/*
 * Describes LootController to the engine and defines its per-thread instance.
 */
#include "inventory/LootController.h"

#include "engine/core/Describe.h"

DESCRIBE(LootController, Component) {}

thread_local Ref<LootController> LootController::instance;
