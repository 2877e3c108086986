#include "hud/messages/GameplayNotificationController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(GameplayNotificationController, Component) {}

thread_local Ref<GameplayNotificationController> GameplayNotificationController::instance;
