#include "weapons/aiming/AutoAim.h"

#include "engine/core/content/Describe.h"

DESCRIBE(AutoAim, Component) {}
