#include "modes/zombies/ZombieManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZombieManager, Component) {}

thread_local Ref<ZombieManager> ZombieManager::instance;
