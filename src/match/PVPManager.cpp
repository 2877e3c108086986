/*
 * Describes PVPManager as a component and gives each thread its own instance.
 */
#include "match/PVPManager.h"

#include "engine/core/Describe.h"

DESCRIBE(PVPManager, Component) {}

thread_local Ref<PVPManager> PVPManager::instance;
