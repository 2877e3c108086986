#include "modes/flags/ZAVFlag.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZAVFlag, Component) {}
