/*
 * Describes DeathMessage as a Component and lists no fields for it.
 */
#include "hud/DeathMessage.h"

#include "engine/core/Describe.h"

DESCRIBE(DeathMessage, Component) {}
