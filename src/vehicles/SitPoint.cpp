#include "vehicles/SitPoint.h"

#include "engine/core/content/Describe.h"

DESCRIBE(SitPoint, Component) { field("animState", &SitPoint::animState); }
