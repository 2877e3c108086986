/*
 * Describes ParachuteBehavior as a SynchronizedGameObject, with no fields of its own.
 */
#include "combatants/ParachuteBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(ParachuteBehavior, SynchronizedGameObject) {}
