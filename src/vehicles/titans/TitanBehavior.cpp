#include "vehicles/titans/TitanBehavior.h"

#include "engine/core/content/Describe.h"

DESCRIBE(TitanBehavior, EntityBehavior) {}
