#include "match/rounds/PVPManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(PVPManager, Component) {}

thread_local Ref<PVPManager> PVPManager::instance;
