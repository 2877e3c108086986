#include "vehicles/TitanSpawner.h"

#include "engine/core/Describe.h"

DESCRIBE(TitanSpawner, Component) {}

thread_local Ref<TitanSpawner> TitanSpawner::instance;
