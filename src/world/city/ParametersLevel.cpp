#include "world/city/ParametersLevel.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ParametersLevel, Component) {}

thread_local Ref<ParametersLevel> ParametersLevel::instance;
