#include "progression/reputation/MapDistrict.h"

#include "engine/core/content/Describe.h"

DESCRIBE(MapDistrict, Component) { FIELD(nameScene); }
