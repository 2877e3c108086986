/*
 * Describes a component without fields, whose methods do nothing.
 */
#include "hud/results/DeathMessage.h"

#include "engine/core/content/Describe.h"

DESCRIBE(DeathMessage, Component) {}
