#include "modes/zombies/ZombieManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZombieManager, GameModeControllerBase) {}

thread_local Ref<ZombieManager> ZombieManager::instance;
