#include "combatants/looks/PlayerSounds.h"

#include "engine/core/content/Describe.h"

DESCRIBE(PlayerSounds, Component) {}
