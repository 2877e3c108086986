/*
 * Describes InventoryController to the engine and defines its per-thread instance.
 */
#include "inventory/InventoryController.h"

#include "engine/core/Describe.h"

DESCRIBE(InventoryController, Component) {}

thread_local Ref<InventoryController> InventoryController::instance;
