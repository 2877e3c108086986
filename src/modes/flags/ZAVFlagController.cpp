#include "modes/flags/ZAVFlagController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZAVFlag, Component) {}
DESCRIBE(ZAVFlagController, Component) {}
DESCRIBE(ZAVFlagManager, Component) {}

thread_local Ref<ZAVFlagController> ZAVFlagController::instance;
thread_local Ref<ZAVFlagManager> ZAVFlagManager::instance;
thread_local int SkyBlockStatistics::blocksPickedUp = 0;
thread_local int SkyBlockStatistics::blocksStacked = 0;
