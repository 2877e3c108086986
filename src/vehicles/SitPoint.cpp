#include "vehicles/SitPoint.h"

#include "engine/core/content/Describe.h"

DESCRIBE(SitPoint, Component) { FIELD(animState); }
