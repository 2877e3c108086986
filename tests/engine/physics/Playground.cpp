#include "engine/physics/Playground.h"

#include "engine/core/Describe.h"

DESCRIBE(ContactWitness, Component) {}
