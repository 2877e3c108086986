/*
 * Describes MoneyPanelController without fields and defines its instance for each thread.
 */
#include "hud/MoneyPanelController.h"

#include "engine/core/Describe.h"

DESCRIBE(MoneyPanelController, Component) {}

thread_local Ref<MoneyPanelController> MoneyPanelController::instance;
