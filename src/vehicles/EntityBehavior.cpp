#include "vehicles/EntityBehavior.h"

#include "engine/core/content/Describe.h"

DESCRIBE(EntityBehavior, Mortal) {}
