/*
 * Describes PlayerBehavior as a SynchronizedGameObject, with no fields of its own.
 */
#include "combatants/PlayerBehavior.h"

#include "engine/core/Describe.h"

DESCRIBE(PlayerBehavior, SynchronizedGameObject) {}
