#include "modes/royale/KillList.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillList, Component) {}
