#include "combatants/movement/JetpackBehavior.h"

#include "engine/core/content/Describe.h"

DESCRIBE(JetpackBehavior, Component) {}
