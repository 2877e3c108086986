/*
 * Describes the controller without fields and gives each thread an instance.
 */
#include "hud/HitDisplayController.h"

#include "engine/core/Describe.h"

DESCRIBE(HitDisplayController, Component) {}

thread_local Ref<HitDisplayController> HitDisplayController::instance;
