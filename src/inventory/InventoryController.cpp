#include "inventory/InventoryController.h"

#include "engine/core/Describe.h"
#include "inventory/PlayerInventory.h"

DESCRIBE(InventoryController, Component) {}

thread_local Ref<InventoryController> InventoryController::instance;
