/*
 * Describes LootMountManager to the engine, with no fields or operations.
 */
#include "inventory/LootMountManager.h"

#include "engine/core/Describe.h"

DESCRIBE(LootMountManager, Component) {}
