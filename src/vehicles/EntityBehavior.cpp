#include "vehicles/EntityBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(EntityBehavior, Mortal) {}
