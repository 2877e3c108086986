#include "modes/flags/ZAVFlagManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZAVFlagManager, Component) {}

thread_local Ref<ZAVFlagManager> ZAVFlagManager::instance;
