#include "inventory/screens/InventoryUI.h"

#include "engine/core/content/Describe.h"

DESCRIBE(InventoryUI, Component) {}

thread_local Event<bool> InventoryUI::openInventory;
