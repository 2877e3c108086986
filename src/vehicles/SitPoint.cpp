#include "vehicles/SitPoint.h"

#include "engine/core/Describe.h"

DESCRIBE(SitPoint, Component) { field("animState", &SitPoint::animState); }
