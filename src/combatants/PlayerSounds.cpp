/*
 * Describes PlayerSounds as a Component, with no fields of its own.
 */
#include "combatants/PlayerSounds.h"

#include "engine/core/Describe.h"

DESCRIBE(PlayerSounds, Component) {}
