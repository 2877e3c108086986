#include "vehicles/TitanBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(TitanBehavior, EntityBehavior) {}
