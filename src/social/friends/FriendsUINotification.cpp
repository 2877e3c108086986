#include "social/friends/FriendsUINotification.h"

#include "engine/core/content/Describe.h"

DESCRIBE(FriendsUINotification, Component) {}

thread_local Ref<FriendsUINotification> FriendsUINotification::instance;
