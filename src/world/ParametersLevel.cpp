/*
 * Registers the component without any fields and defines its per-thread instance.
 */
#include "world/ParametersLevel.h"

#include "engine/core/Describe.h"

DESCRIBE(ParametersLevel, Component) {}

thread_local Ref<ParametersLevel> ParametersLevel::instance;
