#include "vehicles/EntityBehavior.h"

#include "combatants/Humanoid.h"
#include "engine/core/Describe.h"

DESCRIBE(EntityBehavior, Mortal) {}
