#include "hud/windows/BaseWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(BaseWindow, Component) {}
