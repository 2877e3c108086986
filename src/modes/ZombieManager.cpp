/*
 * Describes the component without fields and holds each thread's own instance.
 */
#include "modes/ZombieManager.h"

#include "engine/core/Describe.h"

DESCRIBE(ZombieManager, Component) {}

thread_local Ref<ZombieManager> ZombieManager::instance;
