#include "lobby/options/ControlsPositionsSaver.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ControlsPositionsSaver, Component) {}

thread_local Ref<ControlsPositionsSaver> ControlsPositionsSaver::instance;
