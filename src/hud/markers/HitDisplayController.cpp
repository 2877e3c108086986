#include "hud/markers/HitDisplayController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(HitDisplayController, Component) {}

thread_local Ref<HitDisplayController> HitDisplayController::instance;
