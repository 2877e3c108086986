/*
 * Registers the view of the base class as a described field.
 */
#include "net/SynchronizedGameObject.h"

#include "engine/core/Describe.h"

DESCRIBE(SynchronizedGameObject, EventCommander) { field("netView", &SynchronizedGameObject::netView); }
