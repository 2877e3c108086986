/*
 * Describes FriendsController to the engine without fields and defines its per-thread instance.
 */
#include "social/FriendsController.h"

#include "engine/core/Describe.h"

DESCRIBE(FriendsController, Component) {}

thread_local Ref<FriendsController> FriendsController::instance;
