#include "social/friends/FriendsController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(FriendsController, Component) {}

thread_local Ref<FriendsController> FriendsController::instance;
