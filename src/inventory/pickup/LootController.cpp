#include "inventory/pickup/LootController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(LootController, Component) {}

thread_local Ref<LootController> LootController::instance;
