/*
 * Describes two position fields by name; Start, Update and dead have empty bodies.
 */
#include "combatants/deadToWater.h"

#include "engine/core/Describe.h"

DESCRIBE(deadToWater, Component) {
  field("posYForDeadToWater", &deadToWater::posYForDeadToWater);
  field("posY", &deadToWater::posY);
}

void deadToWater::Start() {}
void deadToWater::Update() {}
void deadToWater::dead() {}
