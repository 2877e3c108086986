#include "hud/messages/FlyingPointsController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(FlyingPointsController, Component) {}

thread_local Ref<FlyingPointsController> FlyingPointsController::instance;
