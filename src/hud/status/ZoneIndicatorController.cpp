#include "hud/status/ZoneIndicatorController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ZoneIndicatorController, Component) {}

void ZoneIndicatorController::StartWatchZoneIndicator() {}
void ZoneIndicatorController::StopWatchZoneIndicator() {}
