#include "combatants/movement/ParachuteBehavior.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ParachuteBehavior, SynchronizedGameObject) {}
