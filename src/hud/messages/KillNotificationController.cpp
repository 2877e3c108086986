#include "hud/messages/KillNotificationController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillNotificationController, Component) {}

thread_local Ref<KillNotificationController> KillNotificationController::instance;
