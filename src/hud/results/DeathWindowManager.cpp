#include "hud/results/DeathWindowManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(DeathWindowManager, Component) {}

thread_local Ref<DeathWindowManager> DeathWindowManager::instance;
