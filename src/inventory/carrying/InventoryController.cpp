#include "inventory/carrying/InventoryController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(InventoryController, Component) {}

thread_local Ref<InventoryController> InventoryController::instance;
