/*
 * Registers AutoAim as a component, with no fields described.
 */
#include "weapons/AutoAim.h"

#include "engine/core/Describe.h"

DESCRIBE(AutoAim, Component) {}
