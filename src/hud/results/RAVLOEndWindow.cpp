#include "hud/results/RAVLOEndWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(RAVLOEndWindow, Component) {}
