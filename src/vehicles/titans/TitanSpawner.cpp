#include "vehicles/titans/TitanSpawner.h"

#include "engine/core/content/Describe.h"

DESCRIBE(TitanSpawner, Component) {}

thread_local Ref<TitanSpawner> TitanSpawner::instance;
