/*
 * Describes JetpackBehavior to the engine as a plain Component without listed fields.
 */
#include "combatants/JetpackBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(JetpackBehavior, Component) {}
