#include "vehicles/HelicopterBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(HelicopterBehavior, Component) {}
