/*
 * Describes the contact-recording component to the engine, with an empty body.
 */
#include "engine/physics/Playground.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ContactWitness, Component) {}
