/*
 * Registers the tank's state stream, with no fields of its own.
 */
#include "vehicles/tanks/TankTransformNet.h"

#include "engine/core/content/Describe.h"

DESCRIBE(TankTransformNet, lerpTransformNet) {}
