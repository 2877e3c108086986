/*
 * Registers EnemyWatcher as a component, with no fields described.
 */
#include "weapons/EnemyWatcher.h"

#include "engine/core/Describe.h"

DESCRIBE(EnemyWatcher, Component) {}
