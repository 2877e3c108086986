#include "vehicles/helicopters/HelicopterBehavior.h"

#include "engine/core/content/Describe.h"

DESCRIBE(HelicopterBehavior, EntityBehavior) {}
