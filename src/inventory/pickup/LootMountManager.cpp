#include "inventory/pickup/LootMountManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(LootMountManager, Component) {}
