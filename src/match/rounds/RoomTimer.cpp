#include "match/rounds/RoomTimer.h"

#include "engine/core/content/Describe.h"

DESCRIBE(RoomTimer, Component) {}

thread_local Ref<RoomTimer> RoomTimer::instance;
