#include "missions/hud/IndicatorMissions.h"

#include "engine/core/content/Describe.h"

DESCRIBE(IndicatorMissions, Component) {}

thread_local Ref<IndicatorMissions> IndicatorMissions::instance;

void IndicatorMissions::SetActiveTimer(bool, int) {}
void IndicatorMissions::SetTime(int) {}
void IndicatorMissions::SetVisible(bool) {}
