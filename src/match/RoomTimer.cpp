/*
 * Describes RoomTimer as a component and gives each thread its own instance.
 */
#include "match/RoomTimer.h"

#include "engine/core/Describe.h"

DESCRIBE(RoomTimer, Component) {}

thread_local Ref<RoomTimer> RoomTimer::instance;
