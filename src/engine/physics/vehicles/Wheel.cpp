/*
 * Lists the settings of a wheel, without its step results.
 */
#include "engine/physics/vehicles/Wheel.h"

#include "engine/core/content/Describe.h"

DESCRIBE(Wheel, Component) {
  FIELD(radius);
  FIELD(travel);
  FIELD(steers);
  FIELD(hub);
}
