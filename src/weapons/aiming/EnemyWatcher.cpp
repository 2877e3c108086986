#include "weapons/aiming/EnemyWatcher.h"

#include "engine/core/content/Describe.h"

DESCRIBE(EnemyWatcher, Component) {}
