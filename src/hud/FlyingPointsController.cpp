/*
 * Defines the controller's per-thread instance and describes it without fields.
 */
#include "hud/FlyingPointsController.h"

#include "engine/core/Describe.h"

DESCRIBE(FlyingPointsController, Component) {}

thread_local Ref<FlyingPointsController> FlyingPointsController::instance;
