#include "match/GameController.h"

#include "engine/core/Describe.h"

DESCRIBE(GameController, Component) {}

thread_local Ref<GameController> GameController::instance;
