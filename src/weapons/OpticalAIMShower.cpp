/*
 * Registers OpticalAIMShower as a component, with no fields described.
 */
#include "weapons/OpticalAIMShower.h"

#include "engine/core/Describe.h"

DESCRIBE(OpticalAIMShower, Component) {}
