#include "combatants/movement/FreeFallController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(FreeFallController, Component) {}
