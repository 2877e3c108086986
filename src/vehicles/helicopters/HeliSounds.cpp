#include "vehicles/helicopters/HeliSounds.h"

#include "engine/core/content/Describe.h"

DESCRIBE(HeliSounds, Component) {}
