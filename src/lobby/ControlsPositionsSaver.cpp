/*
 * Registers a component without fields, and defines its per-thread instance.
 */
#include "lobby/ControlsPositionsSaver.h"

#include "engine/core/Describe.h"

DESCRIBE(ControlsPositionsSaver, Component) {}

thread_local Ref<ControlsPositionsSaver> ControlsPositionsSaver::instance;
