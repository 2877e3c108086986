/*
 * Describes InventoryUI to the engine and defines its per-thread openInventory event.
 */
#include "inventory/InventoryUI.h"

#include "engine/core/Describe.h"

DESCRIBE(InventoryUI, Component) {}

thread_local Event<bool> InventoryUI::openInventory;
