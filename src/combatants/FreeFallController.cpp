/*
 * Describes FreeFallController to the engine as a plain Component without listed fields.
 */
#include "combatants/FreeFallController.h"

#include "engine/core/Describe.h"

DESCRIBE(FreeFallController, Component) {}
