/*
 * Describes the component without fields and holds each thread's own instance.
 */
#include "modes/PlaneController.h"

#include "engine/core/Describe.h"

DESCRIBE(PlaneController, Component) {}

thread_local Ref<PlaneController> PlaneController::instance;
