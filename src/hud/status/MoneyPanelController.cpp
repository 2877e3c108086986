#include "hud/status/MoneyPanelController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(MoneyPanelController, Component) {}

thread_local Ref<MoneyPanelController> MoneyPanelController::instance;
